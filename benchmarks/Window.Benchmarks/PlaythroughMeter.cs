using System.Collections;
using System.Diagnostics;
using System.Globalization;
using Corvel;
using TLW;

namespace Benchmarks;

/// <summary>
/// What does the game cost in the window? Starts the automated playthrough from the title, measures each place, and prints a table
/// and quits when it is over. A door lasts from the scene change, which follows the fade-out, to the end of the first frame after
/// the next scene has started; its frames are not counted as the place's.
/// </summary>
internal sealed class PlaythroughMeter : Component
{
    private const double SecondsAtTitle = 5; // where the playthrough ends

    private readonly OrderedDictionary<string, PlaceFigures> _places = [];
    private readonly Stopwatch _door = new();
    private readonly Stopwatch _sinceEnd = new();
    private bool _hasSceneStarted;

    private PlaceFigures Place => FiguresOf(Scenes.Active.Name);

    public static void Attach()
    {
        var holder = new GameObject(nameof(PlaythroughMeter));
        holder.MoveTo(Scenes.Kept);
        holder.Add<PlaythroughMeter>();
    }

    public override void OnReady()
    {
        App.RunsInBackground = true;
        EventManager.OnBeforeChangeScene += OnBeforeChangeScene;
        EventManager.OnAfterChangeScene += _ => _hasSceneStarted = true;
        RunAutomationCommand.AutomationCompleted += _sinceEnd.Start;
        StartRoutine(Measure());
    }

    private IEnumerator Measure()
    {
        while (!IsTitleInteractive())
        {
            if (LanguageSelectorUILogic.buttons.Count > 0 && LanguageSelectorUILogic.IsInitialLanguageSelection)
                ChooseFirstLanguage();
            yield return null;
        }
        RuntimeMenu.HandleMainMenuCommand(RuntimeMenu.mainMenuPlaythroughButton);

        var frame = Stopwatch.StartNew();
        TimeSpan busy = Environment.CpuUsage.TotalTime;
        while (_sinceEnd.Elapsed.TotalSeconds < SecondsAtTitle)
        {
            yield return null;
            yield return Wait.FrameEnd;
            TimeSpan busyNow = Environment.CpuUsage.TotalTime;
            EndFrame(frame.Elapsed.TotalSeconds, (busyNow - busy).TotalSeconds);
            busy = busyNow;
            frame.Restart();
        }
        Place.AddPeak(TakePeakMemory());

        Console.WriteLine(PlaceFigures.Heading);
        foreach ((string name, PlaceFigures figures) in _places)
            Console.WriteLine(figures.ToRow(name));
        App.Quit();
    }

    private static void ChooseFirstLanguage()
    {
        RuntimeMenu.ClearNavigation();
        SettingsResolver.SaveOptionsState(static options => options.SelectedInitialLanguageId = 0);
        RuntimeSceneLogic.OnTitleScreenShow();
    }

    private void OnBeforeChangeScene(string next)
    {
        Place.AddPeak(TakePeakMemory());
        _hasSceneStarted = false;
        _door.Restart();
    }

    private void EndFrame(double seconds, double processorSeconds)
    {
        if (!_door.IsRunning)
        {
            Place.AddFrame(seconds, processorSeconds);
        }
        else if (_hasSceneStarted)
        {
            _door.Stop();
            Place.AddDoor(_door.Elapsed.TotalSeconds);
        }
    }

    private PlaceFigures FiguresOf(string scene)
    {
        if (!_places.TryGetValue(scene, out PlaceFigures? figures))
            _places[scene] = figures = new PlaceFigures();
        return figures;
    }

    private bool IsTitleInteractive() => _hasSceneStarted && RuntimeInk.GetVar<bool>(KnownInkVar._isTitleScreenInteractive);

    /// <summary>The most resident memory since the last call, in kilobytes: the kernel's own mark, which misses no spike.</summary>
    private static long TakePeakMemory()
    {
        string line = File.ReadLines("/proc/self/status").First(static it => it.StartsWith("VmHWM:", StringComparison.Ordinal));
        File.WriteAllText("/proc/self/clear_refs", "5"); // resets that mark, and nothing else
        return long.Parse(line["VmHWM:".Length..^"kB".Length], CultureInfo.InvariantCulture);
    }
}

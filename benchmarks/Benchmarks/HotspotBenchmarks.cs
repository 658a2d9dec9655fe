/*
 * Measures a frame with 200 hotspots and 50 triggers, optionally with a running subtitle and ten
 * looping sounds. Open lays out the areas, puts the pointer in the middle of the screen and plays
 * 600 frames through the benchmark method itself. It then checks that a hotspot is active, since
 * the figure is meant to include one under the cursor.
 */
using TLW;

namespace Benchmarks;

/// <summary>What does a frame cost in a scene full of hotspots and triggers, with a subtitle and sounds?</summary>
[MemoryDiagnoser]
public class HotspotBenchmarks
{
    private GameRun _run = null!;

    /// <summary>Adds a scrolling subtitle and ten looping sounds, whose mixing is part of a headless frame.</summary>
    [Params(false, true)]
    public bool SpeechAndSounds { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        KickStarter.settingsManager.movingTurning = MovingTurning.Ferrow2D;
        KickStarter.settingsManager.hotspotIconDisplay = HotspotIconDisplay.OnlyWhenHighlighting;
        GameObject visitor = new("Visitor");
        // Far above the triggers, whose centres lie between y = -2 and 2, so the visitor is
        // checked but stands in none of them.
        visitor.Transform.Position = new Vector3(0, 20, 0);
        // Twenty to a row, one unit apart: hotspot 47 lies at x = -3, y = -3. The unit boxes touch
        // and leave no gaps for the pointer to fall into.
        for (int i = 0; i < 200; i++)
            AddHotspot(new Vector2(i % 20 - 10, i / 20 - 5));
        for (int i = 0; i < 50; i++)
            AddTrigger(new Vector2(i % 10 - 5, i / 10 - 2), visitor);
        if (SpeechAndSounds)
            AddSubtitleAndSounds();

        Input.Mouse.MoveTo(new Vector2(Screen.Width, Screen.Height) / 2);
        // Calls Frame and not the run directly, so that the subtitle is already playing when
        // measuring begins.
        for (int i = 0; i < 600; i++)
            Frame();
        if (KickStarter.playerInteraction.GetActiveHotspot() is null)
            throw new InvalidOperationException("The cursor should be over a hotspot.");
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a frame with 200 hotspots with highlights, one of them under the cursor, and 50 position triggers")]
    public void Frame()
    {
        // Starts the line again as soon as it has ended, so a few of the measured frames also
        // carry the cost of starting speech.
        if (SpeechAndSounds && !KickStarter.dialog.IsAnySpeechPlaying())
            KickStarter.dialog.StartDialog(
                null,
                "The tide has turned, and the boats are coming in one after another.",
                isBackground: true
            );
        _run.Frame(FrameworkRun.Tick);
    }

    /// <summary>
    /// Returns the area inactive. The caller adds its components, sets their fields and only then
    /// activates it, so that nothing wakes up half configured.
    /// </summary>
    private static GameObject NewArea(Vector2 position)
    {
        GameObject area = new("Area") { IsActive = false };
        area.Transform.Position = new Vector3(position, 0);
        BoxCollider2D box = area.Add<BoxCollider2D>();
        box.Size = Vector2.One;
        box.IsTrigger = true;
        return area;
    }

    private static void AddHotspot(Vector2 position)
    {
        GameObject area = NewArea(position);
        area.Add<Highlight>();
        area.Add<Hotspot>();
        area.IsActive = true;
    }

    private static void AddTrigger(Vector2 position, GameObject visitor)
    {
        GameObject area = NewArea(position);
        // Triggers share their places with hotspots, so they go to a layer of their own.
        area.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);
        TLW_Trigger trigger = area.Add<TLW_Trigger>();
        trigger.detectionMethod = TriggerDetectionMethod.TransformPosition;
        trigger.obsToDetect = [visitor];
        area.IsActive = true;
    }

    private static void AddSubtitleAndSounds()
    {
        KickStarter.speechManager.scrollNarration = true;
        KickStarter.menuManager.menus.Add(
            new Menu
            {
                title = "Subtitles",
                appearType = AppearType.WhenSpeechPlays,
                forceSubtitles = true,
                ignoreMouseClicks = true,
                elements = [new MenuLabel { labelType = TLW_LabelType.DialogueLine }],
            }
        );
        // Has to follow the change to the manager's list, from which the running menus are made.
        KickStarter.playerMenus.RebuildMenus();

        for (int i = 0; i < 10; i++)
        {
            GameObject speaker = new("Sound");
            speaker.Add<AudioSource>();
            speaker.Add<Sound>().Play(Assets.Find<AudioClip>("Sounds/Step"), loop: true);
        }
    }
}

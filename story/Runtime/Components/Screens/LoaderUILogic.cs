/*
 * Boots the game into the title scene. OnWake flattens the indicator and the still container,
 * notes the time and starts LoadInBackground, which holds the loaded scene back until the end
 * timeline has played. ShowIndicator and HideIndicator frame the wait and are shared with
 * LoadDirectly. The two times are static, so the title screen can still read them after this scene
 * has gone.
 */
using System.Collections;

namespace Corvel;

/// <summary>The boot scene: loads the title scene behind three timelines (start, loading loop, end).</summary>
public sealed class LoaderUILogic : Component
{
    private static readonly Wait _startDelay = new(0.3f, realTime: true);

    public Director startTimeline = null!;
    public Director loadTimeline = null!;
    public Director endTimeline = null!;
    public RectTransform loadIndicator = null!;
    public Transform stillContainer = null!;

    static LoaderUILogic() =>
        GameRun.RegisterReset(static () =>
        {
            shownTime = null;
            nextLevelTime = null;
        });

    public static DateTime? shownTime { get; private set; }

    /// <summary>When the title scene was handed over.</summary>
    public static DateTime? nextLevelTime { get; private set; }

    public override void OnWake()
    {
        // A scale of (0, 0, 1) makes the object invisible while it stays active.
        loadIndicator.LocalScale = Vector3.UnitZ;
        stillContainer.LocalScale = Vector3.UnitZ;
        shownTime = DateTime.Now;
        StartRoutine(LoadInBackground());
    }

    /// <summary>The alternative to the background load: plays the timelines first, then loads within one frame.</summary>
    public IEnumerator LoadDirectly()
    {
        yield return null;
        yield return ShowIndicator();
        yield return new Wait(1, realTime: true);
        yield return HideIndicator();
        Scenes.Load(LibraryConstants.TitleScreenSceneName);
        nextLevelTime = DateTime.Now;
    }

    /// <summary>
    /// The timeline starts at the call; the returned wait only spans its duration, in real time to
    /// match the unscaled playback.
    /// </summary>
    private static Wait PlayToEnd(Director timeline)
    {
        timeline.PlayUnscaled();
        return new Wait((float)timeline.Duration, realTime: true);
    }

    private IEnumerator LoadInBackground()
    {
        yield return null;
        SceneLoad load = Scenes.LoadInBackground(LibraryConstants.TitleScreenSceneName, hold: true);
        yield return ShowIndicator();
        // Failure has to end the loop too, or the routine would wait forever for a scene that
        // cannot become ready.
        while (!load.IsReady && !load.IsFailed)
            yield return null;
        if (load.IsFailed)
        {
            App.Fail($"The scene \"{LibraryConstants.TitleScreenSceneName}\" could not be loaded; the log says why.");
            yield break;
        }

        if (App.IsEditor)
            yield return new Wait(2, realTime: true);
        yield return HideIndicator();
        // Set before activation, so that the title scene finds it when it logs its load time.
        nextLevelTime = DateTime.Now;
        load.Activate();
    }

    private IEnumerator ShowIndicator()
    {
        if (!App.IsEditor)
            yield return _startDelay;
        loadIndicator.LocalScale = Vector3.One;
        yield return PlayToEnd(startTimeline);
        loadTimeline.PlayUnscaled();
    }

    /// <summary>
    /// No iterator: the loop stops as soon as this is called, and the caller must yield the result
    /// to let the end timeline finish.
    /// </summary>
    private Wait HideIndicator()
    {
        loadTimeline.Stop();
        return PlayToEnd(endTimeline);
    }
}

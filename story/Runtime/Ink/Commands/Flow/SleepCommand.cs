/*
 * Binding turns the text after the prefix into one of three waits: seconds, a scene phase or a
 * timeline marker. Running queues a pause for seconds, whereas the other two register in the
 * shared game state what is awaited. A marker with a director also gets a routine that watches the
 * timeline and gives up when it stands still.
 */
using System.Collections;

namespace Corvel;

/// <summary>The pause line: <c>&lt;&lt; 1.5</c>, <c>&lt;&lt; phase Playable</c> or <c>&lt;&lt; marker Director:Title</c>.</summary>
public sealed class SleepCommand : InkCommand
{
    /// <summary>Something may still start a marker's timeline, but hardly after so many seconds.</summary>
    private const float LongestStandstill = 10;

    /// <summary>
    /// Binding sets just one of these three, and RunInk tells the kind of wait by which one is not
    /// null.
    /// </summary>
    private float? _waitTime;
    private ScenePhase? _scenePhase;
    private InkMarkerInfo? _markerInfo;

    protected override void BindInk()
    {
        string text = fullText[LibraryConstants.Ink_AwaitCommandPrefix.Length..].Trim();
        // A number is tried first, so 0 is a valid pause, while -1 throws instead of being tried
        // as a phase or marker.
        if (GetFloat(text, throwOnFail: false) is { } seconds)
            _waitTime = seconds >= 0 ? seconds : throw new InkException("Await time must not be negative");
        else if (After(LibraryConstants.Ink_AwaitPhase, text) is { } phase)
            _scenePhase = GetEnum<ScenePhase>(phase, throwOnFail: false)
                ?? throw new InkException($"Invalid await phase \"{phase}\"");
        else if (After(LibraryConstants.Ink_AwaitMarker, text) is { } marker)
            _markerInfo = FindMarkerInfo(marker);
        else
            throw new InkException($"Invalid await text \"{text}\"");
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // The flag is cleared whatever the kind of wait, so it affects one pause line at most.
        bool isSkipped = RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip;
        RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip = false;
        if (_waitTime is { } seconds && !isSkipped)
        {
            ActionPause pause = ActionPause.CreateNew(seconds);
            pause.willWait = true;
            return Queue(inkAction, pause);
        }

        if (_markerInfo is { Director: { } director })
        {
            TimelineMarkerReciever.NewAwaitNotification(_markerInfo.MarkerTitle);
            RuntimeSceneLogic.Instance.StartRoutine(GiveUpAtStandstill(_markerInfo, director));
        }
        else if (RuntimeGameState.ScenePhase < _scenePhase && !SettingsResolver.IsInTitleScreenScene)
            AwaitPhase();
        // A skipped pause in seconds ends here too: its marker is null, and a comparison with a
        // null phase is false.
        return defaultPauseTime;
    }

    private static string? After(string word, string text) =>
        text.StartsWith(word, StringComparison.Ordinal) ? text[word.Length..].Trim() : null;

    /// <summary>A timeline that is over, or never begins, would keep the player in the cutscene for ever.</summary>
    private static IEnumerator GiveUpAtStandstill(InkMarkerInfo marker, Director director)
    {
        double lastTime = director.Time;
        float standstill = 0;
        while (RuntimeGameState.InkAwaitingNotificationName == marker.MarkerTitle)
        {
            yield return null;
            // A changed time resets the count, so only an unbroken standstill adds up: at 0.02
            // seconds a frame, about 500 frames in a row.
            standstill = director.Time == lastTime ? standstill + Time.Delta : 0;
            lastTime = director.Time;
            if (standstill < LongestStandstill)
                continue;
            Log.Error(
                $"The marker \"{marker.Text}\" does not come, because its timeline is not playing: start that with \"async\""
            );
            RuntimeGameState.InkAwaitingNotificationName = null;
        }
    }

    /// <summary>
    /// Only Playable and Loaded can be awaited. Another phase throws if it is still ahead, but one
    /// already reached does not get here.
    /// </summary>
    private void AwaitPhase()
    {
        if (_scenePhase == ScenePhase.Playable)
            RuntimeGameState.IsInkAwaitingPlayable = true;
        else if (_scenePhase == ScenePhase.Loaded)
            RuntimeGameState.IsInkAwaitingLoaded = true;
        else
            throw new NotImplementedException("Unexpected scene phase");
    }
}

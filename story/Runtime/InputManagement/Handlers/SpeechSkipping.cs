using System.Collections;

namespace Corvel;

/// <summary>What follows a skipped speech line: the next pause is skipped too, and the press has no second effect.</summary>
internal static class SpeechSkipping
{
    public static void HookUp(ControlsReader controls) => EventManager.OnStopSpeech_Alt += _ => OnStopSpeech(controls);

    private static void OnStopSpeech(ControlsReader controls)
    {
        bool isSkipped = controls.IsPressed(KnownInput.SkipSpeech);
        RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip = isSkipped;
        if (isSkipped)
            RuntimeSceneLogic.Instance.StartRoutine(WaitForSkipSpeech(controls));
    }

    /// <summary>Keeps the game in a cutscene until the button is up, so that the same press does not also walk or choose.</summary>
    private static IEnumerator WaitForSkipSpeech(ControlsReader controls)
    {
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        do
        {
            yield return Wait.FrameEnd;
        } while (controls.IsPressed(KnownInput.SkipSpeech));
        KickStarter.stateHandler.EnforceCutsceneMode = false;
    }
}

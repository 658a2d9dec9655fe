/*
 * Turns the skip input into an action on one line of speech. Speech calls Begin whenever it sets a
 * text, CountDown in the late update and ReadInput in the update; End shuts the input off until
 * the next Begin. ReadInput first checks that a skip can count now, then ends a pause or asks one
 * of two acceptance rules, and Skip carries out the result through SpeechReveal or
 * Speech.EndMessage.
 */
namespace TLW;

/// <summary>Decides whether the skip input applies to a <see cref="Speech"/>, and whether it ends a pause, the scrolling or the line.</summary>
internal sealed class SpeechSkipping(Speech speech, SpeechReveal reveal, bool isPrevented)
{
    private bool _isSkippable;
    private float _minSkipTime;

    private static SpeechManager Manager => KickStarter.speechManager;

    public void Begin()
    {
        _isSkippable = !isPrevented;
        _minSkipTime = Manager.skipThresholdTime;
    }

    public void End() => _isSkippable = false;

    public void CountDown() => _minSkipTime = Speech.CountDown(_minSkipTime);

    public void ReadInput()
    {
        // A held line that is fully shown ignores the input, because EndMessage would not end it.
        bool isHeldInFull = reveal.IsHeld && reveal.IsComplete;
        if (!_isSkippable || _minSkipTime > 0 || isHeldInFull || !IsSkipPressed())
            return;

        if (reveal.IsPaused && !speech.isBackground)
        {
            SkipPause();
            return;
        }

        // Time does not end such a line, so the player can skip it even with allowSpeechSkipping
        // off.
        bool mustBeSkippedByHand = !speech.isBackground && speech.IsDisplayedForever;
        if (mustBeSkippedByHand ? AcceptRequiredSkip() : AcceptOptionalSkip())
            Skip(mustBeSkippedByHand);
    }

    private static bool IsSkipPressed()
    {
        PlayerInput input = KickStarter.playerInput;
        if (Manager.canSkipWithMouseClicks && input.GetMouseState() is MouseState.SingleClick or MouseState.RightClick)
            return true;
        return input.InputGetButtonDown("SkipSpeech");
    }

    private void SkipPause()
    {
        // An indefinite pause does not run out, so a skip ends it whatever allowSpeechSkipping
        // says.
        if (!reveal.PauseIsIndefinite && !Manager.allowSpeechSkipping)
            return;
        KickStarter.playerInput.ResetMouseClick();
        reveal.EndPause();
    }

    private bool AcceptRequiredSkip()
    {
        KickStarter.playerInput.ResetMouseClick();
        if (KickStarter.stateHandler.IsInCutscene())
            return true;
        TLWDebug.LogWarning(
            $"Cannot skip the line {speech.FullText} because it is not background speech but the gameState is not a Cutscene! Either mark it as background speech, or initiate a scripted cutscene with TLW.KickStarter.stateHandler.StartCutscene ();"
        );
        return false;
    }

    private bool AcceptOptionalSkip()
    {
        // With allowGameplaySpeechSkipping on and allowSpeechSkipping off, a background line can
        // be skipped only if it is displayed forever.
        bool isAllowed = speech.isBackground
            ? Manager.allowGameplaySpeechSkipping && (Manager.allowSpeechSkipping || speech.IsDisplayedForever)
            : Manager.allowSpeechSkipping;
        if (!isAllowed)
            return false;
        KickStarter.playerInput.ResetMouseClick();
        StateHandler state = KickStarter.stateHandler;
        return state.IsInCutscene() || (Manager.allowGameplaySpeechSkipping && state.IsInGameplay());
    }

    private void Skip(bool mustBeSkippedByHand)
    {
        // Once the text is not scrolling, a skip ends the line whatever the setting.
        IfSkipWhileScrolling mode = reveal.IsScrolling ? Manager.ifSkipWhileScrolling : IfSkipWhileScrolling.EndLine;
        if (mode == IfSkipWhileScrolling.DoNothing)
            return;
        if (mode == IfSkipWhileScrolling.EndLine)
        {
            // Without forceOff, a remaining gap would keep the line alive.
            speech.EndMessage(forceOff: true);
            EventManager.Call_OnSkipSpeech(speech, justCompletingScroll: false);
            return;
        }

        // Only a background line gets here while paused; its current gap has been dealt with already.
        if (reveal.IsPaused)
            reveal.EndPause();

        if (mode == IfSkipWhileScrolling.DisplayFullText && mustBeSkippedByHand)
        {
            // This grants no reading time, as SkipToGap can, because the line stays until it is
            // skipped again.
            reveal.SkipAllGaps();
            EventManager.Call_OnSkipSpeech(speech, justCompletingScroll: true);
        }
        else
            reveal.SkipToGap(passTimedGaps: mode == IfSkipWhileScrolling.DisplayFullText);
    }
}

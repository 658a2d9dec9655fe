/*
 * Runs, waits for and skips the animation actions by playing animator states by name. A run call
 * checks that the state exists, records the frame and enters the state; while isRunning is set,
 * later calls ask IsPlaying whether it is still on. The action itself carries the data between
 * calls: isRunning, startFrame and runtimeClip2D. A skip normally enters the same state near its
 * end. For characters, the end of a wait may also return them to idle, and a separate head is kept
 * animating meanwhile.
 */
namespace TLW;

/// <summary>Animation actions for characters and objects: a state is played once, and the action may wait for its end.</summary>
public partial class AnimEngine_SpritesFerrow
{
    /// <summary>The head layer's state that hides the head, for animations that include their own.</summary>
    private const string hideHeadClip = "HideHead";

    /// <summary>
    /// The normalised time for a skipped animation: short of the end, because some clips end by returning to their first pose.
    /// </summary>
    private const float SkippedTo = 0.8f;

    public override float ActionCharAnimRun(ActionCharAnim action)
    {
        if (character is null)
            return 0;
        // All methods share the one waiting path, so the switch below is reached only by the first
        // call.
        if (action.isRunning)
            return WaitForEnd(character, action);

        switch (action.method)
        {
            case AnimMethodChar.SetStandard:
                SetStandard(character, action);
                break;
            case AnimMethodChar.PlayCustom:
                // If nothing could be played there is no end to wait for, so the action finishes
                // at once even when it is set to wait.
                action.isRunning = PlayCustom(character, action) && action.willWait;
                break;
            case AnimMethodChar.ResetToIdle when action.idleAfterCustom:
                // The reset is postponed until the animation now showing has ended; WaitForEnd
                // carries it out.
                action.isRunning = true;
                action.startFrame = Time.Frame;
                action.runtimeClip2D = ""; // the state of the next frame is waited for
                break;
            case AnimMethodChar.ResetToIdle:
                ResetToIdle(character);
                break;
        }
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionCharAnimSkip(ActionCharAnim action)
    {
        if (character is null)
            return;
        switch (action.method)
        {
            case AnimMethodChar.SetStandard:
                SetStandard(character, action);
                break;
            case AnimMethodChar.ResetToIdle:
                ResetToIdle(character);
                break;
            // A full run would have ended in idle, so the animation is passed over. Without the
            // wait or the return to idle, the next case shows its late pose instead.
            case AnimMethodChar.PlayCustom when action is { willWait: true, idleAfter: true }:
                character.ForceIdle();
                break;
            case AnimMethodChar.PlayCustom:
                PlayCustom(character, action, SkippedTo);
                break;
        }
    }

    public override void ActionSpeechRun(ActionSpeech action)
    {
        // The speaker is taken from the action, and its own animator is used. Head and mouth each
        // need both their flag and a state name, and start from the beginning.
        if (
            action.Speaker is not { talkingAnimation: TalkingAnimation.CustomFace } speaker
            || speaker.GetAnimator() is not { } animator
        )
            return;
        if (action is { play2DHeadAnim: true, headClip2D.Length: > 0 })
            animator.Play(action.headClip2D, action.headLayer, 0);
        if (action is { play2DMouthAnim: true, mouthClip2D.Length: > 0 })
            animator.Play(action.mouthClip2D, action.mouthLayer, 0);
    }

    public override float ActionCharRenderRun(ActionCharRender action)
    {
        // The sorting map lock is handled here, and the base class then deals with its own part
        // and supplies the wait time.
        ApplySortingMapLock(action);
        return base.ActionCharRenderRun(action);
    }

    public override void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters) =>
        action.AssignAnimator(parameters);

    public override float ActionAnimRun(ActionAnim action)
    {
        if (action is { method: AnimMethod.BlendShape, runtimeClip2D.Length: > 0 } && action.runtimeAnimator.Alive())
            action.ReportWarning("BlendShapes not available for 2D animation.");
        // The first call starts the state and later ones poll it. For any method except PlayCustom
        // the start returns false, so a blend shape action ends right after its warning.
        action.isRunning = action.isRunning
            ? IsPlaying(action.runtimeAnimator, action.runtimeClip2D, action.layerInt, action.startFrame)
            : PlayCustom(action, 0) && action.willWait;
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionAnimSkip(ActionAnim action) => PlayCustom(action, SkippedTo);

    /// <summary>False when there is nothing to play.</summary>
    private bool PlayCustom(Char character, ActionCharAnim action, float time = 0)
    {
        if (action.runtimeClip2D.Length == 0 || character.GetAnimator() is not { } animator)
            return false;
        // The direction is added before the existence check and stored in the action, since
        // WaitForEnd compares this full name with the animator's state.
        if (action.includeDirection)
            action.runtimeClip2D += character.GetSpriteDirection();
        // A missing state is reported before anything changes, so the character keeps its present
        // state and the action does not wait.
        if (!animator.Has(action.runtimeClip2D, action.layerInt))
        {
            action.ReportWarning($"Cannot play clip {action.runtimeClip2D} on {character.Name}", character);
            return false;
        }

        // IsPlaying counts from this frame: for a start in frame 100, frames 100 and 101 pass as
        // playing, and from 102 on the animator must really show the state.
        action.startFrame = Time.Frame;
        character.charState = CharState.Custom;
        Enter(animator, action.runtimeClip2D, action.layerInt, time, action.fadeTime);
        // The head is either hidden on its own layer, because the body's animation includes one,
        // or kept going by itself.
        if (HasSeparateHead && action.hideHead)
            PlayCharAnim(hideHeadClip, character.headLayer);
        else
            KeepHeadAnimating(character, action);
        return true;
    }

    private static bool PlayCustom(ActionAnim action, float time)
    {
        if (
            action.method != AnimMethod.PlayCustom
            || action.runtimeClip2D.Length == 0
            || action.runtimeAnimator.OrNull() is not { } animator
        )
            return false;
        // The check and the warning match those for characters, but an object has no direction
        // suffix, character state or head to look after.
        if (!animator.Has(action.runtimeClip2D, action.layerInt))
        {
            action.ReportWarning($"Cannot play clip {action.runtimeClip2D} on {animator.Name}", animator.GameObject);
            return false;
        }
        action.startFrame = Time.Frame;
        Enter(animator, action.runtimeClip2D, action.layerInt, time, action.fadeTime);
        return true;
    }

    /// <summary>Waits for the end of what the character shows, then returns it to idle if the action asks for that.</summary>
    private float WaitForEnd(Char character, ActionCharAnim action)
    {
        bool isReset = action.method == AnimMethodChar.ResetToIdle;
        Animator? animator = character.GetAnimator();
        // The first waiting call of a postponed reset takes the name of the state then showing,
        // and later calls wait for that one. Without an animator the name stays empty and
        // IsPlaying returns false.
        if (isReset && action.runtimeClip2D.Length == 0)
            action.runtimeClip2D = animator?.Current().Name ?? "";

        // A reset watches layer 0, while a custom animation is watched on the layer it was played
        // on.
        action.isRunning = IsPlaying(animator, action.runtimeClip2D, isReset ? 0 : action.layerInt, action.startFrame);
        if (action.isRunning)
        {
            // This is repeated at every poll, so the head can change between idling and talking
            // during a long wait.
            KeepHeadAnimating(character, action);
            return action.defaultPauseTime;
        }
        // A character that was sent walking meanwhile must not be stopped.
        if (character.charState != CharState.Custom)
            return 0;
        // A character that reaches this point is still in the custom state. If the action does not
        // ask for idle and there is an animator, it stays in that state.
        if (isReset)
            ResetToIdle(character);
        else if (action.idleAfter || animator is null)
            character.ForceIdle();
        return 0;
    }

    private static void ResetToIdle(Char character)
    {
        character.ResetBaseClips();
        character.ForceIdle();
    }

    /// <summary>A separate head goes on idling or talking while the list waits for the body's animation.</summary>
    private void KeepHeadAnimating(Char character, ActionCharAnim action)
    {
        // Only a body animation on layer 0 that is waited for qualifies, and a head layer of 0
        // means that the head is not on a layer of its own.
        if (action is { willWait: true, hideHead: false, layerInt: 0 } && character.headLayer != 0)
            PlaySeparateHead();
    }

    private static void Enter(Animator animator, string clip, int layer, float time, float fadeTime)
    {
        // Only a start from the beginning is blended. With a fade of 0.3, time 0 blends in, but a
        // skip to 0.8 ignores the fade and jumps there, since a blend would not take the start
        // time.
        if (fadeTime > 0 && time <= 0)
            animator.Blend(clip, fadeTime, layer);
        else
            animator.Play(clip, layer, time);
    }
}

/*
 * Plays sprite animations by name, on a character's sprite child or on the object that an action
 * targets. Standard states try a name with the current direction first and the plain name second.
 * Actions start an animation in one call and, if they wait, poll tk2DIntegration in later calls
 * until it has stopped. The name kept in the action is the one polled for, so it must match what
 * was started.
 */
namespace TLW;

/// <summary>Animates sprite characters through <see cref="tk2DIntegration"/>, by animation names with a direction suffix.</summary>
public class AnimEngine_Sprites2DToolkit : SpriteAnimEngine
{
    public override void PlayIdle() => Play(character?.idleAnimSprite);

    public override void PlayWalk() => Play(character?.walkAnimSprite);

    public override void PlayRun() => Play(character?.runAnimSprite);

    /// <summary>
    /// Only a character that lip-syncs through its game object supplies a frame; otherwise -1 is
    /// passed, the same default that the other states use.
    /// </summary>
    public override void PlayTalk() =>
        Play(character?.talkAnimSprite, character is { } talker && talker.LipSyncGameObject() ? talker.GetLipSyncFrame() : -1);

    public override float ActionCharAnimRun(ActionCharAnim action)
    {
        if (character is null)
            return 0;
        // The running check comes first so that a waiting action is polled and not restarted. Only
        // PlayCustom sets isRunning, so a reset, a new standard clip or an empty clip name returns
        // 0 at once.
        if (action.isRunning)
            action.isRunning = tk2DIntegration.IsAnimationPlaying(character.spriteChild, action.runtimeClip2D);
        else if (action.method == AnimMethodChar.ResetToIdle)
            character.ResetBaseClips();
        else if (action is { method: AnimMethodChar.SetStandard, runtimeClip2D.Length: > 0 })
            SetStandard(character, action);
        else if (action is { method: AnimMethodChar.PlayCustom, runtimeClip2D.Length: > 0 })
            PlayCustom(character, action);
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionCharAnimSkip(ActionCharAnim action)
    {
        // Clearing the flag makes the run call below start the action instead of polling it.
        action.isRunning = false;
        // The excepted case is the one in which PlayCustom would set isRunning again. Its
        // animation is not played: PlayOnce goes straight to idle, and another non-looping mode
        // leaves the character as it is.
        if (action is not { method: AnimMethodChar.PlayCustom, willWait: true, playMode: not AnimPlayMode.Loop })
            ActionCharAnimRun(action);
        else if (action is { playMode: AnimPlayMode.PlayOnce, runtimeClip2D.Length: > 0 })
            character?.ForceIdle();
    }

    public override void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters) =>
        action.AssignSpriteTransform(parameters);

    public override float ActionAnimRun(ActionAnim action)
    {
        if (action.isRunning)
            action.isRunning = tk2DIntegration.IsAnimationPlaying(action.runtimeAnim2D, action.runtimeClip2D);
        else if (HasTarget(action))
        {
            // The warning does not end the call, but PlayOrStop does nothing for this method and
            // no wait follows.
            if (action.method == AnimMethod.BlendShape)
                action.ReportWarning("BlendShapes are not available for 2D animation.");
            PlayOrStop(action);
            action.isRunning = action is { method: AnimMethod.PlayCustom, willWait: true };
        }
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionAnimSkip(ActionAnim action)
    {
        // An action that is already running has started its animation, so a skip does not start it
        // a second time.
        if (!action.isRunning && HasTarget(action))
            PlayOrStop(action);
    }

    private static bool HasTarget(ActionAnim action) => action.runtimeAnim2D.Alive() && action.runtimeClip2D.Length > 0;

    private static void PlayOrStop(ActionAnim action)
    {
        if (action.method == AnimMethod.PlayCustom)
            tk2DIntegration.PlayAnimation(action.runtimeAnim2D, action.runtimeClip2D, true, action.wrapMode2D);
        else if (action.method == AnimMethod.StopCustom)
            tk2DIntegration.StopAnimation(action.runtimeAnim2D);
    }

    private static void PlayCustom(Char character, ActionCharAnim action)
    {
        bool isLooping = action.playMode == AnimPlayMode.Loop;
        character.charState = CharState.Custom;
        // The suffix is stored in the action because later polls ask for the full name. The plain
        // name therefore has to be assigned again before another start.
        if (action.includeDirection)
            action.runtimeClip2D += character.GetSpriteDirection();
        tk2DIntegration.PlayAnimation(
            character.spriteChild,
            action.runtimeClip2D,
            true,
            isLooping ? WrapMode2D.Loop : WrapMode2D.Once
        );
        // A looping animation is not waited for, as its end would never come.
        action.isRunning = action.willWait && !isLooping;
    }

    private void Play(string? clip, int frame = -1)
    {
        // Without a clip name the current animation stays on show.
        if (character is null || string.IsNullOrEmpty(clip))
            return;
        // A false result means the directional animation was not played, so one without directions
        // is tried under its plain name.
        if (!tk2DIntegration.PlayAnimation(character.spriteChild, WithDirection(clip, character.spriteDirection), frame))
            tk2DIntegration.PlayAnimation(character.spriteChild, clip, frame);
    }
}

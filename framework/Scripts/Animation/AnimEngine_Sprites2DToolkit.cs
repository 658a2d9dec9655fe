namespace TLW;

/// <summary>Animates flat characters by the sprites of the package 2D Toolkit, which name their animations as all flat characters do.</summary>
public class AnimEngine_Sprites2DToolkit : SpriteAnimEngine
{
    public override void PlayIdle() => Play(character?.idleAnimSprite);

    public override void PlayWalk() => Play(character?.walkAnimSprite);

    public override void PlayRun() => Play(character?.runAnimSprite);

    public override void PlayTalk() =>
        Play(character?.talkAnimSprite, character is { } talker && talker.LipSyncGameObject() ? talker.GetLipSyncFrame() : -1);

    public override float ActionCharAnimRun(ActionCharAnim action)
    {
        if (character is null)
            return 0;
        if (action.isRunning)
            action.isRunning = tk2DIntegration.IsAnimationPlaying(character.spriteChild, action.runtimeClip2D);
        else if (action.method == AnimMethodChar.SetStandard)
            SetStandard(character, action);
        else if (action.method == AnimMethodChar.PlayCustom && action.runtimeClip2D.Length > 0)
        {
            character.charState = CharState.Custom;
            if (action.includeDirection)
                action.runtimeClip2D += character.GetSpriteDirection();
            tk2DIntegration.PlayAnimation(character.spriteChild, action.runtimeClip2D);
            action.isRunning = action.willWait && action.playMode != AnimPlayMode.Loop;
        }
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionCharAnimSkip(ActionCharAnim action)
    {
        bool isOver = action is { method: AnimMethodChar.PlayCustom, willWait: true, playMode: not AnimPlayMode.Loop };
        if (!isOver)
            ActionCharAnimRun(action);
        else if (action.playMode == AnimPlayMode.PlayOnce)
            character?.ForceIdle();
    }

    public override float ActionAnimRun(ActionAnim action)
    {
        if (action is { method: AnimMethod.PlayCustom, runtimeClip2D.Length: > 0 })
        {
            tk2DIntegration.PlayAnimation(action.runtimeAnimator.OrNull()?.Transform, action.runtimeClip2D);
        }
        return 0;
    }

    private void Play(string? clip, int frame = -1)
    {
        if (character is null || string.IsNullOrEmpty(clip))
            return;
        if (!tk2DIntegration.PlayAnimation(character.spriteChild, WithDirection(clip, character.spriteDirection), frame))
        {
            tk2DIntegration.PlayAnimation(character.spriteChild, clip, frame);
        }
    }
}

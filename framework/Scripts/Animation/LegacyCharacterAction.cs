/*
 * Plays, stops or replaces clips on a character's clip player for an action. The first call of Run
 * applies the action and returns how long to wait; while isRunning is set, further calls only ask
 * WaitForEnd whether the clip has ended. A result of 0 means that there is nothing left to wait
 * for. Skip goes through the same Apply method but does not wait.
 */
namespace TLW;

/// <summary>Carries out an <see cref="ActionCharAnim"/> for <see cref="AnimEngine_Legacy"/>.</summary>
internal static class LegacyCharacterAction
{
    public static float Run(Char character, ActionCharAnim action)
    {
        if (action.isRunning)
            return WaitForEnd(character.GetAnimation(), action);

        Apply(character, action, isSkipping: false);
        // The first arm overrides the others, so an action that does not wait, or has no live
        // clip, gives 0 whatever its method. A custom clip gives the pause until the next check,
        // and a stop gives its fade time: a fade of 0.3 waits 0.3.
        float wait = action.method switch
        {
            _ when !action.willWait || !action.clip.Alive() => 0,
            AnimMethodChar.PlayCustom => action.defaultPauseTime,
            AnimMethodChar.StopCustom => action.fadeTime,
            _ => 0,
        };
        // With a wait of 0 the flag stays false, so the next Run applies the action anew instead
        // of checking for an end.
        action.isRunning = wait != 0;
        return wait;
    }

    public static void Skip(Char character, ActionCharAnim action) => Apply(character, action, isSkipping: true);

    private static void Apply(Char character, ActionCharAnim action, bool isSkipping)
    {
        switch (action.method)
        {
            case AnimMethodChar.PlayCustom when action.clip.Alive():
                PlayCustom(character, action, isSkipping);
                break;
            // Stopping the idle or walk clip would take away a standard animation, so an action
            // that names either does nothing.
            case AnimMethodChar.StopCustom when action.clip != character.idleAnim && action.clip != character.walkAnim:
                LegacyClips.FadeOut(character.GetAnimation(), action.clip, isSkipping ? 0 : action.fadeTime);
                break;
            case AnimMethodChar.ResetToIdle:
                character.ResetBaseClips();
                character.ForceIdle();
                TaleGame.CleanUnusedClips(character.GetAnimation());
                break;
            case AnimMethodChar.SetStandard:
                // Speed and sound are applied even if there is no live clip to replace the
                // standard one.
                SetStandardClip(character, action);
                action.ApplySpeedAndSound(character);
                break;
        }
    }

    private static void PlayCustom(Char character, ActionCharAnim action, bool isSkipping)
    {
        if (action.layer == AnimLayer.Base)
        {
            // Without this state the idle clip would replace the custom one in the next frame.
            character.charState = CharState.Custom;
            action.blendMode = AnimationBlendMode.Blend;
            // The cast is valid because AnimPlayModeBase takes its values from AnimPlayMode. It
            // must come before the wrap mode is computed, and the stored result also tells
            // WaitForEnd not to fade a base clip out.
            action.playMode = (AnimPlayMode)action.playModeBase;
        }

        ClipPlayer? player = character.GetAnimation();
        int layer = TaleGame.GetAnimLayerInt(action.layer);
        WrapMode wrap = LegacyClips.WrapOf(action.playMode);
        Transform? bone = FindMixingBone(character, action.layer);
        TaleGame.CleanUnusedClips(player);
        // A skipped clip that plays once would leave no lasting pose, so it is not played at all;
        // clamped and looping clips are still put in place.
        if (!isSkipping)
            TaleGame.PlayAnimClip(player, layer, action.clip, action.blendMode, wrap, action.fadeTime, bone);
        else if (action.playMode != AnimPlayMode.PlayOnce)
            TaleGame.PlayAnimClipFrame(player, layer, action.clip, action.blendMode, wrap, action.fadeTime, bone, 1);
    }

    private static float WaitForEnd(ClipPlayer? player, ActionCharAnim action)
    {
        // At a normalised time of 0.6 the pause is returned again; at 1, or once the clip is
        // disabled or replaced, the wait ends.
        action.isRunning = LegacyClips.IsBeforeEnd(player, action.clip);
        if (action.isRunning)
            return action.defaultPauseTime;
        // Only a clip played once is faded out, while a clamped or looping one keeps its layer
        // after the wait.
        if (action is { method: AnimMethodChar.PlayCustom, playMode: AnimPlayMode.PlayOnce })
            LegacyClips.FadeOut(player, action.clip, action.fadeTime);
        TaleGame.CleanUnusedClips(player);
        return 0;
    }

    /// <summary>
    /// The base layer gets no bone, so its clip is not tied to one part of the body. Layers not
    /// listed use the neck bone.
    /// </summary>
    private static Transform? FindMixingBone(Char character, AnimLayer layer) =>
        layer switch
        {
            AnimLayer.Base => null,
            AnimLayer.UpperBody => character.upperBodyBone,
            AnimLayer.LeftArm => character.leftArmBone,
            AnimLayer.RightArm => character.rightArmBone,
            _ => character.neckBone,
        };

    private static void SetStandardClip(Char character, ActionCharAnim action)
    {
        if (!action.clip.Alive())
            return;
        switch (action.standard)
        {
            case AnimStandard.Idle:
                character.idleAnim = action.clip;
                break;
            case AnimStandard.Walk:
                character.walkAnim = action.clip;
                break;
            case AnimStandard.Run:
                character.runAnim = action.clip;
                break;
            case AnimStandard.Talk:
                character.talkAnim = action.clip;
                break;
        }
    }
}

namespace TLW;

/// <summary>Playback on a <see cref="ClipPlayer"/>. A clip is added under its own name and removed again once it has stopped.</summary>
public static partial class TaleGame
{
    private const string queuedCloneAnimSuffix = " - Queued Clone";

    /// <summary>The layer after <see cref="AnimLayer.Neck"/> is left free for the head's pitch.</summary>
    public static int GetAnimLayerInt(AnimLayer animLayer) => animLayer > AnimLayer.Neck ? (int)animLayer + 1 : (int)animLayer;

    /// <summary>Adds a clip, enabled and at its start. Returns its state, or null without a player or a clip.</summary>
    public static ClipState? AddAnimClip(
        ClipPlayer? animation,
        int layer,
        Clip? clip,
        AnimationBlendMode blendMode,
        WrapMode wrapMode,
        Transform? mixingBone
    )
    {
        if (!animation.Alive() || !clip.Alive())
            return null;

        ClipState state = animation.Add(clip, clip.Name);
        if (mixingBone.Alive())
            state.Bones.Add(mixingBone);
        state.Layer = layer;
        state.IsAdditive = blendMode == AnimationBlendMode.Additive;
        state.Wrap = wrapMode;
        state.Enabled = true;
        return state;
    }

    /// <summary>Cross-fades to a clip from its start.</summary>
    public static void PlayAnimClip(
        ClipPlayer? animation,
        int layer,
        Clip? clip,
        AnimationBlendMode blendMode = AnimationBlendMode.Blend,
        WrapMode wrapMode = WrapMode.Hold,
        float fadeTime = 0,
        Transform? mixingBone = null,
        bool reverse = false
    )
    {
        if (animation is null || AddAnimClip(animation, layer, clip, blendMode, wrapMode, mixingBone) is not { } state)
            return;
        if (reverse)
            state.Speed = -state.Speed;
        animation.Blend(state.Name, fadeTime);
        CleanUnusedClips(animation);
    }

    /// <summary>Plays a clip at once from a share of its length. <paramref name="fadeTime"/> is not used.</summary>
    public static void PlayAnimClipFrame(
        ClipPlayer? animation,
        int layer,
        Clip? clip,
        AnimationBlendMode blendMode,
        WrapMode wrapMode,
        float fadeTime,
        Transform? mixingBone,
        float normalisedFrame
    )
    {
        if (animation is null || AddAnimClip(animation, layer, clip, blendMode, wrapMode, mixingBone) is not { } state)
            return;
        state.NormalisedTime = normalisedFrame;
        animation.Play(state.Name);
        CleanUnusedClips(animation);
    }

    /// <summary>Removes the clips that do not play. For a queued copy, the clip that it was copied from is removed.</summary>
    public static void CleanUnusedClips(ClipPlayer? animation)
    {
        if (!animation.Alive())
            return;
        for (int i = animation.States.Count - 1; i >= 0; i--)
            if (i < animation.States.Count && animation.States[i] is { Enabled: false } state)
                animation.Remove(state.Name.Replace(queuedCloneAnimSuffix, ""));
    }
}

namespace TLW;

/// <summary>Clip player queries and operations that the legacy engine's character and object animation share.</summary>
internal static class LegacyClips
{
    public static WrapMode WrapOf(AnimPlayMode playMode) =>
        playMode switch
        {
            AnimPlayMode.PlayOnceAndClamp => WrapMode.Hold,
            AnimPlayMode.Loop => WrapMode.Loop,
            _ => WrapMode.Once,
        };

    /// <summary>The clip's state while it plays. Another clip of the same name does not count.</summary>
    public static ClipState? FindPlaying(ClipPlayer? player, Clip? clip) =>
        player.Alive() && clip.Alive() && player.Find(clip.Name) is { Enabled: true } state && state.Clip == clip ? state : null;

    /// <summary>Whether there is an end to wait for: a held clip stays enabled, and an inactive player never advances.</summary>
    public static bool IsBeforeEnd(ClipPlayer? player, Clip? clip) =>
        FindPlaying(player, clip) is { NormalisedTime: < 1 } && player!.IsActiveAndEnabled;

    public static void FadeOut(ClipPlayer? player, Clip? clip, float seconds)
    {
        if (FindPlaying(player, clip) is { } state)
            player!.Blend(state.Name, seconds, weight: 0, alone: false);
    }
}

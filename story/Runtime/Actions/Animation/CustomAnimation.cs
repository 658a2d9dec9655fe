namespace Corvel;

/// <summary>What the character and the object forms of the skeletal animation actions share.</summary>
internal static class CustomAnimation
{
    public const float DefaultMixDuration = 0.2f;

    private const float FramesPerSecond = 30;

    /// <summary>A wait ends this early, so that the next animation can blend in before the last frame.</summary>
    private const float EndMargin = 0.1f;

    /// <summary>None, with an error in the log, when the object has no such animation.</summary>
    public static SpineAnimationInfo? GetInfo(Component? owner, string clip)
    {
        if (owner.OrNull()?.GameObject.Get<SpineReAnimator>(Scope.Children) is { } reAnimator)
            return reAnimator.GetAnimationInfo(clip);
        Ferrow.Log.Error($"No {nameof(SpineReAnimator)} found to play \"{clip}\"", owner);
        return null;
    }

    /// <summary>Sets how the re-animator will play the animation when the animator enters its state.</summary>
    public static void Configure(SpineAnimationInfo info, bool isLooping, float mixDuration, float timeScale)
    {
        info.IsLooping = isLooping;
        info.MixDuration = mixDuration;
        info.TimeScale = timeScale;
    }

    /// <summary>The seconds left to wait; 0 when the animation is over, or stands still and would never be.</summary>
    public static float GetRemainingTime(SpineAnimationInfo? info) =>
        info is { TimeScale: > 0, Animation.Entry: { } entry }
            ? MathF.Max(0, (info.Duration - entry.ClipTime) / info.TimeScale - EndMargin)
            : 0;

    public static void HoldFrame(SpineAnimationInfo? info, string clip, int frameNumber, float mixDuration)
    {
        if (info?.Animation.Play(clip, loop: true) is not { } entry)
            return;
        entry.Speed = 0;
        entry.Mix = mixDuration;
        entry.Time = frameNumber / FramesPerSecond;
        info.Animation.Advance(0);
    }
}

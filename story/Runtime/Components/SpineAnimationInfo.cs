namespace Corvel;

/// <summary>An animation that a <see cref="SpineReAnimator"/> knows, on the skeleton that has it, and how it is to be played.</summary>
public class SpineAnimationInfo(
    SkeletonAnimation animation,
    SpineTimelineMapping? timelineMapping,
    float duration,
    bool isLooping,
    float mixDuration,
    float timeScale
)
{
    public SkeletonAnimation Animation { get; } = animation;
    public SpineTimelineMapping? TimelineMapping { get; internal set; } = timelineMapping;
    public float Duration { get; } = duration;

    // Commands may change these before they have it played.
    public bool IsLooping { get; set; } = isLooping;
    public float MixDuration { get; set; } = mixDuration;
    public float TimeScale { get; set; } = timeScale;
}

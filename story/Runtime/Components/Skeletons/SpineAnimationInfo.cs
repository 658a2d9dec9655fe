namespace Corvel;

/// <summary>One entry of a <see cref="SpineReAnimator"/>'s index: the skeleton that owns an animation, and its playback settings.</summary>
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

    // The custom animation actions change these before they trigger the animation's state.
    public bool IsLooping { get; set; } = isLooping;
    public float MixDuration { get; set; } = mixDuration;
    public float TimeScale { get; set; } = timeScale;
}

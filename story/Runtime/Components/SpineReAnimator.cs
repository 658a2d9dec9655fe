namespace Corvel;

/// <summary>
/// Lets an object that is drawn by skeletons be animated like any other, by its animator's states: each state has a
/// <see cref="SpineAnimationRelayer"/>, and this plays the animation of its name. An object may have several skeletons, such as
/// one for each side it is seen from; the one that has the animation is shown and the others are hidden.
/// </summary>
public class SpineReAnimator : Component
{
    /// <summary>Only shows the right skeleton, and leaves what it does to others.</summary>
    public bool isBypassed;

    private readonly List<SkeletonAnimation> _skeletonAnimations = [];
    private Dictionary<string, SpineAnimationInfo>? _animations;

    /// <summary>The next animation is there at once, without a transition.</summary>
    public bool skipNextMixDuration { get; set; }

    public SpineAnimationInfo? activeAnimationInfo { get; private set; }
    public string lastAnimationName { get; private set; } = "";

    public override void OnWake() => Initialize();

    /// <summary>Looks at the skeletons and their settings anew. What commands have changed about single animations is lost.</summary>
    public void Initialize()
    {
        _skeletonAnimations.Clear();
        GameObject.GetAll(_skeletonAnimations, Scope.AllChildren);
        _animations = [];
        List<SpineTimeScaleOverride> timeScales = GetBeside<SpineTimeScaleOverride>();
        List<SpineMixOverride> mixes = GetBeside<SpineMixOverride>();

        foreach (SkeletonAnimation skeleton in _skeletonAnimations)
        {
            foreach (SkeletonClip clip in skeleton.Data?.Clips ?? [])
            {
                float timeScale = FindOverride(timeScales, it => it.AnimationName == clip.Name, clip.Name)?.TimeScale ?? 1;
                float mix = FindOverride(mixes, it => it.animationName == clip.Name, clip.Name)?.mixDuration
                    ?? skeleton.Data!.DefaultMix;
                if (!_animations.TryAdd(clip.Name, new SpineAnimationInfo(skeleton, null, clip.Duration, true, mix, timeScale)))
                {
                    Ferrow.Log.Error($"Spine animation \"{clip.Name}\" is already registered on game object \"{Name}\"", this);
                }
            }
        }
        if (_skeletonAnimations.Count > 0)
            MapTimelines(_animations);
    }

    public bool HasAnimation(string name) => _animations?.ContainsKey(name) ?? false;

    /// <summary>How an animation will be played; none, with an error, when there is no such animation.</summary>
    public SpineAnimationInfo? GetAnimationInfo(string stateName)
    {
        if (_animations == null)
            Ferrow.Log.Error($"Awake not called on game object '{Name}' (state name:{stateName})", this);
        else if (_animations.TryGetValue(stateName, out SpineAnimationInfo? info))
            return info;
        else
            Ferrow.Log.Error($"Skeleton animation '{stateName}' not found", this);
        return null;
    }

    /// <summary>Shows one skeleton and hides the others.</summary>
    public void Activate(SkeletonAnimation skeletonAnimation)
    {
        foreach (SkeletonAnimation skeleton in _skeletonAnimations)
            skeleton.GameObject.IsActive = skeleton == skeletonAnimation;
    }

    /// <summary>Answers the animation's length in seconds: 0 when it was only shown, not played, and -1 when there is none of that name.</summary>
    public float PlayAnimation(string animationName)
    {
        if (_animations == null || !_animations.TryGetValue(animationName, out SpineAnimationInfo? info))
        {
            Ferrow.Log.Warning($"Skeleton animation \"{animationName}\" not found on \"{Name}\"", this);
            return -1;
        }

        activeAnimationInfo?.TimelineMapping?.director.OrNull()?.Stop();
        TakeSortingOrder();
        Activate(info.Animation);
        if (!isBypassed)
            Play(info, animationName);
        (activeAnimationInfo, lastAnimationName) = (info, animationName);
        return isBypassed ? 0 : info.Duration;
    }

    private void Play(SpineAnimationInfo info, string animationName)
    {
        bool isVisible = GameObject.Get<Renderer>() is { Enabled: true };
        if (isVisible && info.TimelineMapping?.director.OrNull() is { } director)
        {
            director.Play();
            return;
        }

        // Whoever turns on his way keeps his step: "walk_R" goes over into "walk_D" in the middle of the stride.
        float share = IsOtherSide(animationName, lastAnimationName) ? ShareOf(activeAnimationInfo?.Animation.Entry) : 0;
        if (info.Animation.Play(animationName, info.IsLooping) is not { } entry)
            return;
        entry.Time = share * info.Duration;
        entry.Mix = skipNextMixDuration ? 0 : info.MixDuration;
        entry.Speed = info.TimeScale;
        skipNextMixDuration = false;
    }

    /// <summary>Whether two animations show the same from different sides.</summary>
    private static bool IsOtherSide(string a, string b) =>
        a != b && WithoutDirection(a) is { Length: > 0 } movement && movement.SequenceEqual(WithoutDirection(b));

    private static ReadOnlySpan<char> WithoutDirection(string name)
    {
        int end = name.LastIndexOf('_');
        return name.AsSpan(end + 1) is "D" or "L" or "R" or "U" or "DL" or "DR" or "UL" or "UR"
            ? name.AsSpan(0, Math.Max(end, 0))
            : [];
    }

    private static float ShareOf(SkeletonEntry? entry) =>
        entry is { Clip.Duration: > 0 } ? entry.ClipTime / entry.Clip.Duration : 0;

    /// <summary>The object's own picture, which is empty, stands for the skeletons wherever somebody sorts it.</summary>
    private void TakeSortingOrder()
    {
        if (GameObject.Get<SpriteRenderer>() is not { } own)
            return;
        foreach (SkeletonAnimation skeleton in _skeletonAnimations)
            skeleton.Order = own.Order;
    }

    private void MapTimelines(Dictionary<string, SpineAnimationInfo> animations)
    {
        foreach (SpineTimelineMapping mapping in GetBeside<SpineTimelineMapping>())
        {
            if (mapping.isBypassed)
                continue;
            if (animations.TryGetValue(mapping.animationName, out SpineAnimationInfo? info))
                info.TimelineMapping = mapping;
            else
                throw new InvalidOperationException(
                    $"No Spine animation found for timeline mapping \"{mapping.animationName}\" on game object \"{Name}\""
                );
        }
    }

    private T? FindOverride<T>(List<T> overrides, Predicate<T> isMeant, string animationName)
        where T : Component
    {
        List<T> found = overrides.FindAll(isMeant);
        if (found.Count > 1)
            throw new InvalidOperationException(
                $"Several {typeof(T).Name}s for animation \"{animationName}\" on game object \"{Name}\""
            );
        return found.FirstOrDefault();
    }

    private List<T> GetBeside<T>()
        where T : Component
    {
        List<T> found = [];
        GameObject.GetAll(found);
        return found;
    }
}

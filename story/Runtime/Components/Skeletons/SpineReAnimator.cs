namespace Corvel;

/// <summary>
/// Re-targets an animator's states to skeletal animations: each state carries a <see cref="SpineAnimationRelayer"/>, which asks
/// this component for the animation of that name. An object may have several skeletons, such as one for each side it is seen
/// from. The one that owns the animation is active and all others are inactive.
/// </summary>
public class SpineReAnimator : Component
{
    /// <summary>Playing only switches the visible skeleton and sets no animation.</summary>
    public bool isBypassed;

    private readonly List<SkeletonAnimation> _skeletonAnimations = [];
    private Dictionary<string, SpineAnimationInfo>? _animations;

    /// <summary>The next animation starts without a cross-fade.</summary>
    public bool skipNextMixDuration { get; set; }

    public Animator? animator { get; private set; }
    public IReadOnlyList<SkeletonAnimation> skeletonAnimations => _skeletonAnimations;

    /// <summary>The animations of all skeletons by name; none before the first <see cref="Initialize"/>.</summary>
    public IReadOnlyDictionary<string, SpineAnimationInfo>? animationDictionary => _animations;
    public SpineAnimationInfo? activeAnimationInfo { get; private set; }
    public string lastAnimationName { get; private set; } = "";

    public override void OnWake() => Initialize();

    /// <summary>Rebuilds the index, inactive skeletons included. Values that actions have written into its entries are lost.</summary>
    public void Initialize()
    {
        animator = GameObject.Get<Animator>();
        _skeletonAnimations.Clear();
        GameObject.GetAll(_skeletonAnimations, Scope.AllChildren);
        _animations = [];
        List<SpineTimeScaleOverride> timeScales = GetOwnComponents<SpineTimeScaleOverride>();
        List<SpineMixOverride> mixes = GetOwnComponents<SpineMixOverride>();

        foreach (SkeletonAnimation skeleton in _skeletonAnimations)
        {
            foreach (SkeletonClip clip in skeleton.Data?.Clips ?? [])
            {
                float timeScale = FindOverride(timeScales, it => it.AnimationName == clip.Name, clip.Name)?.TimeScale ?? 1;
                float mix = FindOverride(mixes, it => it.animationName == clip.Name, clip.Name)?.mixDuration
                    ?? skeleton.Data!.DefaultMix;
                if (!_animations.TryAdd(clip.Name, new SpineAnimationInfo(skeleton, null, clip.Duration, true, mix, timeScale)))
                {
                    Log.Error($"Spine animation \"{clip.Name}\" is already registered on game object \"{Name}\"", this);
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

    /// <summary>Returns the animation's duration in seconds, 0 when bypassed, and -1 for an unknown name.</summary>
    public float PlayAnimation(string animationName)
    {
        if (_animations == null || !_animations.TryGetValue(animationName, out SpineAnimationInfo? info))
        {
            Ferrow.Log.Info($"Skeleton animation \"{animationName}\" not found on \"{Name}\"", this);
            return -1;
        }

        activeAnimationInfo?.TimelineMapping?.director.OrNull()?.Stop();
        TakeSortingOrder();
        Activate(info.Animation);
        if (!isBypassed)
            Play(info, animationName);
        activeAnimationInfo = info;
        lastAnimationName = animationName;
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

        // A character that turns keeps its phase: "walk_R" continues as "walk_D" in the middle of the stride.
        bool continues = info.IsLooping && IsOtherSide(animationName, lastAnimationName);
        float share = continues ? ShareOf(activeAnimationInfo?.Animation.Entry) : 0;
        if (info.Animation.Play(animationName, info.IsLooping) is not { } entry)
            return;
        entry.Time = share * info.Duration;
        entry.Mix = skipNextMixDuration ? 0 : info.MixDuration;
        entry.Speed = info.TimeScale;
        skipNextMixDuration = false;
    }

    /// <summary>Whether two names differ only in their direction suffix.</summary>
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

    /// <summary>The framework sorts the object's empty sprite renderer; the skeletons copy its order.</summary>
    private void TakeSortingOrder()
    {
        if (GameObject.Get<SpriteRenderer>() is not { } own)
            return;
        foreach (SkeletonAnimation skeleton in _skeletonAnimations)
            skeleton.Order = own.Order;
    }

    private void MapTimelines(Dictionary<string, SpineAnimationInfo> animations)
    {
        foreach (SpineTimelineMapping mapping in GetOwnComponents<SpineTimelineMapping>())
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

    private List<T> GetOwnComponents<T>()
        where T : Component
    {
        List<T> found = [];
        GameObject.GetAll(found);
        return found;
    }
}

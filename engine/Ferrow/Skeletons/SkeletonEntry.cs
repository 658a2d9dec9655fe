namespace Ferrow;

/// <summary>One playback of a skeleton clip, current or fading out.</summary>
public sealed class SkeletonEntry
{
    private double _time;
    private double _age;
    private EventSchedule<SkeletonEvent>.Cursor _events;

    internal SkeletonEntry(SkeletonClip clip, bool isLooping, float mix)
    {
        Clip = clip;
        IsLooping = isLooping;
        Mix = mix;
    }

    /// <summary>The clip that it plays.</summary>
    public SkeletonClip Clip { get; }

    /// <summary>Seconds since the clip began, over all loops. Setting it seeks without raising events.</summary>
    public float Time
    {
        get => (float)_time;
        set
        {
            _time = Math.Max(0, value);
            _events.JumpTo(Clip.Motion.EventSchedule, _time, RoundLength);
            IsFresh = true;
        }
    }

    /// <summary>The time within the clip.</summary>
    public float ClipTime => (float)(IsLooping && Clip.Duration > 0 ? _time % Clip.Duration : Math.Min(_time, Clip.Duration));

    /// <summary>1 is the clip's own pace; 0 or less holds it still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds of cross-fade from the pose that was shown when it began.</summary>
    public float Mix { get; set; }

    internal bool IsLooping { get; set; }

    /// <summary>True until its first pose has been shown; time does not advance before that.</summary>
    internal bool IsFresh { get; set; } = true;

    /// <summary>Its eased cross-fade weight over the previous entries, 0 to 1.</summary>
    internal float Cover => Mix <= 0 ? 1 : Maths.SmoothStep((float)Math.Min(_age / Mix, 1));

    private double RoundLength => IsLooping ? Clip.Duration : 0;

    /// <summary>Advances by one frame.</summary>
    internal void Update(double seconds)
    {
        if (!IsFresh)
            Advance(seconds);
        IsFresh = false;
    }

    internal void Advance(double seconds)
    {
        _time += seconds * Math.Max(0, Speed);
        _age += seconds;
    }

    /// <summary>Advances to an externally driven time; the events in between become due.</summary>
    internal void AdvanceTo(double time) => _time = time;

    /// <summary>The next event that has come due.</summary>
    internal SkeletonEvent? TakeEvent() =>
        _events.TryTake(Clip.Motion.EventSchedule, _time, RoundLength, out SkeletonEvent? it) ? it : null;
}

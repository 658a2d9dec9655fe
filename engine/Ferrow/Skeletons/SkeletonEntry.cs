namespace Ferrow;

/// <summary>A clip that a skeleton plays, or has played until something else was asked for.</summary>
public sealed class SkeletonEntry
{
    private double _time;
    private double _age;
    private EventLine<SkeletonEvent>.Cursor _events;

    internal SkeletonEntry(SkeletonClip clip, bool isLooping, float mix) => (Clip, IsLooping, Mix) = (clip, isLooping, mix);

    public SkeletonClip Clip { get; }

    /// <summary>Seconds since the clip began, all its rounds together. Setting it jumps there, without the events between.</summary>
    public float Time
    {
        get => (float)_time;
        set
        {
            _time = Math.Max(0, value);
            _events.JumpTo(Clip.Motion.EventLine, _time, RoundLength);
            IsFresh = true;
        }
    }

    /// <summary>The time within the clip.</summary>
    public float ClipTime => (float)(IsLooping && Clip.Duration > 0 ? _time % Clip.Duration : Math.Min(_time, Clip.Duration));

    public float Speed { get; set; } = 1;

    /// <summary>Seconds of cross-fade from the pose that was shown when it began.</summary>
    public float Mix { get; set; }

    internal bool IsLooping { get; set; }

    /// <summary>Has yet to be shown where it begins; until then time does not move it on.</summary>
    internal bool IsFresh { get; set; } = true;

    /// <summary>How far it covers what played before, from 0 to 1, with a soft beginning and end.</summary>
    internal float Cover => Mix <= 0 ? 1 : Maths.Soften((float)Math.Min(_age / Mix, 1));

    private double RoundLength => IsLooping ? Clip.Duration : 0;

    /// <summary>A frame has passed.</summary>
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

    /// <summary>Goes on to a time that somebody else keeps; what lies between has happened.</summary>
    internal void GoOnTo(double time) => _time = time;

    /// <summary>The next event that has come due.</summary>
    internal SkeletonEvent? TakeEvent() =>
        _events.TryTake(Clip.Motion.EventLine, _time, RoundLength, out SkeletonEvent? it) ? it : null;
}

namespace Ferrow;

/// <summary>A state that is playing on a layer.</summary>
internal struct PlayingState(ControllerState state, double time, double fade)
{
    private double _fadePassed;
    private double _timeBefore;
    private EventSchedule<ClipEvent>.Cursor _events;

    public readonly ControllerState State => state;

    /// <summary>Normalised time; it continues past 1.</summary>
    public double Time { get; private set; } = time;

    /// <summary>The progress of its cross-fade over the previous states, 0 to 1.</summary>
    public readonly float Weight => fade <= 0 ? 1 : (float)Math.Min(_fadePassed / fade, 1);

    /// <summary>The weight with easing applied, as used for blending.</summary>
    public readonly float Cover => Maths.SmoothStep(Weight);

    /// <summary>The time in seconds, wrapped or clamped to the clip.</summary>
    public readonly float ClipTime => (float)((state.IsLooping ? Time - Math.Floor(Time) : Math.Min(Time, 1)) * ClipLength);

    private readonly float ClipLength => state.Clip?.Length ?? 0;
    private readonly float RoundLength => state.IsLooping ? ClipLength : 0;

    public void Begin()
    {
        _timeBefore = Time;
        if (state.Clip is { } clip)
            _events.JumpTo(clip.EventSchedule, Time * ClipLength, RoundLength);
    }

    public void Advance(double seconds)
    {
        _timeBefore = Time;
        if (state.Speed > 0)
            Time += seconds / state.Seconds;
        _fadePassed += seconds;
    }

    public readonly RootMotion GetRootMotion(in RootBone bone) =>
        state.Clip is { } clip ? RootMotion.Of(clip, bone, _timeBefore, Time, state.IsLooping) : RootMotion.None;

    /// <summary>The next event that has come due.</summary>
    public ClipEvent? TakeEvent() =>
        state.Clip is { } clip && _events.TryTake(clip.EventSchedule, Time * ClipLength, RoundLength, out ClipEvent? it)
            ? it
            : null;

    public readonly AnimatorState Describe() => new(state.Name, state.Hash, (float)Time, (float)state.Seconds, state.IsLooping);
}

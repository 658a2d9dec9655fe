namespace TLW;

/// <summary>The timing of a tween in game time: when it began, how long it takes and how it is eased.</summary>
public readonly record struct Transition(float StartTime, float Duration, MoveMethod Method, Curve? Curve)
{
    public bool IsOver => Time.Now >= StartTime + Duration;

    /// <summary>The eased progress; meaningful only until <see cref="IsOver"/>.</summary>
    public float Progress => TaleGame.Interpolate(StartTime, Duration, Method, Curve);

    public static Transition Start(float duration, MoveMethod method, Curve? curve) => new(Time.Now, duration, method, curve);
}

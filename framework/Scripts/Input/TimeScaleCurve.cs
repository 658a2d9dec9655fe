namespace TLW;

/// <summary>Plays a curve of time scales over game time and leaves the scale at the last key's value.</summary>
internal sealed class TimeScaleCurve
{
    private Curve? _curve;
    private bool _affectsFixedDeltaTime;
    private float _startTime;

    public bool IsPlaying => _curve is { Keys.Count: > 0 };

    /// <summary>The scale that the playing curve leads to; null when there is none.</summary>
    public float? LastScale => _curve is { Keys: [.., { Value: > 0 } last] } ? last.Value : null;

    public void Start(Curve? curve, bool affectsFixedDeltaTime)
    {
        _curve = curve;
        _affectsFixedDeltaTime = affectsFixedDeltaTime;
        _startTime = Time.Now;
    }

    public void Update(PlayerInput input) => Apply(input, Time.Now - _startTime);

    public void Finish(PlayerInput input) => Apply(input, float.PositiveInfinity);

    private void Apply(PlayerInput input, float elapsed)
    {
        if (_curve is not { Keys: [.., CurveKey last] } curve)
            return;
        bool isOver = elapsed > last.Time;
        input.SetTimeScale(isOver ? last.Value : curve.At(elapsed), _affectsFixedDeltaTime);
        if (isOver)
            _curve = null;
    }
}

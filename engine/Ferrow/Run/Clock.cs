namespace Ferrow;

/// <summary>The run's clock: frame count, game time, real time and the fixed timestep.</summary>
internal sealed class Clock
{
    /// <summary>A wait counts as over within this tolerance, so that 60 frames of 1/60 s make one second.</summary>
    public const double Tolerance = 1e-6;

    private const int MaxStepsPerFrame = 100;

    private double _stepDebt;
    private int _stepsLeft;

    public long Frame { get; private set; }
    public double Now { get; private set; }
    public double Delta { get; private set; }
    public double RealNow { get; private set; }
    public double RealDelta { get; private set; }
    public float Scale { get; set; } = 1;
    public float Step { get; set; } = 0.02f;
    public bool IsInStep { get; private set; }

    /// <summary>Starts a frame. The first frame is at 0 s.</summary>
    public void Advance(double seconds)
    {
        Frame++;
        if (Frame == 1)
            return;
        RealDelta = seconds;
        RealNow += seconds;
        Delta = seconds * Scale;
        Now += Delta;
        _stepDebt += Delta;
        _stepsLeft = MaxStepsPerFrame;
    }

    /// <summary>True for each fixed timestep that is due in this frame; an excessive backlog is dropped.</summary>
    public bool BeginStep()
    {
        IsInStep = _stepsLeft > 0 && _stepDebt >= Step - Tolerance;
        if (IsInStep)
        {
            _stepDebt -= Step;
            _stepsLeft--;
        }
        else if (_stepDebt >= Step)
        {
            _stepDebt = 0;
        }
        return IsInStep;
    }
}

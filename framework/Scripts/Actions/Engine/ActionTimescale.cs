/*
 * Changes the time scale through the player input, as a fixed value or as a curve. AssignValues
 * resolves the fixed value, and Run starts the change. Run is called again while a curve is being
 * waited for, and then just checks whether the curve is still there.
 */
namespace TLW;

/// <summary>Changes the speed of the game, at once or along a curve of time scale over time.</summary>
public class ActionTimescale : Action
{
    public float timeScale;
    public int parameterID = -1;
    public bool useTimeCurve;
    public Curve timeCurve = new();

    /// <summary>Scales the fixed timestep as well, so that physics stays smooth in slow motion.</summary>
    public bool affectFixedDeltaTime;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Change timescale";
    public override string Description => "Changes the speed of the game.";

    public static ActionTimescale CreateNew(float newTimeScale) => new() { timeScale = newTimeScale };

    public static ActionTimescale CreateNew(Curve newTimeCurve, bool waitUntilFinish = false) =>
        new()
        {
            useTimeCurve = true,
            timeCurve = newTimeCurve,
            willWait = waitUntilFinish,
        };

    /// <summary>
    /// Negative values become 0, which Run refuses with a warning: -0.5 leaves the current speed as
    /// it was.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters) =>
        timeScale = MathF.Max(AssignFloat(parameters, parameterID, timeScale), 0);

    public override float Run()
    {
        PlayerInput input = KickStarter.playerInput;
        if (isRunning)
            return WaitWhile(input.HasTimeCurve());

        // The curve takes precedence, so timeScale isn't looked at, even when it is 0.
        if (useTimeCurve)
            input.SetTimeCurve(timeCurve, affectFixedDeltaTime);
        else if (timeScale > 0)
            input.SetTimeScale(timeScale, affectFixedDeltaTime);
        else
            LogWarning("Cannot set timescale to zero!");
        // A fixed value takes effect at once, so willWait matters for a curve alone.
        return WaitWhile(useTimeCurve && willWait);
    }

    public override void Skip()
    {
        // Run must come first, because it sets the curve that FinishTimeCurve then brings to its
        // end.
        Run();
        if (useTimeCurve)
            KickStarter.playerInput.FinishTimeCurve();
    }
}

/*
 * Waits by being run twice: the first Run marks the action as running and returns the time, the
 * second ends the wait.
 */
namespace TLW;

/// <summary>Waits for a time, or for one frame when the time is negative.</summary>
public class ActionPause : Action
{
    public float timeToPause;
    public int parameterID = -1;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Wait";
    public override string Description => "Waits before the list goes on.";

    public static ActionPause CreateNew(float waitTime) => new() { timeToPause = waitTime };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        timeToPause = AssignFloat(parameters, parameterID, timeToPause);

    public override float Run()
    {
        if (isRunning)
            return StopWaiting();
        isRunning = true;
        // A time of 2 is returned as 2, while -1 gives defaultPauseTime.
        return timeToPause < 0 ? defaultPauseTime : timeToPause;
    }

    /// <summary>
    /// Left empty so that skipping a list spends no time here.
    /// </summary>
    public override void Skip() { }
}

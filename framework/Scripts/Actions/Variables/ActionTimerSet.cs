namespace TLW;

/// <summary>Starts, resumes or stops one of the game's timers.</summary>
public class ActionTimerSet : Action
{
    public int timerID;
    public TimerMethod timerMethod;

    /// <summary>On resuming, the wait for the next tick restarts.</summary>
    public bool resetTicker = true;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Set timer";
    public override string Description => "Starts, resumes or stops a timer.";

    /// <summary>A repeat would restart a timer that has been stopped since, or complete one a second time.</summary>
    public override bool RepeatsWhenSkipped => false;

    public static ActionTimerSet CreateNew(int timerID, TimerMethod timerMethod) =>
        new() { timerID = timerID, timerMethod = timerMethod };

    public override float Run()
    {
        if (KickStarter.Optional.variablesManager is not { timers.Count: > 0 } manager)
            LogWarning("No Timers found! Is the Variables Manager assigned properly?");
        else if (manager.GetTimer(timerID) is not { } timer)
            LogWarning($"Couldn't find the Timer with ID={timerID}");
        else if (timerMethod == TimerMethod.Start)
            timer.Start();
        else if (timerMethod == TimerMethod.Resume)
            timer.Resume(resetTicker);
        else
            timer.Stop();
        return 0;
    }
}

public enum TimerMethod
{
    Start,
    Resume,
    Stop,
}

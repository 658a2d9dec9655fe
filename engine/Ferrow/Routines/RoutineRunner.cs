using System.Collections;

namespace Ferrow;

/// <summary>The coroutine scheduler: resumes those whose wait is over, in the order in which they were started.</summary>
internal sealed class RoutineRunner(Clock clock)
{
    private readonly List<Routine> _routines = [];
    private long _pass;
    private bool _hasFinished;

    public Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        owner.PendingWork++;
        if (owner.IsDestroyed || !owner.GameObject.IsActiveInScene)
        {
            Log.Error($"\"{owner.Name}\" cannot run a routine: the object is switched off.", owner);
            routine.Stop();
            return routine;
        }
        _routines.Add(routine); // before its first step, which may already stop it
        routine.Advance(clock, _pass);
        if (routine.IsDone && _routines[^1] == routine)
            _routines.RemoveAt(_routines.Count - 1);
        return routine;
    }

    public void StopAll(Component owner)
    {
        if (owner.PendingWork == 0)
            return;
        for (int i = 0; i < _routines.Count; i++)
            if (_routines[i].Owner == owner)
                _routines[i].Stop();
    }

    /// <summary>Runs what is due in this phase: <see cref="WaitKind.Step"/>, <see cref="WaitKind.FrameEnd"/> or, after the updates, all else.</summary>
    public void Run(WaitKind phase)
    {
        _pass++;
        // A coroutine that waits for another resumes in the same phase in which that one ends.
        while (RunDue(phase)) { }
        if (!_hasFinished)
            return;
        _hasFinished = false;
        _routines.RemoveAll(static routine => routine.IsDone);
    }

    /// <summary>Returns true if a coroutine ended, since another may be waiting for it.</summary>
    private bool RunDue(WaitKind phase)
    {
        bool hasEnded = false;
        for (int i = 0; i < _routines.Count; i++)
        {
            Routine routine = _routines[i];
            if (routine.Owner.IsDestroyed)
                routine.Stop(); // started by the component's final callback
            if (!routine.IsDone && CanRun(routine, phase))
            {
                routine.Advance(clock, _pass);
                hasEnded |= routine.IsDone;
            }
            _hasFinished |= routine.IsDone;
        }
        return hasEnded;
    }

    private bool CanRun(Routine routine, WaitKind phase) =>
        routine.LastPass < _pass
        && routine.IsFor(phase)
        && routine.IsDue(clock)
        && (phase != WaitKind.Frame || routine.LastFrame < clock.Frame);
}

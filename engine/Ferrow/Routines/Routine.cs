using System.Collections;

namespace Ferrow;

/// <summary>A coroutine: see <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _steps = new(); // a nested enumerator finishes before the outer one resumes
    private WaitKind _waitsFor;
    private double _due;
    private object? _other;
    private bool _isRunning;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    /// <summary>True once it has ended, failed or been stopped.</summary>
    public bool IsDone { get; private set; }

    internal Component Owner { get; }

    /// <summary>The frame, and the scheduler pass, in which it last ran.</summary>
    internal long LastFrame { get; private set; }
    internal long LastPass { get; private set; }

    /// <summary>Stops the coroutine. If it is running now, it continues to its next yield and is never resumed.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        Owner.PendingWork--;
        if (!_isRunning)
            Release();
    }

    /// <summary>Whether it resumes in this phase; by default that is after the updates.</summary>
    internal bool IsFor(WaitKind phase) =>
        phase switch
        {
            WaitKind.Step or WaitKind.FrameEnd => _waitsFor == phase,
            _ => _waitsFor is not (WaitKind.Step or WaitKind.FrameEnd),
        };

    internal bool IsDue(Clock clock) =>
        _waitsFor switch
        {
            WaitKind.Seconds => clock.Now >= _due,
            WaitKind.RealSeconds => clock.RealNow >= _due,
            WaitKind.Other => _other is Routine { IsDone: true } or Loading { IsDone: true },
            _ => true,
        };

    /// <summary>Runs up to the next yield.</summary>
    internal void Advance(Clock clock, long pass)
    {
        LastFrame = clock.Frame;
        LastPass = pass;
        _isRunning = true;
        try
        {
            while (!IsDone)
            {
                if (!_steps.Peek().MoveNext())
                    EndInnermost();
                else if (!IsDone && BeginWait(_steps.Peek().Current, clock))
                    break;
            }
        }
        catch (Exception exception)
        {
            Log.Error(exception, Owner);
            Stop();
        }
        _isRunning = false;
        if (IsDone)
            Release();
    }

    private void EndInnermost()
    {
        (_steps.Pop() as IDisposable)?.Dispose();
        if (_steps.Count == 0)
            Stop();
    }

    /// <summary>Starts waiting for the yielded value; false if there is nothing to wait for.</summary>
    private bool BeginWait(object? what, Clock clock)
    {
        _other = what;
        switch (what)
        {
            case IEnumerator inner:
                _steps.Push(inner);
                return false;
            case Routine or Loading:
                _waitsFor = WaitKind.Other;
                return !IsDue(clock);
            case Wait wait:
                _waitsFor = wait.Kind;
                double now = wait.Kind == WaitKind.RealSeconds ? clock.RealNow : clock.Now;
                _due = now + wait.Seconds - Clock.Tolerance;
                return true;
            case null:
                _waitsFor = WaitKind.Frame;
                return true;
            default:
                throw new InvalidOperationException($"A routine cannot wait for a {what.GetType().Name}.");
        }
    }

    /// <summary>Disposes the unfinished enumerators, which runs their <c>finally</c> blocks.</summary>
    private void Release()
    {
        _other = null;
        while (_steps.TryPop(out IEnumerator? steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Log.Error(exception, Owner);
            }
        }
    }
}

using System.Collections;

namespace Ferrow;

/// <summary>Work that is spread over frames: see <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _steps = new(); // an inner enumerator runs to its end before the outer goes on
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

    /// <summary>The frame, and the pass through all routines, in which it ran last.</summary>
    internal long LastFrame { get; private set; }
    internal long LastPass { get; private set; }

    /// <summary>Ends it. A step that is running now still finishes, and is never resumed.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        Owner.PendingWork--;
        if (!_isRunning)
            Release();
    }

    /// <summary>Whether it waits for this phase: what does not name one goes on after the updates.</summary>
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

    /// <summary>Runs up to the next wait.</summary>
    internal void Advance(Clock clock, long pass)
    {
        (LastFrame, LastPass) = (clock.Frame, pass);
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

    /// <summary>Takes up what was yielded; false when there is nothing to wait for.</summary>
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

    /// <summary>Runs the <c>finally</c> blocks of what was left unfinished.</summary>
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

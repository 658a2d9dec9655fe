/*
 * Keeps timers in a list that Run walks once a frame, after the updates. Add stamps each one with
 * a due time and the current frame. Cancel and Run only mark entries as over, and Run removes the
 * marked ones once its walk has ended, so a callback may add or cancel timers meanwhile.
 */
namespace Ferrow;

/// <summary>Timers: the delayed calls of components, made in the order in which they were requested.</summary>
internal sealed class DelayedCalls(Clock clock)
{
    private sealed record Pending(Component Owner, Action Call, double Due, bool RealTime, long Frame)
    {
        public bool IsOver;
    }

    private readonly List<Pending> _pending = [];

    public void Add(Component owner, float seconds, Action call, bool realTime)
    {
        double now = realTime ? clock.RealNow : clock.Now;
        // The tolerance makes it due slightly early: 1 s requested at 2 s is due at 2.999999, so a
        // tiny rounding error in the summed frame times does not cost an extra frame.
        _pending.Add(new Pending(owner, call, now + seconds - Clock.Tolerance, realTime, clock.Frame));
        owner.PendingWork++;
    }

    public void Cancel(Component owner, Action? call)
    {
        if (owner.PendingWork == 0)
            return;
        foreach (Pending pending in _pending)
            if (pending.Owner == owner && (call is null || pending.Call == call))
                End(pending);
    }

    public void Run()
    {
        if (_pending.Count == 0)
            return;
        bool hasEnded = false;
        int count = _pending.Count;
        for (int i = 0; i < count; i++)
        {
            Pending pending = _pending[i];
            double now = pending.RealTime ? clock.RealNow : clock.Now;
            if (pending.Owner.IsDestroyed)
                End(pending); // requested by the component's final callback
            // Even a delay of zero, requested earlier in this frame, waits for the next one.
            if (!pending.IsOver && pending.Frame < clock.Frame && now >= pending.Due)
            {
                End(pending);
                Make(pending);
            }
            hasEnded |= pending.IsOver;
        }
        if (hasEnded)
            _pending.RemoveAll(static pending => pending.IsOver);
    }

    private static void Make(Pending pending)
    {
        try
        {
            pending.Call();
        }
        catch (Exception exception)
        {
            Log.Error(exception, pending.Owner);
        }
    }

    private static void End(Pending pending)
    {
        // A callback may cancel its own timer, which has ended already; PendingWork must drop only
        // once for each entry.
        if (pending.IsOver)
            return;
        pending.IsOver = true;
        pending.Owner.PendingWork--;
    }
}

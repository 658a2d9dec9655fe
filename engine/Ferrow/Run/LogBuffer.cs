/*
 * Records log lines on the main thread and tells the listeners of each. Write enters a main-thread
 * line at once, while lines from other threads wait in a queue until PassOn, so the list and the
 * listeners need no lock.
 */
using System.Collections.Concurrent;

namespace Ferrow;

/// <summary>One run's log lines and listeners.</summary>
internal sealed class LogBuffer
{
    private const int MostLines = 1000;

    private readonly List<LogLine> _lines = [];
    private readonly List<Delegate> _callsUnderWay = [];
    private readonly ConcurrentQueue<LogLine> _fromWorkers = new();

    public event Action<LogLine>? Written;

    public IReadOnlyList<LogLine> Lines => _lines;

    public void Write(LogLine line, bool isOnMainThread)
    {
        if (isOnMainThread)
            Enter(line);
        else
            _fromWorkers.Enqueue(line);
    }

    /// <summary>Records the lines that other threads have written since the last frame.</summary>
    public void PassOn()
    {
        while (_fromWorkers.TryDequeue(out LogLine line))
            Enter(line);
    }

    private void Enter(LogLine line)
    {
        if (_lines.Count == MostLines)
            _lines.RemoveAt(0);
        _lines.Add(line);
        foreach (Delegate listener in Written?.GetInvocationList() ?? [])
            Tell(listener, line);
    }

    private void Tell(Delegate listener, LogLine line)
    {
        // A listener that logs would otherwise recurse forever.
        if (_callsUnderWay.Contains(listener))
            return;
        _callsUnderWay.Add(listener);
        try
        {
            ((Action<LogLine>)listener)(line);
        }
        catch (Exception exception)
        {
            // The failed listener is still marked as under way here, so the report of its
            // exception can reach only other listeners.
            Enter(new LogLine(LogKind.Exception, exception.ToString(), null));
        }
        _callsUnderWay.Remove(listener);
    }
}

using System.Collections;

namespace TLW;

/// <summary>
/// A coroutine for one thread of execution through a list: it runs an action until it finishes, then follows its output in the
/// same frame. Each parallel output gets its own branch. The list ends when its last branch does.
/// </summary>
internal sealed class ActionListBranch : IEnumerator
{
    // The delay for a loop without any wait, which would otherwise hang the frame.
    private static readonly Wait _loopWait = new(0.05f);
    private static readonly Wait _realLoopWait = new(0.05f, realTime: true);

    private readonly ActionList _list;
    private readonly ActionListRunner _runner;
    private readonly int _generation;
    private readonly IEnumerator _steps;
    private bool _isLast;

    public ActionListBranch(ActionList list, ActionListRunner runner, int index, bool hasRun)
    {
        _list = list;
        _runner = runner;
        _generation = runner.Generation;
        _steps = RunActions(index, hasRun);
    }

    public object? Current => _isLast ? null : _steps.Current;

    private bool IsStopped => _generation != _runner.Generation;

    public bool MoveNext()
    {
        LoopDetector.BeginStep();
        try
        {
            return _isLast ? EndList() : Step() || End();
        }
        finally
        {
            LoopDetector.EndStep();
        }
    }

    public void Reset() => throw new NotSupportedException();

    private IEnumerator RunActions(int index, bool hasRun)
    {
        if (hasRun)
            index = _runner.FollowAgain(index);
        bool leadsToItself = false;
        while (FindAction(ref index) is { } action)
        {
            if (!_runner.IsSkipping && (leadsToItself || LoopDetector.HasRunWithoutWait(action)))
                yield return _list.RunsInRealTime ? _realLoopWait : _loopWait;

            bool isFirstCall = true;
            do
            {
                if (_list.IsHeld)
                    LogHold(action, isFirstCall);
                while (_list.IsHeld)
                    yield return null;

                float wait = isFirstCall ? _runner.Begin(action) : action.Run();
                if (IsStopped)
                    yield break;
                if (!action.isRunning || (isFirstCall && Maths.Same(wait, 0)))
                    break;

                isFirstCall = false;
                _runner.RecordWait();
                if (wait >= 0)
                    yield return new Wait(wait, _list.RunsInRealTime);
                else
                    do yield return null;
                    while (Time.Scale <= 0 && !_list.RunsInRealTime);
            } while (action.isRunning);

            int next = _runner.Follow(action, index);
            if (IsStopped)
                yield break;
            leadsToItself = next == index;
            index = next;
        }
    }

    /// <summary>False when the branch has finished. An exception in an action ends its branch, not the game.</summary>
    private bool Step()
    {
        try
        {
            return _steps.MoveNext();
        }
        catch (Exception exception)
        {
            Log.Error(exception, _list);
            return false;
        }
    }

    /// <summary>True if the list must wait one more frame before it ends.</summary>
    private bool End()
    {
        if (IsStopped || !_runner.EndBranch())
            return false;
        // A list that has halted for a pause ends at once, or a resume in the next frame would find it running.
        _isLast = _runner.HasWaited && !_runner.IsSkipping && !_runner.IsPausing;
        return _isLast || EndList();
    }

    private bool EndList()
    {
        if (!IsStopped)
            _list.Kill();
        return false;
    }

    /// <summary>The next enabled action from the index on. An empty entry ends the branch, like the end of the list.</summary>
    private Action? FindAction(ref int index)
    {
        List<Action> actions = _list.actions;
        while (index >= 0 && index < actions.Count && actions[index] is { isEnabled: false })
            index++;
        return index >= 0 && index < actions.Count ? actions[index] : null;
    }

    private void LogHold(Action action, bool isFirstCall) =>
        TLWDebug.Log(
            isFirstCall
                ? "Cannot run Action while changing scene, will resume once loading is complete."
                : $"Cannot continue ActionList {_list} while changing scene - will resume once loading is complete.",
            _list,
            action
        );
}

using System.Collections;

namespace TLW;

/// <summary>Executes the actions of a started list.</summary>
public partial class ActionList
{
    // The delay for a loop without any wait, which would otherwise hang the frame.
    private static readonly Wait _loopWait = new(0.05f);
    private static readonly Wait _realLoopWait = new(0.05f, realTime: true);

    private int _run; // incremented on reset, which ends the branches of the earlier run
    private int _branches; // running branches, including waiting ones
    private bool _hasWaited;

    /// <summary>Whether a run that survives scene changes is suspended by one.</summary>
    private protected virtual bool IsHeld => false;

    /// <summary>Whether this run continues in real time while a pause menu has stopped the game.</summary>
    private protected virtual bool RunsInRealTime => false;

    /// <param name="hasRun">True if the action at the index has already finished, so the branch starts at its output.</param>
    private void StartBranch(int index, bool hasRun = false) => StartRoutine(new Branch(this, index, hasRun));

    private void StartBranches(int[] indices, bool haveRun)
    {
        int run = _run;
        _branches++; // otherwise a branch that ends at once would end the list before the next one starts
        foreach (int index in indices)
            if (run == _run && index >= 0 && index < actions.Count)
                StartBranch(index, haveRun);
        if (run == _run && EndBranch())
            Kill();
    }

    /// <summary>True when it was the last branch; a list that is pausing then leaves its place with its record.</summary>
    private bool EndBranch()
    {
        if (--_branches > 0)
            return false;
        if (_resumeIndices.Count > 0)
            Registry?.AssignResumeIndices(this, [.. _resumeIndices]);
        return true;
    }

    /// <summary>
    /// One thread of execution through the list: it runs an action until it finishes, then follows its output in the same frame.
    /// Each parallel output gets its own branch. The list ends when its last branch does.
    /// </summary>
    private sealed class Branch : IEnumerator
    {
        private readonly ActionList _list;
        private readonly int _run;
        private readonly IEnumerator _work;
        private bool _isLast;

        public Branch(ActionList list, int index, bool hasRun)
        {
            _list = list;
            _run = list._run;
            _work = Work(index, hasRun);
            list._branches++;
        }

        public object? Current => _isLast ? null : _work.Current;

        private bool IsOver => _run != _list._run;

        public bool MoveNext()
        {
            UnbrokenRun.Begin();
            try
            {
                return _isLast ? EndList() : GoOn() || End();
            }
            finally
            {
                UnbrokenRun.End();
            }
        }

        public void Reset() => throw new NotSupportedException();

        private IEnumerator Work(int index, bool hasRun)
        {
            if (hasRun)
                index = _list.FollowAgain(index);
            bool leadsToItself = false;
            while (_list.FindAction(ref index) is { } action)
            {
                if (!_list.IsSkipping && (leadsToItself || UnbrokenRun.Includes(action)))
                    yield return _list.RunsInRealTime ? _realLoopWait : _loopWait;

                bool isFirstCall = true;
                do
                {
                    if (_list.IsHeld)
                        _list.LogHold(action, isFirstCall);
                    while (_list.IsHeld)
                        yield return null;

                    float wait = isFirstCall ? _list.Begin(action) : action.Run();
                    if (IsOver)
                        yield break;
                    if (!action.isRunning || (isFirstCall && Maths.Same(wait, 0)))
                        break;

                    isFirstCall = false;
                    _list._hasWaited = true;
                    if (wait >= 0)
                        yield return new Wait(wait, _list.RunsInRealTime);
                    else
                        do yield return null;
                        while (Time.Scale <= 0 && !_list.RunsInRealTime);
                } while (action.isRunning);

                int next = _list.Follow(action, index);
                if (IsOver)
                    yield break;
                leadsToItself = next == index;
                index = next;
            }
        }

        /// <summary>False when the branch has finished. An exception in an action ends its branch, not the game.</summary>
        private bool GoOn()
        {
            try
            {
                return _work.MoveNext();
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
            if (IsOver || !_list.EndBranch())
                return false;
            _isLast = _list._hasWaited && !_list.IsSkipping;
            return _isLast || EndList();
        }

        private bool EndList()
        {
            if (!IsOver)
                _list.Kill();
            return false;
        }
    }
}

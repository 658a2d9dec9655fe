namespace TLW;

/// <summary>
/// The registered components of one type. The list may change during iteration: added members wait for the next iteration and
/// removed ones are skipped. Destroyed members are removed automatically.
/// </summary>
public sealed class MemberList<T> : IMemberList
    where T : Component
{
    private readonly List<T?> _slots = [];
    private int _activeEnumerators;
    private bool _hasGaps;

    public int Count { get; private set; }

    public bool Contains(T member) => _slots.Contains(member);

    /// <summary>False if the member is already in the list.</summary>
    public bool Add(T member)
    {
        if (_slots.Contains(member))
            return false;
        _slots.Add(member);
        Count++;
        return true;
    }

    /// <summary>False if the member is not in the list.</summary>
    public bool Remove(T member)
    {
        int index = _slots.IndexOf(member);
        if (index < 0)
            return false;
        _slots[index] = null;
        _hasGaps = true;
        Count--;
        CloseGaps();
        return true;
    }

    bool IMemberList.Add(Component member) => Add((T)member);

    bool IMemberList.Remove(Component member) => Remove((T)member);

    /// <summary>Calls the action for every member. An exception is logged and does not stop the others.</summary>
    public void Each(Action<T> action) => Each(action, static (member, action) => action(member));

    /// <summary>Calls the action for every member with an extra argument, which avoids allocating a closure.</summary>
    public void Each<TState>(TState state, Action<T, TState> action)
    {
        foreach (T member in this)
        {
            try
            {
                action(member, state);
            }
            catch (Exception exception)
            {
                Log.Error(exception, member);
            }
        }
    }

    public Enumerator GetEnumerator() => new(this);

    /// <summary>Indices stay stable during iteration; the gaps are closed when the last iteration has ended.</summary>
    private void CloseGaps()
    {
        if (_activeEnumerators > 0 || !_hasGaps)
            return;
        _slots.RemoveAll(static member => !member.Alive());
        Count = _slots.Count;
        _hasGaps = false;
    }

    public ref struct Enumerator
    {
        private readonly MemberList<T> _list;
        private readonly int _end;
        private int _next;

        internal Enumerator(MemberList<T> list)
        {
            _list = list;
            _end = list._slots.Count;
            list._activeEnumerators++;
        }

        public T Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (_next < _end)
            {
                T? member = _list._slots[_next++];
                if (member.Alive())
                {
                    Current = member;
                    return true;
                }
                _list._hasGaps = true;
            }
            return false;
        }

        public readonly void Dispose()
        {
            _list._activeEnumerators--;
            _list.CloseGaps();
        }
    }
}

namespace Ink;

/// <summary>An array with an undo log, so that look-ahead costs only as much as it changes.</summary>
internal sealed class ReversibleArray<T>(int length)
{
    private readonly T[] _items = new T[length];
    private readonly List<(int Index, T Before)> _changes = [];

    public int Length => _items.Length;

    public int ChangeCount => _changes.Count;

    /// <summary>The items that were changed, as they are now.</summary>
    public (int Index, T Item)[] Changed => [.. _changes.Select(change => (change.Index, _items[change.Index]))];

    public T this[int index]
    {
        get => _items[index];
        set
        {
            _changes.Add((index, _items[index]));
            _items[index] = value;
        }
    }

    /// <summary>Undoes all changes after the given number.</summary>
    public void Undo(int changesToKeep)
    {
        for (int change = _changes.Count - 1; change >= changesToKeep; change--)
            _items[_changes[change].Index] = _changes[change].Before;
        _changes.RemoveRange(changesToKeep, _changes.Count - changesToKeep);
    }

    /// <summary>Commits all changes.</summary>
    public void Keep() => _changes.Clear();

    /// <summary>Replaces an item with an equivalent one, without logging the change.</summary>
    public void Refresh(int index, T sameValue) => _items[index] = sameValue;
}

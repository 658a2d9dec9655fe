namespace Ink;

/// <summary>An array that can take its latest changes back. Looking ahead in a story costs only what it changes.</summary>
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

    /// <summary>Takes back all changes but the first ones.</summary>
    public void TakeBack(int changesToKeep)
    {
        for (int change = _changes.Count - 1; change >= changesToKeep; change--)
            _items[_changes[change].Index] = _changes[change].Before;
        _changes.RemoveRange(changesToKeep, _changes.Count - changesToKeep);
    }

    /// <summary>Makes all changes final.</summary>
    public void Keep() => _changes.Clear();

    /// <summary>Replaces an item by one that means the same, which needs no taking back.</summary>
    public void Refresh(int index, T sameValue) => _items[index] = sameValue;
}

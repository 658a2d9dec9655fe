namespace Ferrow;

/// <summary>
/// The enabled components of one type, in creation order. <see cref="Items"/> is a snapshot: changes during an iteration show in
/// the next one, and nothing is allocated while the set is unchanged.
/// </summary>
internal sealed class ComponentSet<T>
    where T : Component
{
    private readonly HashSet<T> _members = [];
    private T[]? _items = [];

    public T[] Items => _items ??= [.. _members.OrderBy(static member => member.Sequence)];

    public void Join(T component)
    {
        if (_members.Add(component))
            _items = null;
    }

    public void Leave(T component)
    {
        if (_members.Remove(component))
            _items = null;
    }
}

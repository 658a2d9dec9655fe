namespace Ferrow;

/// <summary>
/// The components of one kind that are on, in order of creation. <see cref="Items"/> is a snapshot: what joins or leaves
/// while somebody walks it shows in the next one, and nothing is allocated while nobody does.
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

/*
 * Keeps one item collection for each crafting element, identified by menu and element name
 * together. Callers look a collection up by those names, creating it on first use if they wish, or
 * go the other way and find the collection that holds a stack.
 */
namespace TLW;

/// <summary>The ingredients that lie in the crafting elements, by menu and element name.</summary>
internal sealed class CraftingAreas
{
    private readonly List<IngredientCollection> _areas = [];

    /// <summary>
    /// The array is a new snapshot, but its collections are the live ones, so changes to them show
    /// in the crafting elements.
    /// </summary>
    public InvCollection[] Collections => [.. _areas.Select(static area => area.InvCollection)];

    /// <summary>
    /// Never creates an area; null means that GetOrAdd has not made one for these names since the
    /// last Clear.
    /// </summary>
    public InvCollection? Find(string menuName, string elementName)
    {
        foreach (IngredientCollection area in _areas)
        {
            if (area.Matches(menuName, elementName))
                return area.InvCollection;
        }
        return null;
    }

    /// <summary>
    /// Looking first keeps each pair of names to one area, so repeated calls return the same
    /// collection.
    /// </summary>
    public InvCollection GetOrAdd(string menuName, string elementName)
    {
        if (Find(menuName, elementName) is { } known)
            return known;
        _areas.Add(new IngredientCollection(menuName, elementName));
        return _areas[^1].InvCollection;
    }

    public InvCollection? FindHolder(InvInstance stack)
    {
        foreach (IngredientCollection area in _areas)
        {
            if (area.InvCollection.invInstances.Contains(stack))
                return area.InvCollection;
        }
        return null;
    }

    public bool Contains(InvCollection collection) => _areas.Exists(area => area.InvCollection == collection);

    /// <summary>
    /// Forgets the areas without emptying their collections; the next GetOrAdd starts with a new
    /// one.
    /// </summary>
    public void Clear() => _areas.Clear();
}

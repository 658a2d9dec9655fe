using System.Collections;

namespace Ink;

/// <summary>
/// An ink list value: a set of declared list items. It is the story's own instance, so the host's changes affect the story.
/// </summary>
public sealed class InkList : ICollection<InkListItem>
{
    internal InkList(ListDefinitions definitions, int[] items, int[]? origins = null)
    {
        Definitions = definitions;
        Items = items;
        Origins = origins ?? [];
        RememberOrigins();
    }

    /// <summary>All items its lists declare, in the order of declaration; an empty list still knows them.</summary>
    public IReadOnlyList<InkListItem> AllItems => Definitions.AllItemsOf(Origins);

    public int Count => Items.Length;

    bool ICollection<InkListItem>.IsReadOnly => false;

    internal ListDefinitions Definitions { get; }

    /// <summary>The items in insertion order. The array is never modified: a change replaces it.</summary>
    internal int[] Items { get; private set; }

    /// <summary>The lists its items come from, or came from before it was emptied, in the order of declaration.</summary>
    internal int[] Origins { get; private set; }

    public void Add(InkListItem item)
    {
        if (!Definitions.TryFindItem(item.ToString(), out int number))
            throw new ArgumentException($"The story has no list item \"{item}\"", nameof(item));
        if (!Items.Contains(number))
            Replace([.. Items, number]);
    }

    public bool Remove(InkListItem item)
    {
        if (!Contains(item))
            return false;
        Replace([.. Items.Where(number => Definitions.ItemAt(number) != item)]);
        return true;
    }

    public void Clear() => Replace([]);

    public bool Contains(InkListItem item) => Items.Any(number => Definitions.ItemAt(number) == item);

    public void CopyTo(InkListItem[] array, int arrayIndex)
    {
        foreach (InkListItem item in this)
            array[arrayIndex++] = item;
    }

    /// <summary>Enumerates the items by value, then by list name.</summary>
    public IEnumerator<InkListItem> GetEnumerator()
    {
        foreach (int item in Items.Order())
            yield return Definitions.ItemAt(item);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => string.Join(", ", this.Select(item => item.Name));

    internal InkList Copy() => new(Definitions, Items, Origins);

    internal void Replace(int[] items)
    {
        Items = items;
        RememberOrigins();
    }

    private void RememberOrigins()
    {
        if (Items.Length > 0)
            Origins = Definitions.ListsOf(Items);
    }
}

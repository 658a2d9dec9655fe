namespace Ink;

/// <summary>
/// All lists a story declares. An item is known by its number; the numbers run by value, then by the list's name,
/// so that sorted numbers are the order in which a list prints.
/// </summary>
internal sealed class ListDefinitions
{
    private readonly string[] _lists;
    private readonly InkListItem[] _items;
    private readonly int[] _values;
    private readonly int[] _listOf;
    private readonly int[][] _declared;
    private readonly InkListItem[][] _declaredItems;
    private readonly Dictionary<string, int> _itemByName = [];
    private readonly Dictionary<string, int> _listByName = [];

    public ListDefinitions(IReadOnlyList<(string Name, IReadOnlyList<(string Name, int Value)> Items)> lists)
    {
        _lists = [.. lists.Select(list => list.Name)];
        var sorted = lists
            .SelectMany((list, number) => list.Items.Select(item => (item.Name, item.Value, List: number)))
            .OrderBy(item => item.Value).ThenBy(item => _lists[item.List], StringComparer.Ordinal)
            .ToArray();
        _items = [.. sorted.Select(item => new InkListItem(_lists[item.List], item.Name))];
        _values = [.. sorted.Select(item => item.Value)];
        _listOf = [.. sorted.Select(item => item.List)];

        for (int item = 0; item < _items.Length; item++) _itemByName.TryAdd(_items[item].ToString(), item);
        for (int list = 0; list < _lists.Length; list++) _listByName.TryAdd(_lists[list], list);
        _declared = [.. lists.Select(list => list.Items.Select(item => _itemByName[$"{list.Name}.{item.Name}"]).ToArray())];
        _declaredItems = [.. _declared.Select(items => items.Select(item => _items[item]).ToArray())];

        // An item may be written without its list; of two with the same name the one declared first is meant.
        foreach (int item in _declared.SelectMany(items => items)) _itemByName.TryAdd(_items[item].Name, item);
    }

    /// <summary>Finds an item by <c>tool.saw</c> or <c>saw</c>.</summary>
    public bool TryFindItem(string name, out int item) => _itemByName.TryGetValue(name, out item);

    public bool TryFindList(string name, out int list) => _listByName.TryGetValue(name, out list);

    public InkListItem ItemAt(int item) => _items[item];

    public int ValueOf(int item) => _values[item];

    public int ListOf(int item) => _listOf[item];

    public string NameOf(int list) => _lists[list];

    /// <summary>The items of a list in the order of declaration.</summary>
    public int[] ItemsOf(int list) => _declared[list];

    public IReadOnlyList<InkListItem> AllItemsOf(ReadOnlySpan<int> lists)
    {
        if (lists.Length == 1) return _declaredItems[lists[0]];
        List<InkListItem> all = [];
        foreach (int list in lists) all.AddRange(_declaredItems[list]);
        return all;
    }

    /// <summary>Makes a list value from written names; the lists it belongs to matter when it has no items.</summary>
    public InkList Make(IEnumerable<string> items, IEnumerable<string> lists) => new(
        this,
        [.. items.Select(item => TryFindItem(item, out int number) ? number : throw new ArgumentException($"There is no list item \"{item}\""))],
        [.. lists.Select(list => TryFindList(list, out int number) ? number : throw new ArgumentException($"There is no list \"{list}\""))]);

    /// <summary>Finds the item of a list that has a value.</summary>
    public bool TryFindItem(int list, int value, out int found)
    {
        foreach (int item in _declared[list])
        {
            if (_values[item] != value) continue;
            found = item;
            return true;
        }
        found = -1;
        return false;
    }
}

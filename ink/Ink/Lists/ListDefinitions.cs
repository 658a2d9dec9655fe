namespace Ink;

/// <summary>
/// All lists that a story declares. Lists and items are identified by index. Items are indexed by value, then by list name, so
/// sorted indices give the order in which a list prints.
/// </summary>
internal sealed class ListDefinitions
{
    private readonly string[] _lists;
    private readonly ListItem[] _items;
    private readonly int[] _listOf;
    private readonly int[][] _itemsOf;
    private readonly int[][] _alone;
    private readonly InkListItem[][] _declared;
    private readonly Dictionary<string, int> _listByName = [];
    private readonly Dictionary<string, int> _itemByName = [];

    public ListDefinitions(IReadOnlyList<string> lists, IReadOnlyList<ListItem> items)
    {
        _lists = [.. lists];
        _items = [.. items.OrderBy(item => item.Value).ThenBy(item => item.List, StringComparer.Ordinal)];
        for (int list = 0; list < _lists.Length; list++)
            _listByName.TryAdd(_lists[list], list);
        for (int item = 0; item < _items.Length; item++)
            _itemByName.TryAdd(_items[item].Item.ToString(), item);

        // An item may be written without its list; of two with the same name the one declared first is meant.
        foreach (ListItem item in items)
            _itemByName.TryAdd(item.Name, _itemByName[item.Item.ToString()]);

        _listOf = [.. _items.Select(item => _listByName[item.List])];
        _itemsOf =
        [
            .. _lists.Select(list =>
                items.Where(item => item.List == list).Select(item => _itemByName[item.Item.ToString()]).ToArray()
            ),
        ];
        _alone = [.. _lists.Select(list => new[] { _listByName[list] })];
        _declared = [.. _itemsOf.Select(list => list.Select(ItemAt).ToArray())];
    }

    public bool TryFindList(string name, out int list) => _listByName.TryGetValue(name, out list);

    /// <summary>Finds an item by <c>tool.saw</c> or <c>saw</c>.</summary>
    public bool TryFindItem(string name, out int item) => _itemByName.TryGetValue(name, out item);

    /// <summary>Finds the item of a list that has a value.</summary>
    public bool TryFindItem(int list, int value, out int item)
    {
        foreach (int candidate in _itemsOf[list])
        {
            if (_items[candidate].Value != value)
                continue;
            item = candidate;
            return true;
        }
        item = -1;
        return false;
    }

    /// <summary>The lists that items belong to, in the order of declaration. For items of one list it is always the same array.</summary>
    public int[] ListsOf(int[] items)
    {
        int first = _listOf[items[0]];
        foreach (int item in items)
        {
            if (_listOf[item] != first)
                return [.. items.Select(ListOf).Distinct().Order()];
        }
        return _alone[first];
    }

    /// <summary>Creates a list value from item names; the origin lists matter when it is empty.</summary>
    public InkList Make(IEnumerable<string> items, IEnumerable<string> lists) =>
        new(this, [.. items.Select(NumberOfItem).Distinct()], [.. lists.Select(NumberOfList)]);

    public string NameOf(int list) => _lists[list];

    public InkListItem ItemAt(int item) => _items[item].Item;

    public int ListOf(int item) => _listOf[item];

    public int ValueOf(int item) => _items[item].Value;

    /// <summary>The items of a list in the order of declaration.</summary>
    public int[] ItemsOf(int list) => _itemsOf[list];

    /// <summary>The items of some lists, list by list in the order of declaration.</summary>
    public IReadOnlyList<InkListItem> AllItemsOf(int[] lists) =>
        lists.Length == 1 ? _declared[lists[0]] : [.. lists.SelectMany(list => _declared[list])];

    private int NumberOfItem(string name) =>
        TryFindItem(name, out int item) ? item : throw new ArgumentException($"There is no list item \"{name}\"");

    private int NumberOfList(string name) =>
        TryFindList(name, out int list) ? list : throw new ArgumentException($"There is no list \"{name}\"");
}

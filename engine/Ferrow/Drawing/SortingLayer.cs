namespace Ferrow;

/// <summary>A sorting layer's name and its cached index in the project's list.</summary>
internal struct SortingLayer
{
    private const string DefaultName = "Default";

    private string? _name;
    private int? _index;

    /// <summary>The index of the default layer.</summary>
    public static int DefaultIndex => Math.Max(Find(DefaultName), 0);

    public readonly string Name => _name ?? DefaultName;

    /// <summary>Layers with a lower index are drawn first; an unknown name counts as the default layer.</summary>
    public int Index => _index ??= Find(Name) is var index and >= 0 ? index : DefaultIndex;

    /// <summary>Changes the layer, and warns about a name that the project does not list.</summary>
    public void Set(string name, Component owner)
    {
        if (_name == name)
            return;
        _name = name;
        _index = null;
        if (string.IsNullOrEmpty(name) || name == DefaultName || Find(name) >= 0)
            return;
        Log.Warning($"{owner.Name}: the project has no sorting layer \"{name}\"{Spelling.Suggest(name, Layers.Sorting)}", owner);
    }

    private static int Find(string name)
    {
        IReadOnlyList<string> names = Layers.Sorting;
        for (int i = 0; i < names.Count; i++)
            if (names[i] == name)
                return i;
        return -1;
    }
}

namespace Ink;

/// <summary>Interns a story's names as indices, so that the running story compares integers.</summary>
internal sealed class NameTable
{
    private readonly List<string> _names = [];
    private readonly Dictionary<string, int> _numbers = [];
    private readonly Dictionary<string, int>.AlternateLookup<ReadOnlySpan<char>> _numbersBySpan;

    public NameTable() => _numbersBySpan = _numbers.GetAlternateLookup<ReadOnlySpan<char>>();

    public string this[int number] => _names[number];

    /// <summary>The interned string for this name.</summary>
    public string Intern(ReadOnlySpan<char> name) => _names[Add(name)];

    public int Add(ReadOnlySpan<char> name)
    {
        if (_numbersBySpan.TryGetValue(name, out int number))
            return number;
        string text = name.ToString();
        _names.Add(text);
        _numbers.Add(text, _names.Count - 1);
        return _names.Count - 1;
    }

    public bool TryFind(ReadOnlySpan<char> name, out int number) => _numbersBySpan.TryGetValue(name, out number);
}

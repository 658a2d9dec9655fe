namespace Ink;

/// <summary>An item as a list declares it.</summary>
internal sealed record ListItem(string List, string Name, int Value)
{
    /// <summary>The item as the host sees it.</summary>
    public InkListItem Item { get; } = new(List, Name);
}

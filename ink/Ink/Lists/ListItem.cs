namespace Ink;

/// <summary>An item as a list declares it.</summary>
internal sealed record ListItem(string List, string Name, int Value)
{
    /// <summary>What the host gets to see of it.</summary>
    public InkListItem Item { get; } = new(List, Name);
}

namespace Ferrow;

public sealed class SortingGroup : Component
{
    public string SortingLayer { get => throw null!; set => throw null!; }
    public int Order { get => throw null!; set => throw null!; }
}

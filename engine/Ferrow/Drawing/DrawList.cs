namespace Ferrow;

public sealed class DrawList
{
    public ReadOnlySpan<DrawItem> Items { get => throw null!; }
}

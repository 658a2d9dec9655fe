namespace Ferrow;

public abstract class Renderer : Component
{
    public string SortingLayer { get => throw null!; set => throw null!; }
    public int Order { get => throw null!; set => throw null!; }
    public Bounds Bounds { get => throw null!; }
    public bool WasSeen { get => throw null!; }
}

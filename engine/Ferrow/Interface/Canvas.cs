namespace Ferrow;

public class Canvas : Component
{
    public CanvasMode Mode { get => throw null!; set => throw null!; }
    public Camera? Camera { get => throw null!; set => throw null!; }
    public int Order { get => throw null!; set => throw null!; }
    public float PlaneDistance { get => throw null!; set => throw null!; }
    public float ScaleFactor { get => throw null!; }
}

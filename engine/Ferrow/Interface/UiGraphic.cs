namespace Ferrow;

public abstract class UiGraphic : UiComponent
{
    public Color Color { get => throw null!; set => throw null!; }
    public bool IsTarget { get => throw null!; set => throw null!; }
}

namespace Ferrow;

public class UiImage : UiGraphic
{
    public Sprite? Sprite { get => throw null!; set => throw null!; }
    public Sprite? Override { get => throw null!; set => throw null!; }
    public Texture? Texture { get => throw null!; set => throw null!; }
}

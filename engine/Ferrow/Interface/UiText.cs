using System.Numerics;

namespace Ferrow;

public class UiText : UiGraphic
{
    public string Text { get => throw null!; set => throw null!; }
    public TextStyle Style { get => throw null!; set => throw null!; }
    public int VisibleCharacters { get => throw null!; set => throw null!; }
    public Vector2 Preferred { get => throw null!; }
    public Vector2 Rendered { get => throw null!; }
}

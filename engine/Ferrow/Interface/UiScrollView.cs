using System.Numerics;

namespace Ferrow;

public class UiScrollView : UiComponent
{
    public RectTransform? Content { get => throw null!; set => throw null!; }
    public UiScrollbar? Vertical { get => throw null!; set => throw null!; }
    public Vector2 Position { get => throw null!; set => throw null!; }
}

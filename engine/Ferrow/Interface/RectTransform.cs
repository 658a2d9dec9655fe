using System.Numerics;

namespace Ferrow;

public class RectTransform : Transform
{
    public Vector2 AnchorMin { get => throw null!; set => throw null!; }
    public Vector2 AnchorMax { get => throw null!; set => throw null!; }
    public Vector2 Low { get => throw null!; set => throw null!; }
    public Vector2 High { get => throw null!; set => throw null!; }
    public Vector2 Pivot { get => throw null!; set => throw null!; }
    public Vector2 Size { get => throw null!; set => throw null!; }
    public Vector2 Offset { get => throw null!; set => throw null!; }
    public Vector2 ScreenPoint { get => throw null!; set => throw null!; }
    public bool Contains(Vector2 screenPoint) => throw null!;
}

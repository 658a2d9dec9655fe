using System.Numerics;

namespace Ferrow;

public class CanvasScaler : Component
{
    public Vector2 Reference { get => throw null!; set => throw null!; }
    public ScaleMatch Match { get => throw null!; set => throw null!; }
    public float Weight { get => throw null!; set => throw null!; }
}

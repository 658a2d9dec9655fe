using System.Numerics;

namespace Ferrow;

public class UiLayout : Component
{
    public LayoutKind Kind { get => throw null!; set => throw null!; }
    public float Spacing { get => throw null!; set => throw null!; }
    public Vector4 Padding { get => throw null!; set => throw null!; }
}

using System.Numerics;

namespace Ferrow;

public readonly struct InputContext
{
    public InputControl Control { get => throw null!; }
    public float Value { get => throw null!; }
    public Vector2 Value2 { get => throw null!; }
}

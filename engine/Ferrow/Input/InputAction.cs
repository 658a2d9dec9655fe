using System.Numerics;

namespace Ferrow;

public sealed class InputAction
{
    public string Name { get => throw null!; }
    public InputMap Map { get => throw null!; }
    public bool IsHeld { get => throw null!; }
    public bool WasPerformed { get => throw null!; }
    public bool WasReleased { get => throw null!; }
    public float Value { get => throw null!; }
    public Vector2 Value2 { get => throw null!; }
    public event Action<InputContext>? Started;
    public event Action<InputContext>? Performed;
    public event Action<InputContext>? Canceled;
}

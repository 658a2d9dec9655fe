using System.Numerics;

namespace Ferrow;

public sealed class PointerEvent
{
    public int Button;
    public Vector2 Position;
    public Vector2 Delta;
    public Vector2 Scroll;
    public bool WasPressed;
    public bool WasReleased;
}

using System.Numerics;

namespace Ferrow;

/// <summary>The state of the pointer and one of its buttons in this frame. The instance is reused in the next frame.</summary>
public sealed class PointerEvent
{
    /// <summary>0 left, 1 right, 2 middle.</summary>
    public int Button;

    /// <summary>Pixels from the window's bottom left.</summary>
    public Vector2 Position;
    public Vector2 Delta;

    /// <summary>A notch of the wheel is 120.</summary>
    public Vector2 Scroll;
    public bool WasPressed;
    public bool WasReleased;
}

using System.Numerics;

namespace Ferrow;

/// <summary>The state of the pointer and one of its buttons in this frame. The instance is reused in the next frame.</summary>
public sealed class PointerEvent
{
    /// <summary>0 left, 1 right, 2 middle.</summary>
    public int Button;

    /// <summary>Pixels from the window's bottom left.</summary>
    public Vector2 Position;

    /// <summary>Pixels moved since the last frame.</summary>
    public Vector2 Delta;

    /// <summary>A notch of the wheel is 120.</summary>
    public Vector2 Scroll;

    /// <summary>The button went down in this frame.</summary>
    public bool WasPressed;

    /// <summary>The button came up in this frame.</summary>
    public bool WasReleased;
}

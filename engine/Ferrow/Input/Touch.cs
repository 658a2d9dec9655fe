using System.Numerics;

namespace Ferrow;

/// <summary>A finger on the touchscreen, in pixels from the window's bottom left.</summary>
public record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase);

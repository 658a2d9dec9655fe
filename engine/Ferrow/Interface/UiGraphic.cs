using System.Numerics;

namespace Ferrow;

/// <summary>Base of the interface components that are drawn and that the pointer can hit.</summary>
public abstract class UiGraphic : UiComponent
{
    /// <summary>Its colour; for an image, a tint.</summary>
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>Whether the pointer hits it (a raycast target) or passes through.</summary>
    public bool IsTarget { get; set; } = true;

    /// <summary>A control's state tint, multiplied with its own colour.</summary>
    internal Color Tint { get; set; } = new(1, 1, 1);

    /// <summary>The size of its content, given the available width.</summary>
    internal abstract Vector2 ContentSize(float width);

    /// <summary>Adds its triangles; <paramref name="toWindow"/> transforms local x and y to window pixels.</summary>
    internal abstract void Paint(DrawList list, Matrix3x2 toWindow, float alpha, Rect? clip);
}

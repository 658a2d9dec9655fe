using System.Numerics;

namespace Ferrow;

/// <summary>Something of an interface that shows, and that the pointer can meet.</summary>
public abstract class UiGraphic : UiComponent
{
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>Whether the pointer meets it, or what lies behind.</summary>
    public bool IsTarget { get; set; } = true;

    /// <summary>What a control colours it with, on top of its own colour.</summary>
    internal Color Tint { get; set; } = new(1, 1, 1);

    /// <summary>The size of what it shows, if that may be as wide as given.</summary>
    internal abstract Vector2 ContentSize(float width);

    /// <summary>Adds its triangles; <paramref name="toWindow"/> leads from its own x and y to the window's pixels.</summary>
    internal abstract void Paint(DrawList list, Matrix3x2 toWindow, float alpha, Rect? clip);
}

using System.Numerics;

namespace Ferrow;

/// <summary>A rectangle of a texture or atlas, with a pivot and a size in world units.</summary>
public sealed class Sprite(Texture texture, Rect area) : FerrowObject
{
    /// <summary>The texture that it is cut from.</summary>
    public Texture Texture { get; } = texture;

    /// <summary>The part in pixels, from the texture's bottom left.</summary>
    public Rect Area { get; } = area;

    /// <summary>The point placed at the object's position, in fractions of the area.</summary>
    public Vector2 Pivot { get; internal init; } = new(0.5f, 0.5f);

    /// <summary>How many of its pixels make one world unit.</summary>
    public float PixelsPerUnit { get; internal init; } = 100;

    /// <summary>The nine-slice border in pixels: left, top, right, bottom. Interface images do not stretch it.</summary>
    public Vector4 Border { get; init; }
}

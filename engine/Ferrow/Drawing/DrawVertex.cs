using System.Numerics;

namespace Ferrow;

/// <summary>A corner of a triangle as the display takes it.</summary>
/// <param name="Position">Pixels from the window's bottom left.</param>
/// <param name="Coordinate">Place on the texture, in fractions from its bottom left.</param>
/// <param name="Color">RGBA bytes, the colours already multiplied by the opacity: an opacity of 0 adds light.</param>
internal readonly record struct DrawVertex(Vector2 Position, Vector2 Coordinate, uint Color)
{
    /// <summary>Writes the four corners of an area, from the bottom left clockwise.</summary>
    /// <param name="toWindow">Leads from the area's own units to the window's pixels.</param>
    /// <param name="part">What the area shows of a texture, in fractions.</param>
    public static void WriteQuad(Span<DrawVertex> into, Rect area, in Matrix3x2 toWindow, Rect part, uint color)
    {
        float right = area.X + area.Width,
            top = area.Y + area.Height,
            partRight = part.X + part.Width,
            partTop = part.Y + part.Height;
        into[0] = new DrawVertex(Vector2.Transform(new Vector2(area.X, area.Y), toWindow), new Vector2(part.X, part.Y), color);
        into[1] = new DrawVertex(Vector2.Transform(new Vector2(area.X, top), toWindow), new Vector2(part.X, partTop), color);
        into[2] = new DrawVertex(Vector2.Transform(new Vector2(right, top), toWindow), new Vector2(partRight, partTop), color);
        into[3] = new DrawVertex(Vector2.Transform(new Vector2(right, area.Y), toWindow), new Vector2(partRight, part.Y), color);
    }
}

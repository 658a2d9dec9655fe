using System.Numerics;

namespace Ferrow;

/// <summary>A vertex in the format that the display takes.</summary>
/// <param name="Position">Pixels from the window's bottom left.</param>
/// <param name="Coordinate">The texture coordinate (UV), from the texture's bottom left.</param>
/// <param name="Color">RGBA bytes with premultiplied alpha: an alpha of 0 blends additively.</param>
internal readonly record struct DrawVertex(Vector2 Position, Vector2 Coordinate, uint Color)
{
    /// <summary>Writes the four corners of an area, from the bottom left clockwise.</summary>
    /// <param name="toWindow">The transform from the area's units to window pixels.</param>
    /// <param name="part">The part of the texture to show, in texture coordinates.</param>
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

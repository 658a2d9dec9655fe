using System.Numerics;

namespace Ferrow.Window;

/// <summary>An axis-aligned quad of one colour, as an unrotated sprite is drawn. It can be cut into smaller ones.</summary>
internal readonly struct UprightQuad
{
    private readonly DrawVertex _origin;
    private readonly Vector2 _coordinatesPerPixel; // negative where the sprite is mirrored

    private UprightQuad(in DrawVertex first, in DrawVertex opposite)
    {
        _origin = first;
        _coordinatesPerPixel = (opposite.Coordinate - first.Coordinate) / (opposite.Position - first.Position);
    }

    public uint Color => _origin.Color;

    /// <summary>The item as such a quad, with corners in the order of <see cref="DrawVertex.WriteQuad"/>; null if it is none.</summary>
    public static UprightQuad? From(DrawList list, in DrawItem item)
    {
        if (
            list.Indices.Slice(item.FirstIndex, item.IndexCount) is not [var a, var b, var c, var a2, var c2, var d]
            || (a2, c2) != (a, c)
        )
            return null;
        DrawVertex first = list.Vertices[a];
        DrawVertex opposite = list.Vertices[c] with { Color = first.Color };
        bool isUpright =
            list.Vertices[b] == Corner(first, opposite)
            && list.Vertices[c] == opposite
            && list.Vertices[d] == Corner(opposite, first);
        return isUpright ? new UprightQuad(first, opposite) : null;
    }

    /// <summary>The coverage of all texels that sampling may touch for an area of the window.</summary>
    public Coverage CoverageOf(Rect area, Texture texture, AlphaMap map)
    {
        var size = new Vector2(texture.Width, texture.Height);
        Vector2 from = CoordinateAt(new Vector2(area.X, area.Y)) * size;
        Vector2 to = CoordinateAt(new Vector2(area.X + area.Width, area.Y + area.Height)) * size;

        // Filtering reads the neighbouring texels, and those of a mipmap stand for many.
        Vector2 texelsPerPixel = Vector2.Abs(_coordinatesPerPixel) * size;
        var margin = new Vector2(1 + 3 * MathF.Max(texelsPerPixel.X, texelsPerPixel.Y));
        Vector2 low = Vector2.Min(from, to) - margin;
        Vector2 high = Vector2.Max(from, to) + margin;
        return map.Of(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>Writes the four corners of the part that lies in an area of the window.</summary>
    public void WritePart(Span<DrawVertex> into, Rect area)
    {
        Vector2 low = CoordinateAt(new Vector2(area.X, area.Y));
        Vector2 size = new Vector2(area.Width, area.Height) * _coordinatesPerPixel;
        DrawVertex.WriteQuad(into, area, Matrix3x2.Identity, new Rect(low.X, low.Y, size.X, size.Y), Color);
    }

    private Vector2 CoordinateAt(Vector2 pixel) => _origin.Coordinate + (pixel - _origin.Position) * _coordinatesPerPixel;

    private static DrawVertex Corner(in DrawVertex x, in DrawVertex y) =>
        new(new Vector2(x.Position.X, y.Position.Y), new Vector2(x.Coordinate.X, y.Coordinate.Y), x.Color);
}

using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>A texture filled row by row with pictures of glyphs, and the corners of those that the present text shows.</summary>
internal sealed class GlyphPage
{
    public const int Size = 512;
    private const uint White = 0x00FFFFFF;
    private const int Gap = 1;              // between pictures, so that none shows at its neighbour's edge
    private const int PlainSize = 4;

    private readonly Texture _texture = new(Size, Size) { Name = "Letters" };
    private readonly List<DrawVertex> _corners = [];
    private int _x, _y, _rowHeight;
    private bool _hasChanged;

    public GlyphPage() => Clear();

    /// <summary>The middle of a white spot: for lines under and through text.</summary>
    private static Rect Plain { get; } = new(PlainSize / 2f / Size, PlainSize / 2f / Size, 0, 0);

    /// <summary>Finds room for a picture.</summary>
    public bool Place(int width, int height, out int x, out int y)
    {
        if (_x + width > Size) (_x, _y, _rowHeight) = (0, _y + _rowHeight + Gap, 0);
        (x, y) = (_x, _y);
        if (x + width > Size || y + height > Size) return false;
        _x += width + Gap;
        _rowHeight = Math.Max(_rowHeight, height);
        return true;
    }

    /// <summary>Fills a place with a picture given as opacities, rows from the top.</summary>
    public void Fill(int x, int y, int width, int height, ReadOnlySpan<byte> opacities)
    {
        Span<uint> pixels = _texture.Pixels;
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
                pixels[(y + height - 1 - row) * Size + x + column] = White | (uint)opacities[row * width + column] << 24;
        _hasChanged = true;
    }

    /// <summary>Adds a picture to the present text: its corners from the bottom left clockwise.</summary>
    public void Show(Rect part, ReadOnlySpan<Vector2> corners, uint color)
    {
        _corners.Add(new DrawVertex(corners[0], new Vector2(part.X, part.Y), color));
        _corners.Add(new DrawVertex(corners[1], new Vector2(part.X, part.Y + part.Height), color));
        _corners.Add(new DrawVertex(corners[2], new Vector2(part.X + part.Width, part.Y + part.Height), color));
        _corners.Add(new DrawVertex(corners[3], new Vector2(part.X + part.Width, part.Y), color));
    }

    /// <summary>Adds a plain area to the present text.</summary>
    public void ShowPlain(ReadOnlySpan<Vector2> corners, uint color) => Show(Plain, corners, color);

    /// <summary>Puts what the present text shows of this page into the picture; false when it is nothing.</summary>
    public bool Paint(DrawList list, FerrowObject? source, Rect? clip, string? text)
    {
        if (_corners.Count == 0) return false;
        list.AddQuads(source, _texture, CollectionsMarshal.AsSpan(_corners), clip, text);
        _corners.Clear();
        return true;
    }

    /// <summary>Lets displays see what was added.</summary>
    public void Apply()
    {
        if (_hasChanged) _texture.Apply();
        _hasChanged = false;
    }

    /// <summary>Empties the page.</summary>
    public void Clear()
    {
        _texture.Pixels.Clear();
        (_x, _y, _rowHeight) = (0, 0, 0);
        Place(PlainSize, PlainSize, out int x, out int y);
        Span<byte> white = stackalloc byte[PlainSize * PlainSize];
        white.Fill(255);
        Fill(x, y, PlainSize, PlainSize, white);
    }
}

using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// A page of the glyph atlas: a texture packed row by row, and the vertices of the current text's glyphs on it.
/// </summary>
internal sealed class GlyphPage
{
    public const int Size = 512;
    private const uint White = 0x00FFFFFF;
    private const int Gap = 1; // padding, so that glyphs do not bleed into their neighbours
    private const int PlainSize = 4;

    private readonly Texture _texture = new(Size, Size) { Name = "Letters" };
    private readonly List<DrawVertex> _corners = [];
    private int _x,
        _y,
        _rowHeight;
    private bool _hasChanged;

    public GlyphPage() => Clear();

    /// <summary>The centre of a white patch, for underline and strikethrough.</summary>
    private static Rect Plain { get; } = new(PlainSize / 2f / Size, PlainSize / 2f / Size, 0, 0);

    /// <summary>Allocates space for a glyph; false if the page is full.</summary>
    public bool Place(int width, int height, out int x, out int y)
    {
        if (_x + width > Size)
        {
            _x = 0;
            _y = _y + _rowHeight + Gap;
            _rowHeight = 0;
        }
        x = _x;
        y = _y;
        if (x + width > Size || y + height > Size)
            return false;
        _x += width + Gap;
        _rowHeight = Math.Max(_rowHeight, height);
        return true;
    }

    /// <summary>Writes a glyph's coverage values, rows from the top.</summary>
    public void Fill(int x, int y, int width, int height, ReadOnlySpan<byte> opacities)
    {
        Span<uint> pixels = _texture.Pixels;
        for (int row = 0; row < height; row++)
        for (int column = 0; column < width; column++)
            pixels[(y + height - 1 - row) * Size + x + column] = White | (uint)opacities[row * width + column] << 24;
        _hasChanged = true;
    }

    /// <summary>Adds a glyph quad to the current text: see <see cref="DrawVertex.WriteQuad"/>.</summary>
    public void Show(Rect part, Rect area, in Matrix3x2 toWindow, uint color)
    {
        int first = _corners.Count;
        CollectionsMarshal.SetCount(_corners, first + 4);
        DrawVertex.WriteQuad(CollectionsMarshal.AsSpan(_corners)[first..], area, toWindow, part, color);
    }

    /// <summary>Adds a solid quad to the current text.</summary>
    public void ShowPlain(Rect area, in Matrix3x2 toWindow, uint color) => Show(Plain, area, toWindow, color);

    /// <summary>Adds the current text's quads on this page to the draw list; false if there are none.</summary>
    public bool Paint(DrawList list, FerrowObject? source, Rect? clip, string? text)
    {
        if (_corners.Count == 0)
            return false;
        list.AddQuads(source, _texture, CollectionsMarshal.AsSpan(_corners), clip, text);
        _corners.Clear();
        return true;
    }

    /// <summary>Marks the texture for upload if glyphs were added.</summary>
    public void Apply()
    {
        if (_hasChanged)
            _texture.Apply();
        _hasChanged = false;
    }

    /// <summary>Empties the page.</summary>
    public void Clear()
    {
        _texture.Pixels.Clear();
        _x = 0;
        _y = 0;
        _rowHeight = 0;
        Place(PlainSize, PlainSize, out int x, out int y);
        Span<byte> white = stackalloc byte[PlainSize * PlainSize];
        white.Fill(255);
        Fill(x, y, PlainSize, PlainSize, white);
    }
}

using System.Numerics;

namespace Ferrow;

/// <summary>
/// Rasterised glyphs, packed into textures. Each is made on first use, for the size in pixels at which it is shown, so that
/// text is as sharp as the window allows.
/// </summary>
internal sealed class GlyphAtlas
{
    /// <summary>Sizes are quantised to eighths of a pixel, sub-pixel positions to quarters.</summary>
    public const int SizeSteps = 8,
        PlaceSteps = 4;

    /// <summary>Larger glyphs are scaled up from this size.</summary>
    public const float LargestSize = 200;

    private const int FewestPages = 8;

    private readonly Dictionary<Key, GlyphImage> _images = [];
    private readonly List<GlyphPage> _pages = [new()];
    private byte[] _opacities = [];
    private int _pagesInUse = 1;
    private int _mostPages = FewestPages;
    private bool _wasCleared;

    private readonly record struct Key(FontFile File, int Glyph, int Size, int Place);

    /// <summary>A glyph's image, rasterised on first use.</summary>
    /// <param name="size">The letter size in <see cref="SizeSteps"/>.</param>
    /// <param name="place">How far the glyph's origin lies from a pixel's left edge, in <see cref="PlaceSteps"/>.</param>
    public GlyphImage Get(FontFile file, int glyph, int size, int place)
    {
        var key = new Key(file, glyph, size, place);
        if (!_images.TryGetValue(key, out GlyphImage image))
            _images[key] = image = Make(key);
        return image;
    }

    /// <summary>Adds a solid rectangle, for underline and strikethrough.</summary>
    public void ShowPlain(Rect area, in Matrix3x2 toWindow, uint color) => _pages[0].ShowPlain(area, toWindow, color);

    /// <summary>Adds the current text to the draw list, one item per atlas page; the first item carries the string.</summary>
    public void Paint(DrawList list, FerrowObject? source, Rect? clip, string? text)
    {
        for (int i = 0; i < _pagesInUse; i++)
            if (_pages[i].Paint(list, source, clip, text))
                text = null;
    }

    /// <summary>
    /// Ends a frame: displays may upload the pages, and the atlas is cleared if stale sizes have filled too many.
    /// </summary>
    public void EndFrame()
    {
        for (int i = 0; i < _pagesInUse; i++)
            _pages[i].Apply();
        // One frame's glyphs must fit with room to spare, or the atlas would be cleared every frame.
        if (_wasCleared)
            _mostPages = Math.Max(FewestPages, _pagesInUse * 2);
        _wasCleared = false;
    }

    /// <summary>Begins a frame; the previous one no longer needs its pages.</summary>
    public void BeginFrame()
    {
        if (_pagesInUse <= _mostPages)
            return;
        _images.Clear();
        for (int i = 0; i < _pagesInUse; i++)
            _pages[i].Clear();
        _pagesInUse = 1;
        _wasCleared = true;
    }

    private GlyphImage Make(in Key key)
    {
        float size = (float)key.Size / SizeSteps,
            place = (float)key.Place / PlaceSteps;
        (int left, int top, int right, int bottom) = key.File.Box(key.Glyph, size, place);
        int width = Math.Min(right - left, GlyphPage.Size),
            height = Math.Min(bottom - top, GlyphPage.Size / 2);
        if (width <= 0 || height <= 0)
            return default;

        if (_opacities.Length < width * height)
            _opacities = new byte[width * height];
        Span<byte> opacities = _opacities.AsSpan(0, width * height);
        opacities.Clear();
        key.File.Draw(key.Glyph, size, place, opacities, width, height);

        GlyphPage page = PageWithRoom(width, height, out int x, out int y);
        page.Fill(x, y, width, height, opacities);
        const float Fraction = 1f / GlyphPage.Size;
        return new GlyphImage(
            page,
            new Rect(x * Fraction, y * Fraction, width * Fraction, height * Fraction),
            new Rect(left, -top - height, width, height)
        );
    }

    private GlyphPage PageWithRoom(int width, int height, out int x, out int y)
    {
        while (!_pages[_pagesInUse - 1].Place(width, height, out x, out y))
            if (++_pagesInUse > _pages.Count)
                _pages.Add(new GlyphPage());
        return _pages[_pagesInUse - 1];
    }
}

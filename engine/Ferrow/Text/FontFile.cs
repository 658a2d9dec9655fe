using System.Runtime.InteropServices;
using System.Text;
using StbTrueTypeSharp;

namespace Ferrow;

/// <summary>
/// An open TrueType or OpenType file: its glyphs, metrics and rasterisation. Lengths are fractions of the font size.
/// </summary>
internal sealed unsafe class FontFile
{
    private readonly StbTrueType.stbtt_fontinfo _info;
    private readonly object? _memory; // keeps the file's bytes alive at a fixed address
    private readonly float _unit;
    private readonly Dictionary<(int, int), float> _kerning = [];

    private FontFile(StbTrueType.stbtt_fontinfo info, object? memory, bool isBold)
    {
        _info = info;
        _memory = memory;
        IsBold = isBold;
        _unit = StbTrueType.stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent,
            descent,
            gap;
        StbTrueType.stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Ascent = (ascent + gap / 2f) * _unit;
        Descent = (-descent + gap / 2f) * _unit;
    }

    /// <summary>The font that comes with the engine.</summary>
    public static FontFile BuiltIn { get; } = ReadResource("Inter-Regular.ttf", isBold: false);
    public static FontFile BuiltInBold { get; } = ReadResource("Inter-Bold.ttf", isBold: true);

    /// <summary>True for a bold face; other faces get faux bold where a text asks for it.</summary>
    public bool IsBold { get; }

    /// <summary>From the baseline to the line's top, including half the line gap.</summary>
    public float Ascent { get; }

    /// <summary>From the baseline down to the line's bottom.</summary>
    public float Descent { get; }

    /// <summary>Opens a copy of a file's content; throws when it is damaged.</summary>
    public static FontFile Read(ReadOnlySpan<byte> data)
    {
        if (!FontCheck.IsValid(data, withChecksums: true))
            throw new InvalidDataException("it is no font, or not as it was made");
        byte[] copy = GC.AllocateUninitializedArray<byte>(data.Length, pinned: true);
        data.CopyTo(copy);
        return Open((byte*)Marshal.UnsafeAddrOfPinnedArrayElement(copy, 0), copy)
            ?? throw new InvalidDataException("it lacks a part that every font needs");
    }

    /// <summary>Opens a font at a fixed address; the caller has validated it.</summary>
    public static FontFile? Open(byte* data, object? memory, bool isBold = false)
    {
        var info = new StbTrueType.stbtt_fontinfo();
        int start = StbTrueType.stbtt_GetFontOffsetForIndex(data, 0);
        return start >= 0 && StbTrueType.stbtt_InitFont(info, data, start) != 0 ? new FontFile(info, memory, isBold) : null;
    }

    /// <summary>A character's glyph index; 0 is the missing-glyph box.</summary>
    public int GlyphOf(Rune letter) => StbTrueType.stbtt_FindGlyphIndex(_info, letter.Value);

    public bool IsEmpty(int glyph) => StbTrueType.stbtt_IsGlyphEmpty(_info, glyph) != 0;

    /// <summary>The glyph's advance width.</summary>
    public float Advance(int glyph)
    {
        int advance,
            bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(_info, glyph, &advance, &bearing);
        return advance * _unit;
    }

    /// <summary>The kerning of a pair of glyphs; negative moves them closer.</summary>
    public float Kerning(int left, int right)
    {
        if (!_kerning.TryGetValue((left, right), out float kerning))
            _kerning[(left, right)] = kerning = StbTrueType.stbtt_GetGlyphKernAdvance(_info, left, right) * _unit;
        return kerning;
    }

    /// <summary>
    /// A glyph's pixel bounds, y downwards from the baseline, with its origin shifted right by a sub-pixel amount.
    /// </summary>
    public (int Left, int Top, int Right, int Bottom) Box(int glyph, float size, float shift)
    {
        int left,
            top,
            right,
            bottom;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(
            _info,
            glyph,
            size * _unit,
            size * _unit,
            shift,
            0,
            &left,
            &top,
            &right,
            &bottom
        );
        return (left, top, right, bottom);
    }

    /// <summary>Rasterises a glyph: one coverage byte for each pixel of its box, rows from the top.</summary>
    public void Draw(int glyph, float size, float shift, Span<byte> into, int width, int height)
    {
        fixed (byte* pixels = into)
            StbTrueType.stbtt_MakeGlyphBitmapSubpixel(
                _info,
                pixels,
                width,
                height,
                width,
                size * _unit,
                size * _unit,
                shift,
                0,
                glyph
            );
    }

    private static FontFile ReadResource(string name, bool isBold)
    {
        // An embedded resource stays in memory for the life of the process, so it need not be copied.
        var stream = (UnmanagedMemoryStream)typeof(FontFile).Assembly.GetManifestResourceStream(name)!;
        return Open(stream.PositionPointer, stream, isBold)!;
    }
}

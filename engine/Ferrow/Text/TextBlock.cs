using System.Numerics;

namespace Ferrow;

/// <summary>
/// One text, laid out in a box and kept as long as nothing changes: whoever shows or measures text has one. Lengths are the
/// caller's units; the glyph pictures are made for the size in pixels at which they show.
/// </summary>
internal sealed class TextBlock
{
    /// <summary>The size that the text would take without any wrapping.</summary>
    public Vector2 Preferred => throw null!;
    /// <summary>The size that it takes in its box.</summary>
    public Vector2 Rendered => throw null!;

    /// <summary>Sets what is shown. The box aligns the text and, if the style says so, wraps it; setting the same again costs nothing.</summary>
    public void Set(string text, in TextStyle style, Vector2 box) => throw null!;

    /// <summary>Adds the text; <paramref name="toWindow"/> leads from the box, its origin at the bottom left, to the window's pixels.</summary>
    /// <param name="visibleCharacters">How many are shown, tags not counted; -1 for all.</param>
    public void Paint(DrawList list, FerrowObject? source, Matrix3x2 toWindow, Color tint, int visibleCharacters = -1, Rect? clip = null) => throw null!;
}

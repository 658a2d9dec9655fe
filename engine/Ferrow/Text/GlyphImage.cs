namespace Ferrow;

/// <summary>A glyph's region in the atlas and its rectangle around the glyph's origin; a blank glyph has no page.</summary>
/// <param name="Part">Its texture coordinates on the page.</param>
/// <param name="Area">The pixels it covers, counted from the origin upwards.</param>
internal readonly record struct GlyphImage(GlyphPage? Page, Rect Part, Rect Area);

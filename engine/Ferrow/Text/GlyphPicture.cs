namespace Ferrow;

/// <summary>Where a glyph's picture lies on its page, and where it shows around the glyph's origin; a glyph without ink has no page.</summary>
/// <param name="Part">Its place on the page's texture, in fractions.</param>
/// <param name="Area">The pixels it covers, counted from the origin upwards.</param>
internal readonly record struct GlyphPicture(GlyphPage? Page, Rect Part, Rect Area);

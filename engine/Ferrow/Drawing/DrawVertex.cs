using System.Numerics;

namespace Ferrow;

/// <summary>A corner of a triangle as the display takes it.</summary>
/// <param name="Position">Pixels from the window's bottom left.</param>
/// <param name="Coordinate">Place on the texture, in fractions from its bottom left.</param>
/// <param name="Color">RGBA bytes, the colours already multiplied by the opacity: an opacity of 0 adds light.</param>
internal readonly record struct DrawVertex(Vector2 Position, Vector2 Coordinate, uint Color);

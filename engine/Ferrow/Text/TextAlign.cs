namespace Ferrow;

/// <summary>The alignment of a text in its box, row by row, so that the value modulo 3 is the column.</summary>
public enum TextAlign
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Middle,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

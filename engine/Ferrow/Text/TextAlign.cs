namespace Ferrow;

/// <summary>Where a text lies in its box: row by row, so that the remainder by 3 is its column.</summary>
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

namespace TLW;

/// <summary>Which side of a 2D character mirrors the other instead of having its own sprites.</summary>
public enum TLW_2DFrameFlipping
{
    None,
    LeftMirrorsRight,
    RightMirrorsLeft,
}

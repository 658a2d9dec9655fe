namespace TLW;

/// <summary>Which side of a flat character is not drawn, but is the other one mirrored.</summary>
public enum TLW_2DFrameFlipping
{
    None,
    LeftMirrorsRight,
    RightMirrorsLeft,
}

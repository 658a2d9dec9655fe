namespace TLW;

/// <summary>Whether a character's animation carries him along by itself: not at all, within the picture, or in depth.</summary>
public enum RootMotionType
{
    None,
    TwoD,
    ThreeD,
}

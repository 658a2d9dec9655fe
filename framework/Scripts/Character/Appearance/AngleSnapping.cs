namespace TLW;

/// <summary>The steps to which a 2D character's sprite angle snaps.</summary>
public enum AngleSnapping
{
    None,
    NinetyDegrees,
    FortyFiveDegrees,
}

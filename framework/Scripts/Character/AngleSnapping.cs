namespace TLW;

/// <summary>The steps in which the angle that a flat character shows may change.</summary>
public enum AngleSnapping
{
    None,
    NinetyDegrees,
    FortyFiveDegrees,
}

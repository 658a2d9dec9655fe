namespace TLW;

/// <summary>Whether the picture keeps a shape of its own.</summary>
public enum AspectRatioEnforcement
{
    NoneEnforced,
    Fixed,
    Range,
}

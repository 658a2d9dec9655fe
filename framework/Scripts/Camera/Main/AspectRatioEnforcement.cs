namespace TLW;

/// <summary>Whether the view is held to an aspect ratio.</summary>
public enum AspectRatioEnforcement
{
    NoneEnforced,
    Fixed,
    Range,
}

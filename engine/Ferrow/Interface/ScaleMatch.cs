namespace Ferrow;

/// <summary>How a canvas's scale follows the width and height ratios: a blend, the smaller or the larger.</summary>
public enum ScaleMatch
{
    Blend,
    Expand,
    Shrink,
}

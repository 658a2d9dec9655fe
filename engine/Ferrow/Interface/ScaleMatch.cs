namespace Ferrow;

/// <summary>Which of two ratios scales a canvas: something between them, the smaller or the larger one.</summary>
public enum ScaleMatch
{
    Blend,
    Expand,
    Shrink,
}

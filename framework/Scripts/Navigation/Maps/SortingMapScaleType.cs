namespace TLW;

/// <summary>How scale changes along a sorting map: linearly between areas, or by one curve over the whole map.</summary>
public enum SortingMapScaleType
{
    Linear,
    AnimationCurve,
}

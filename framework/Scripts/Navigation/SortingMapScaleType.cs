namespace TLW;

/// <summary>How sizes change along a sorting map: evenly from band to band, or by one curve over the whole map.</summary>
public enum SortingMapScaleType
{
    Linear,
    AnimationCurve,
}

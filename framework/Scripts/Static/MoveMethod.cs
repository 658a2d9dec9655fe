namespace TLW;

/// <summary>The easing of a timed move.</summary>
public enum MoveMethod
{
    Linear,
    Smooth,
    Curved,
    EaseIn,
    EaseOut,
    CustomCurve,
}

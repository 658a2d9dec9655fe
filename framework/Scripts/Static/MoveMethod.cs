namespace TLW;

/// <summary>How a timed move gains and loses speed.</summary>
public enum MoveMethod
{
    Linear,
    Smooth,
    Curved,
    EaseIn,
    EaseOut,
    CustomCurve,
}

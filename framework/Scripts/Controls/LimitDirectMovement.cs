namespace TLW;

/// <summary>How many directions direct movement knows.</summary>
public enum LimitDirectMovement
{
    NoLimit,
    FourDirections,
    EightDirections,
}

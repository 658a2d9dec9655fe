namespace TLW;

/// <summary>How many directions direct movement is limited to.</summary>
public enum LimitDirectMovement
{
    NoLimit,
    FourDirections,
    EightDirections,
}

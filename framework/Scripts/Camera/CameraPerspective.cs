namespace TLW;

/// <summary>Whether scenes are flat, flat with depth, or spatial.</summary>
public enum CameraPerspective
{
    TwoD,
    TwoPointFiveD,
    ThreeD,
}

namespace TLW;

/// <summary>Whether scenes are 2D, 2.5D or 3D.</summary>
public enum CameraPerspective
{
    TwoD,
    TwoPointFiveD,
    ThreeD,
}

namespace TLW;

/// <summary>Root motion: whether the animation moves the character not at all, in 2D or in 3D.</summary>
public enum RootMotionType
{
    None,
    TwoD,
    ThreeD,
}

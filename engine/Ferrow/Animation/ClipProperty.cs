namespace Ferrow;

/// <summary>The properties of an object that clips can animate.</summary>
internal enum ClipProperty
{
    X,
    Y,
    Z,
    Angle,
    ScaleX,
    ScaleY,
    Opacity,
    ScaleZ,

    /// <summary>The components of the local rotation's quaternion. A clip has all four or none, and W is written last.</summary>
    RotationX,
    RotationY,
    RotationZ,
    RotationW,

    /// <summary>The weight of blend shape 0; that of shape n is <c>FirstShape + n</c>.</summary>
    FirstShape,
}

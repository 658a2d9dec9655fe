namespace Ferrow;

/// <summary>The numbers of an object that clips can move.</summary>
internal enum ClipProperty
{
    X,
    Y,
    Z,
    Angle,
    ScaleX,
    ScaleY,
    Opacity,
}

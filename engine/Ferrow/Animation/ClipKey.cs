using System.Numerics;

namespace Ferrow;

/// <summary>A key of an object: its own place in its parent, its turn in the picture, its scale and how solid it is.</summary>
internal sealed class ClipKey : PoseKey
{
    public float? Z;
    public float? Opacity;
    public float? ScaleZ;
    public Quaternion? Rotation;

    /// <summary>Blend shape weights by index, 0 to 100.</summary>
    public List<float> Shapes = [];
}

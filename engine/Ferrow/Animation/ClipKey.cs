using System.Numerics;

namespace Ferrow;

/// <summary>A keyframe of an object: local position, angle, scale and opacity.</summary>
internal sealed class ClipKey : PoseKey
{
    public float? Z;
    public float? Opacity;
    public float? ScaleZ;
    public Quaternion? Rotation;

    /// <summary>Blend shape weights by index, 0 to 100.</summary>
    public List<float> Shapes = [];
}

using System.Numerics;

namespace Ferrow;

/// <summary>
/// The bone whose motion becomes the figure's. Clips move it in the space of its parent, which in an exported rig is often turned
/// and scaled: an armature in centimetres, with z upwards.
/// </summary>
internal readonly struct RootBone
{
    private readonly Matrix4x4 _toFigure = Matrix4x4.Identity;
    private readonly Quaternion _turn = Quaternion.Identity;

    /// <param name="bone">Null if the figure's own object is the root, or the bone does not exist.</param>
    public RootBone(string path, Transform? bone, Transform figure)
    {
        Path = path;
        if (bone is null)
            return;
        Rest = bone.LocalPosition;
        RestRotation = bone.LocalRotation;
        for (Transform? above = bone.Parent; above is not null && above != figure; above = above.Parent)
        {
            _toFigure *= Matrix4x4.CreateScale(above.LocalScale) * Matrix4x4.CreateFromQuaternion(above.LocalRotation);
            _turn = above.LocalRotation * _turn;
        }
    }

    /// <summary>Its path below the figure; empty for the figure itself.</summary>
    public string Path { get; }

    /// <summary>Its local position while no clip moves it.</summary>
    public Vector3 Rest { get; }

    public Quaternion RestRotation { get; } = Quaternion.Identity;

    /// <summary>An offset in the bone's parent's space as one in the figure's.</summary>
    public Vector3 ToFigure(Vector3 offset) => Vector3.TransformNormal(offset, _toFigure);

    public Quaternion ToFigure(Quaternion rotation) => _turn * rotation;

    /// <summary>The local rotation of the bone when it is turned in the figure's space from its rest.</summary>
    public Quaternion Tilted(Quaternion tilt) => Quaternion.Normalize(Quaternion.Conjugate(_turn) * tilt * _turn * RestRotation);

    /// <summary>The reverse of <see cref="ToFigure(Vector3)"/>; no offset at all below an object of scale 0.</summary>
    public Vector3 FromFigure(Vector3 offset) =>
        Matrix4x4.Invert(_toFigure, out Matrix4x4 back) ? Vector3.TransformNormal(offset, back) : default;
}

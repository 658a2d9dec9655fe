namespace TLW;

/// <summary>The position, rotation and scale of an object at one moment.</summary>
internal sealed record Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static Pose Of(Transform transform, bool inWorldSpace) =>
        inWorldSpace
            ? new(transform.Position, transform.Rotation, transform.Scale)
            : new(transform.LocalPosition, transform.LocalRotation, transform.LocalScale);
}

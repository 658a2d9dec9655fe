using System.Numerics;

namespace Ferrow;

public class Transform : Component
{
    public Transform? Parent { get => throw null!; }
    public IReadOnlyList<Transform> Children { get => throw null!; }
    public Vector3 Position { get => throw null!; set => throw null!; }
    public Quaternion Rotation { get => throw null!; set => throw null!; }
    public Vector3 Angles { get => throw null!; set => throw null!; }
    public Vector3 Scale { get => throw null!; }
    public Vector3 LocalPosition { get => throw null!; set => throw null!; }
    public Quaternion LocalRotation { get => throw null!; set => throw null!; }
    public Vector3 LocalAngles { get => throw null!; set => throw null!; }
    public Vector3 LocalScale { get => throw null!; set => throw null!; }
    public Vector3 Forward { get => throw null!; set => throw null!; }
    public Vector3 Right { get => throw null!; set => throw null!; }
    public Vector3 Up { get => throw null!; set => throw null!; }
    public void SetParent(Transform? parent, bool keepWorld = true) => throw null!;
    public bool IsUnder(Transform other) => throw null!;
    public Transform? Find(string path) => throw null!;
    public Vector3 PointToWorld(Vector3 p) => throw null!;
    public Vector3 PointToLocal(Vector3 p) => throw null!;
    public Vector3 VectorToWorld(Vector3 v) => throw null!;
    public Vector3 DirectionToWorld(Vector3 d) => throw null!;
    public void TurnAround(Vector3 point, Vector3 axis, float degrees) => throw null!;
}

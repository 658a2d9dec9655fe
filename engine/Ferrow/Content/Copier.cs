using System.Numerics;

namespace Ferrow;

/// <summary>Makes deep copies of objects.</summary>
internal static class Copier
{
    public static GameObject Copy(GameObject original, Transform? parent, (Vector3 Position, Quaternion Rotation)? place) => throw null!;
}

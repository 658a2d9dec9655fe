using System.Numerics;

namespace Ferrow;

/// <summary>An axis-aligned bounding box (AABB), by its centre and half its size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    /// <summary>True for a point inside the box or on its surface.</summary>
    public readonly bool Contains(Vector3 point)
    {
        Vector3 away = Vector3.Abs(point - Center);
        return away.X <= Extents.X && away.Y <= Extents.Y && away.Z <= Extents.Z;
    }

    internal static Bounds Between(Vector3 low, Vector3 high) => new((low + high) / 2, (high - low) / 2);

    /// <summary>The axis-aligned box around this one after a transformation.</summary>
    internal readonly Bounds Transformed(in Matrix4x4 by)
    {
        Vector3 extents =
            Vector3.Abs(new Vector3(by.M11, by.M12, by.M13)) * Extents.X
            + Vector3.Abs(new Vector3(by.M21, by.M22, by.M23)) * Extents.Y
            + Vector3.Abs(new Vector3(by.M31, by.M32, by.M33)) * Extents.Z;
        return new Bounds(Vector3.Transform(Center, by), extents);
    }
}

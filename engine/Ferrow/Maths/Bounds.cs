using System.Numerics;

namespace Ferrow;

/// <summary>A box along the world's axes, by its centre and half its size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public readonly bool Contains(Vector3 point)
    {
        Vector3 away = Vector3.Abs(point - Center);
        return away.X <= Extents.X && away.Y <= Extents.Y && away.Z <= Extents.Z;
    }
}

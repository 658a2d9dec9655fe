using System.Numerics;

namespace Ferrow;

public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public bool Contains(Vector3 point) => throw null!;
}

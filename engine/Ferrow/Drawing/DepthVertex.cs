using System.Numerics;

namespace Ferrow;

/// <summary>How triangles use the depth buffer.</summary>
internal enum DepthMode
{
    /// <summary>Flat triangles of <see cref="DrawVertex"/>; the other modes use <see cref="DepthVertex"/>.</summary>
    None,

    /// <summary>Blended, and hidden by nearer opaque triangles.</summary>
    Test,

    /// <summary>Opaque.</summary>
    TestAndWrite,
}

/// <summary>A <see cref="DrawVertex"/> with depth. The two are kept apart so that 2D draw lists stay small.</summary>
/// <param name="Position">In clip space: divided by w, x and y are pixels and z runs from 0 (near) to 1 (far).</param>
internal readonly record struct DepthVertex(Vector4 Position, Vector2 Coordinate, uint Color);

using System.Numerics;

namespace Ferrow;

/// <summary>All that decides a 3D collider's shape in its own space. Each kind of collider fills in what it has.</summary>
internal readonly record struct ColliderForm(
    Vector3 Center = default,
    Vector3 Size = default,
    float Radius = 0,
    Mesh? Mesh = null,
    int MeshVersion = 0
);

using System.Numerics;

namespace Ferrow;

/// <summary>One bone's influence on a vertex: its weight, and the vertex's position in that bone's space.</summary>
internal readonly record struct SkeletonWeight(int Bone, float Share, Vector2 Place);

using System.Numerics;

namespace Ferrow;

/// <summary>What one bone does to a corner: where that lies in the bone's space, and the bone's share in it.</summary>
internal readonly record struct SkeletonPull(int Bone, float Share, Vector2 Place);

using System.Numerics;

namespace Ferrow;

/// <summary>A corner of a picture: its place on the texture, and the bones that hold it.</summary>
internal readonly record struct SkeletonPoint(Vector2 Coordinate, SkeletonPull[] Pulls);

/// <summary>What one bone does to a corner: where that lies in the bone's space, and the bone's share in it.</summary>
internal readonly record struct SkeletonPull(int Bone, float Share, Vector2 Place);

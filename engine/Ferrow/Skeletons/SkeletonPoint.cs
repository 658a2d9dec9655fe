using System.Numerics;

namespace Ferrow;

/// <summary>A corner of a picture: its place on the texture, and the bones that hold it.</summary>
internal readonly record struct SkeletonPoint(Vector2 Coordinate, SkeletonPull[] Pulls);

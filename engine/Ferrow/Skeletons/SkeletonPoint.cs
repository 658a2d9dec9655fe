using System.Numerics;

namespace Ferrow;

/// <summary>A skinned vertex: its texture coordinate and bone weights.</summary>
internal readonly record struct SkeletonPoint(Vector2 Coordinate, SkeletonWeight[] Weights);

namespace Ferrow;

public sealed record SkeletonClip(string Name, float Duration);

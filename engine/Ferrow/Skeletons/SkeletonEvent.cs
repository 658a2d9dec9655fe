namespace Ferrow;

public sealed record SkeletonEvent(string Name);

namespace Ferrow;

/// <summary>Something that happens in the clips of a skeleton. All clips of a skeleton share one object for each name.</summary>
public sealed record SkeletonEvent(string Name);

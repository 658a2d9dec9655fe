namespace Ferrow;

/// <summary>An animation event of a skeleton. All its clips share one instance per name.</summary>
public sealed record SkeletonEvent(string Name);

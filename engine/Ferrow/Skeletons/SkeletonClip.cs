namespace Ferrow;

/// <summary>An animation that a skeleton can play.</summary>
/// <param name="Duration">Seconds.</param>
public sealed record SkeletonClip(string Name, float Duration)
{
    internal SkeletonMotion Motion { get; init; } = new();
}

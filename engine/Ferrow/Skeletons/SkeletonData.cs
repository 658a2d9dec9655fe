namespace Ferrow;

public sealed class SkeletonData : FerrowObject
{
    public IReadOnlyList<SkeletonClip> Clips { get => throw null!; }
    public IReadOnlyList<SkeletonEvent> Events { get => throw null!; }
    public float DefaultMix { get => throw null!; }
}

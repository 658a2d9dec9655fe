namespace Ferrow;

public sealed class SkeletonEntry
{
    public SkeletonClip Clip { get => throw null!; }
    public float Time { get => throw null!; set => throw null!; }
    public float ClipTime { get => throw null!; }
    public float Speed { get => throw null!; set => throw null!; }
    public float Mix { get => throw null!; set => throw null!; }
}

namespace Ferrow;

public class SkeletonAnimation : Renderer
{
    public SkeletonData? Data { get => throw null!; set => throw null!; }
    public SkeletonEntry? Entry { get => throw null!; }
    public SkeletonEntry? Play(string animation, bool loop) => throw null!;
    public void Advance(float seconds) => throw null!;
    public event Action<SkeletonEvent>? Happened;
    internal override Bounds LocalBounds => throw null!;
    internal override void Paint(DrawList list, Camera camera) => throw null!;
}

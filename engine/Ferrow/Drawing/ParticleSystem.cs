namespace Ferrow;

public class ParticleSystem : Renderer
{
    public bool IsPlaying { get => throw null!; }
    public bool IsPaused { get => throw null!; }
    public float Time { get => throw null!; set => throw null!; }
    public int Limit { get => throw null!; set => throw null!; }
    public void Play() => throw null!;
    public void Pause() => throw null!;
    public void Stop() => throw null!;
    public void Emit(int count) => throw null!;
    public void Advance(float seconds) => throw null!;
    internal override Bounds LocalBounds => throw null!;
    internal override void Paint(DrawList list, Camera camera) => throw null!;
}

namespace Ferrow;

/// <summary>A source of particles that can be switched on and off; they have no picture yet.</summary>
public class ParticleSystem : Renderer
{
    public bool IsPlaying { get; private set; }

    public void Play() => IsPlaying = true;

    public void Stop() => IsPlaying = false;

    internal override Bounds LocalBounds => default;

    internal override void Paint(DrawList list, Camera camera) { }
}

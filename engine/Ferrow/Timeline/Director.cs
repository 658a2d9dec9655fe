namespace Ferrow;

public class Director : Component
{
    public Timeline? Timeline { get => throw null!; set => throw null!; }
    public double Time { get => throw null!; set => throw null!; }
    public double Duration { get => throw null!; }
    public WrapMode Wrap { get => throw null!; set => throw null!; }
    public bool PlayOnEnable { get => throw null!; set => throw null!; }
    public bool UsesRealTime { get => throw null!; set => throw null!; }
    public bool IsPlaying { get => throw null!; }
    public void Play() => throw null!;
    public void Pause() => throw null!;
    public void Stop() => throw null!;
    public void Advance(double seconds) => throw null!;
    public FerrowObject? GetBinding(Track track) => throw null!;
    public void Bind(Track track, FerrowObject? target) => throw null!;
    public T? Find<T>(string name) where T : class => throw null!;
}

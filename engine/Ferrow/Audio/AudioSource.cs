namespace Ferrow;

public class AudioSource : Component
{
    public AudioClip? Clip { get => throw null!; set => throw null!; }
    public bool IsLooping { get => throw null!; set => throw null!; }
    public float Volume { get => throw null!; set => throw null!; }
    public float Pitch { get => throw null!; set => throw null!; }
    public float Spatial { get => throw null!; set => throw null!; }
    public bool PlayOnEnable { get => throw null!; set => throw null!; }
    public bool IgnoresPause { get => throw null!; set => throw null!; }
    public bool IgnoresReverb { get => throw null!; set => throw null!; }
    public MixerGroup? Group { get => throw null!; set => throw null!; }
    public bool IsPlaying { get => throw null!; }
    public float Time { get => throw null!; set => throw null!; }
    public int Sample { get => throw null!; set => throw null!; }
    public void Play() => throw null!;
    public void PlayOnce(AudioClip clip, float volume = 1) => throw null!;
    public void Pause() => throw null!;
    public void Stop() => throw null!;
    public void ReadLast(Span<float> samples) => throw null!;
}

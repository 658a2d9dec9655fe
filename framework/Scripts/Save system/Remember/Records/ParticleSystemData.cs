namespace TLW;

/// <summary>A particle system's playback state.</summary>
public class ParticleSystemData : RememberData
{
    public bool isPaused;
    public bool isPlaying;
    public float currentTime;
}

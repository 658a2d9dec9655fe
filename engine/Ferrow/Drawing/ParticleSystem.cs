namespace Ferrow;

/// <summary>A particle emitter that can be played, paused and stopped. Not built yet: simulating and drawing the particles.</summary>
public class ParticleSystem : Renderer
{
    private double _timeWhenSet;
    private double _clockWhenSet;

    /// <summary>Seconds of game time that it has played for.</summary>
    public float Time
    {
        get => (float)(_timeWhenSet + (IsPlaying ? GameRun.Current.Clock.Now - _clockWhenSet : 0));
        set => SetTime(value);
    }

    /// <summary>False while paused.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>The most particles that exist at a time.</summary>
    public int Limit { get; set; } = 1000;

    internal override Bounds LocalBounds => default;

    public void Play()
    {
        SetTime(Time);
        IsPlaying = true;
        IsPaused = false;
    }

    public void Pause()
    {
        SetTime(Time);
        IsPaused |= IsPlaying;
        IsPlaying = false;
    }

    public void Stop()
    {
        IsPlaying = IsPaused = false;
        SetTime(0);
    }

    /// <summary>Emits a burst of particles. Not built yet: it has no effect until particles are simulated.</summary>
    public void Emit(int count) { }

    internal override void Paint(DrawList list, Camera camera) { }

    private void SetTime(float seconds)
    {
        _timeWhenSet = seconds;
        _clockWhenSet = GameRun.Current.Clock.Now;
    }
}

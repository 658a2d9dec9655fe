namespace TLW;

/// <summary>A copy of the outgoing track, which fades out on a child object while the soundtrack's own source fades in.</summary>
public class MusicCrossfade : Component
{
    private AudioSource? _audioSource;
    private Countdown _fade;
    private float _originalVolume;

    /// <summary>Starts a copy where the source is now; none when there is nothing to fade.</summary>
    public static MusicCrossfade? FadeOut(Soundtrack? soundtrack, AudioSource? sourceToCopy, float fadeTime)
    {
        if (!soundtrack.Alive() || sourceToCopy is not { Clip: not null } || fadeTime <= 0)
            return null;

        GameObject child = new($"{soundtrack.soundType} crossfade", soundtrack.Transform);
        AudioSource source = child.Add<AudioSource>();
        source.IgnoresPause = soundtrack.playWhilePaused;
        source.Clip = sourceToCopy.Clip;
        source.Group = sourceToCopy.Group;
        source.Volume = sourceToCopy.Volume;
        source.Sample = sourceToCopy.Sample;
        source.IsLooping = sourceToCopy.IsLooping;
        source.Play();

        MusicCrossfade crossfade = child.Add<MusicCrossfade>();
        crossfade._audioSource = source;
        crossfade._fade = new Countdown(fadeTime);
        crossfade._originalVolume = source.Volume;
        return crossfade;
    }

    public void _Update()
    {
        _audioSource?.Volume = _originalVolume * (1 - _fade.Progress);
        _fade = _fade.After(Time.Delta > 0 ? Time.Delta : Time.Step);
        if (!_fade.IsRunning)
            Stop();
    }

    /// <summary>Shortens a fade that would take longer.</summary>
    public void EndWithin(float seconds)
    {
        if (seconds <= 0)
        {
            Stop();
            return;
        }
        if (_fade.Remaining <= seconds)
            return;
        _originalVolume = _audioSource?.Volume ?? 0;
        _fade = new Countdown(seconds);
    }

    public void Stop() => GameObject.DestroyNow();
}

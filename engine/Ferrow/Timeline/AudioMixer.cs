/*
 * Each frame, the playing clip with the highest index is compared with the one remembered in
 * _clip. A change stops the old sound before beginning the new one; an unchanged clip is
 * repositioned only after a jump. The source's own volume is kept as the base for the weights and
 * put back on stopping.
 */
namespace Ferrow;

/// <summary>Plays the current clip's sound, in sync with the clip's time and at a volume that follows its weight.</summary>
internal sealed class AudioMixer(AudioTrack track, Director director) : TrackMixer
{
    private AudioSource? _source;
    private AudioClip? _sound;
    private int _clip = -1;
    private float _volume;

    public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
    {
        int clip = inputs.Length - 1;
        while (clip >= 0 && !inputs[clip].IsPlaying)
            clip--;
        if (clip != _clip)
        {
            OnStop();
            if (clip >= 0)
                Begin(clip, binding, inputs[clip].Time);
        }
        else if (clip >= 0 && director.HasJumped && OwnsSource())
        {
            GoTo(inputs[clip].Time);
        }
        if (clip >= 0 && OwnsSource())
            _source!.Volume = _volume * inputs[clip].Weight;
    }

    public override void OnStop()
    {
        if (OwnsSource())
        {
            _source!.Stop();
            _source.Volume = _volume;
        }
        // Forgetting the clip makes the next OnFrame begin it again at its current time.
        _clip = -1;
        _source = null;
    }

    private void Begin(int clip, FerrowObject? binding, double time)
    {
        // Set before the early return, so that a failed lookup is not repeated each frame.
        _clip = clip;
        _source = binding as AudioSource ?? Director.ObjectOf(binding)?.Get<AudioSource>();
        _sound = Assets.Find<AudioClip>(track.Clips[clip].Name);
        if (_sound is null)
            Log.Warning($"{director.Name}: there is no sound \"{track.Clips[clip].Name}\" for its track.", director);
        if (_source is null || _sound is null)
            return;
        // Relies on OnStop having restored the volume: 0.8 at weight 0.5 would otherwise leave 0.4
        // as the base.
        _volume = _source.Volume;
        _source.Clip = _sound;
        // Must precede GoTo, which wraps only looping sounds: 9 s into a 4 s sound becomes 1 s.
        _source.IsLooping = track.Clips[clip].Duration > _sound.Length + Clock.Tolerance;
        GoTo(time);
        _source.Play();
    }

    private void GoTo(double time) => _source!.Time = (float)(_source.IsLooping ? time % _sound!.Length : time);

    /// <summary>False once other code has given the source another clip; the track then leaves the source alone.</summary>
    private bool OwnsSource() => _source.Alive() && _sound is not null && _source.Clip == _sound;
}

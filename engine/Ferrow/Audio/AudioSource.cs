using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// Plays sounds from its object's position: one main clip, which can be paused and seeked, and any number of one-shots.
/// </summary>
public class AudioSource : Component
{
    private readonly List<Voice> _oneShots = [];
    private readonly float[] _lastOutput = new float[SoundSystem.BlockLength * 2]; // stereo, the newest at the end
    private AudioClip? _clip;
    private Voice _voice; // keeps the playback position while stopped
    private long _placedIn = -1; // the frame in which the position was set

    /// <summary>The main clip. Setting another stops the old one; one-shots keep playing.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip == value)
                return;
            SilenceClip();
            EndClip();
            _clip = value;
        }
    }

    /// <summary>Repeats the main clip without a gap.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Linear gain. NaN and infinity are ignored, as for pitch and spatial blend: they would spread through the mix.</summary>
    public float Volume
    {
        get;
        set => field = float.IsFinite(value) ? value : field;
    } = 1;

    /// <summary>The playback speed, which also changes the pitch.</summary>
    public float Pitch
    {
        get;
        set => field = float.IsFinite(value) ? value : field;
    } = 1;

    /// <summary>The spatial blend: 0 sounds the same everywhere, 1 is panned and attenuated relative to the listener.</summary>
    public float Spatial
    {
        get;
        set => field = float.IsFinite(value) ? value : field;
    }

    /// <summary>Starts the clip whenever the source is enabled.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Keeps playing while <see cref="Audio.IsPaused"/>.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>Stays dry inside a <see cref="ReverbZone"/>.</summary>
    public bool IgnoresReverb { get; set; }

    /// <summary>The mixer group. If null, the first group of the project's mixer is used, or else the output directly.</summary>
    public MixerGroup? Group { get; set; }

    /// <summary>True while the main clip plays, also when <see cref="Audio.IsPaused"/> holds it back.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The position in seconds.</summary>
    public float Time
    {
        get => _clip is null ? 0 : (float)Sample / _clip.Rate;
        set => Sample = _clip is null ? 0 : Maths.Whole(value * _clip.Rate);
    }

    /// <summary>The position in samples; always within the clip.</summary>
    public int Sample
    {
        get => (int)_voice.Position;
        set
        {
            if (_clip is not null && _voice.Clip is null)
                _voice = new Voice(_clip);
            int sample = Math.Clamp(value, 0, Math.Max(0, (_clip?.Samples ?? 0) - 1));
            if (sample != Sample)
                SilenceClip();
            _voice.Position = sample;
            _placedIn = GameRun.Current.Clock.Frame;
        }
    }

    /// <summary>
    /// Plays from the current position. A playing source restarts, unless the position was set in the same frame: a loaded game
    /// may seek within the track that is already playing.
    /// </summary>
    public void Play()
    {
        if (!_clip.Alive() || !IsActiveAndEnabled)
            return;
        ForgetOldOutput();
        bool beginsAnew = IsPlaying && _placedIn != GameRun.Current.Clock.Frame;
        int sample = beginsAnew ? 0 : Sample;
        SilenceClip();
        _voice = new Voice(_clip) { Position = sample };
        _voice.ContinuesWave = HasCopy(isHeard: true);
        IsPlaying = true;
    }

    /// <summary>Plays a one-shot, without interrupting the source's other sounds.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (!clip.Alive() || !IsActiveAndEnabled)
            return;
        ForgetOldOutput();
        _oneShots.Add(new Voice(clip) { Volume = volume });
    }

    /// <summary>Halts the main clip at its position; one-shots keep playing.</summary>
    public void Pause()
    {
        SilenceClip();
        IsPlaying = false;
    }

    /// <summary>Ends all its sounds and rewinds the main clip.</summary>
    public void Stop()
    {
        SilenceClip();
        SilenceOneShots();
        EndClip();
        _oneShots.Clear();
    }

    /// <summary>
    /// The source's latest output as one channel, one-shots included; exact zeros while it is silent or held by
    /// <see cref="Audio.IsPaused"/>. The last 1024 samples are kept.
    /// </summary>
    public void ReadLast(Span<float> samples)
    {
        samples.Clear();
        if (!IsSounding || (Audio.IsPaused && !IgnoresPause))
            return;
        for (int back = 1; back <= Math.Min(samples.Length, SoundSystem.BlockLength); back++)
            samples[^back] = (_lastOutput[^(2 * back)] + _lastOutput[^(2 * back - 1)]) / 2;
    }

    /// <summary>Its own clip is playing, or one started by <see cref="PlayOnce"/>.</summary>
    public bool IsSounding => IsPlaying || _oneShots.Count > 0;

    internal override void EngineEnable()
    {
        GameRun.Current.Sound.Sources.Join(this);
        if (PlayOnEnable)
            Play();
    }

    internal override void EngineDisable()
    {
        GameRun.Current.Sound.Sources.Leave(this);
        Stop();
    }

    /// <summary>Mixes what sounds next into an empty stereo buffer of at most one block.</summary>
    internal void AddTo(Span<float> stereo, Vector2 sides)
    {
        float left = sides.X * Volume,
            right = sides.Y * Volume;
        if (IsPlaying)
        {
            _voice.IsLooping = IsLooping;
            _voice.AddTo(stereo, left, right, Pitch);
            if (_voice.IsOver)
                EndClip();
        }
        foreach (ref Voice voice in CollectionsMarshal.AsSpan(_oneShots))
            voice.AddTo(stereo, left * voice.Volume, right * voice.Volume, Pitch);
        _oneShots.RemoveAll(static voice => voice.IsOver);

        _lastOutput.AsSpan(stereo.Length).CopyTo(_lastOutput);
        stereo.CopyTo(_lastOutput.AsSpan(^stereo.Length));
    }

    /// <summary>Ramps all its sounds down for a pause, in which no copy continues them. Those that go on later ramp in again.</summary>
    internal void Silence()
    {
        Silence(ref _voice);
        SilenceOneShots();
    }

    /// <summary>See <see cref="Voice.KeepReady"/>.</summary>
    internal void KeepVoicesReady()
    {
        _voice.KeepReady();
        foreach (Voice voice in _oneShots)
            voice.KeepReady();
    }

    private void ForgetOldOutput()
    {
        if (!IsSounding)
            Array.Clear(_lastOutput);
    }

    private void SilenceClip()
    {
        if (HasCopy(isHeard: false))
            _voice.Silence();
        else
            Silence(ref _voice);
    }

    private void SilenceOneShots()
    {
        foreach (ref Voice voice in CollectionsMarshal.AsSpan(_oneShots))
            Silence(ref voice);
    }

    private void Silence(ref Voice voice)
    {
        if (voice.IsHeard)
            GameRun.Current.Sound.RampDown(voice, Pitch, Group, IgnoresReverb);
        voice.Silence();
    }

    /// <summary>
    /// True if another source plays the same clip from the same sample. A cross-fade starts such a copy before it changes this
    /// source's clip: the copy continues the wave, so neither of the two may ramp.
    /// </summary>
    private bool HasCopy(bool isHeard)
    {
        foreach (AudioSource other in GameRun.Current.Sound.Sources.Items)
            if (
                other != this
                && other.IsPlaying
                && other._clip == _clip
                && other.Sample == Sample
                && other._voice.IsHeard == isHeard
            )
                return true;
        return false;
    }

    private void EndClip()
    {
        IsPlaying = false;
        _voice = default;
    }
}

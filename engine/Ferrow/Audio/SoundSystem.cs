using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// The software mixer. For each block it mixes the sources into their groups, the groups into the output, and adds reverb.
/// </summary>
internal sealed class SoundSystem
{
    public const int Rate = 48000;
    public const int BlockLength = 1024; // samples per channel

    private const float FullVolumeDistance = 1;
    private const int SamplesBetweenTrims = 2 * Rate;

    private readonly List<Mixer> _mixers = [];
    private readonly List<(Voice Voice, Vector3 Place)> _oneShots = [];

    // Voices that were cut off: they ramp down apart from their source, which may be gone or play something else by then.
    private readonly List<(Voice Voice, float Pitch, MixerGroup? Group, bool IsDry)> _ends = new(capacity: 64);
    private readonly HashSet<SoundStream> _openStreams = new(capacity: 64); // with room, so that playing allocates nothing
    private readonly float[] _source = new float[BlockLength * 2];
    private readonly SoundBus _output = new();
    private readonly Reverb _reverb = new();
    private MixerGroup? _defaultGroup;
    private float _zoneReverb; // in the last block
    private float[] _heard = [];
    private int _heardLength;
    private double _owed;
    private long _mixed;
    private long _nextTrim;

    public ComponentSet<AudioSource> Sources { get; } = new();
    public ComponentSet<AudioListener> Listeners { get; } = new();
    public ComponentSet<ReverbZone> Zones { get; } = new();

    public bool IsPaused
    {
        get;
        set
        {
            if (value && !field)
                SilenceForPause();
            field = value;
        }
    }

    /// <summary>True when an audio device pulls the samples; the frame loop then mixes nothing.</summary>
    public bool IsFedByDevice { get; set; }

    /// <summary>Called before a scene is built or opened, which holds the frames up: the device then needs more in its queue.</summary>
    public Action? BeforeLongFrame { get; set; }

    public double Now => (double)_mixed / Rate;
    public ReadOnlySpan<float> Heard => _heard.AsSpan(0, _heardLength);

    /// <summary>Loads the project's mixer, if there is one. Its first group is the default for sources without a group.</summary>
    public void Begin()
    {
        if (GameRun.Current.Project.Mixer is { } path && Assets.Find<Mixer>(path) is { Groups: [var first, ..] })
            _defaultGroup = first;
    }

    public void Add(Mixer mixer) => _mixers.Add(mixer);

    /// <summary>Mixes the audio for the time since the last frame.</summary>
    public void Frame(float seconds)
    {
        if (IsFedByDevice)
            return;
        _owed += (double)seconds * Rate;
        int count = (int)_owed;
        _owed -= count;
        _heardLength = count * 2;
        if (_heard.Length < _heardLength)
            _heard = new float[_heardLength];
        Mix(_heard.AsSpan(0, _heardLength));
    }

    public void Mix(Span<float> stereo)
    {
        while (!stereo.IsEmpty)
        {
            Span<float> block = stereo[..Math.Min(stereo.Length, BlockLength * 2)];
            MixBlock(block);
            _mixed += block.Length / 2;
            stereo = stereo[block.Length..];
        }
        if (_mixed >= _nextTrim)
            TrimStreams();
    }

    /// <summary>Has a stream trimmed regularly from now on, until it is idle again.</summary>
    public void NoteUse(SoundStream stream) => _openStreams.Add(stream);

    public void PlayAt(AudioClip clip, Vector3 point, float volume)
    {
        if (clip.Alive())
            _oneShots.Add((new Voice(clip) { Volume = volume }, point));
    }

    public bool StopAt(AudioClip clip)
    {
        int index = _oneShots.FindIndex(it => it.Voice.Clip == clip);
        if (index < 0)
            return false;
        if (_oneShots[index].Voice.IsHeard)
            RampDown(_oneShots[index].Voice, 1, null, isDry: true);
        _oneShots.RemoveAt(index);
        return true;
    }

    /// <summary>Lets a voice that is cut off ramp down from where it is.</summary>
    public void RampDown(Voice voice, float pitch, MixerGroup? group, bool isDry)
    {
        voice.End();
        _ends.Add((voice, pitch, group, isDry));
    }

    private void SilenceForPause()
    {
        foreach (AudioSource source in Sources.Items)
            if (!source.IgnoresPause)
                source.Silence();
        foreach (ref (Voice Voice, Vector3 Place) it in CollectionsMarshal.AsSpan(_oneShots))
        {
            if (it.Voice.IsHeard)
                RampDown(it.Voice, 1, null, isDry: true);
            it.Voice.Silence();
        }
    }

    private void TrimStreams()
    {
        _nextTrim = _mixed + SamplesBetweenTrims;
        foreach (AudioSource source in Sources.Items)
            source.KeepVoicesReady();
        foreach ((Voice voice, _) in _oneShots)
            voice.KeepReady();
        _openStreams.RemoveWhere(static stream => stream.Trim());
    }

    private void MixBlock(Span<float> output)
    {
        _output.Clear(output.Length);
        foreach (Mixer mixer in _mixers)
            mixer.Begin(output.Length);

        AudioListener? listener = Listeners.Items is [var first, ..] ? first : null;
        float reverb = 0;
        if (listener is not null)
            foreach (ReverbZone zone in Zones.Items)
                reverb = MathF.Max(reverb, zone.StrengthAt(listener.Transform.Position));

        foreach (AudioSource source in Sources.Items)
            if (source.IsSounding && (!IsPaused || source.IgnoresPause))
                AddSource(source, listener, reverb);
        if (!IsPaused)
            AddOneShots(listener);
        AddEnds(reverb);
        foreach (Mixer mixer in _mixers)
            mixer.Finish(_output);
        _zoneReverb = reverb;

        _output.Sound.CopyTo(output);
        _reverb.Process(_output.ToReverb, output);
    }

    private void AddSource(AudioSource source, AudioListener? listener, float reverb)
    {
        Span<float> sound = NewBlock();
        Vector2 sides = Vector2.Lerp(
            Vector2.One,
            StereoGains(source.Transform.Position, listener),
            Math.Clamp(source.Spatial, 0, 1)
        );
        source.AddTo(sound, sides);
        AddTo(source.Group, sound, source.IgnoresReverb, reverb);
    }

    private void AddOneShots(AudioListener? listener)
    {
        foreach (ref (Voice Voice, Vector3 Place) it in CollectionsMarshal.AsSpan(_oneShots))
        {
            Vector2 sides = StereoGains(it.Place, listener) * it.Voice.Volume;
            it.Voice.AddTo(BusOf(null).Sound, sides.X, sides.Y, 1);
        }
        _oneShots.RemoveAll(static it => it.Voice.IsOver);
    }

    private void AddEnds(float reverb)
    {
        foreach (ref (Voice Voice, float Pitch, MixerGroup? Group, bool IsDry) it in CollectionsMarshal.AsSpan(_ends))
        {
            Span<float> sound = NewBlock();
            it.Voice.AddEnd(sound, it.Pitch);
            AddTo(it.Group, sound, it.IsDry, reverb);
        }
        _ends.RemoveAll(static it => it.Voice.IsOver);
    }

    private Span<float> NewBlock()
    {
        Span<float> sound = _source.AsSpan(0, _output.Sound.Length);
        sound.Clear();
        return sound;
    }

    private void AddTo(MixerGroup? group, ReadOnlySpan<float> sound, bool isDry, float reverb) =>
        BusOf(group).Add(sound, isDry ? 0 : _zoneReverb, isDry ? 0 : reverb);

    private SoundBus BusOf(MixerGroup? group) => (group.OrNull() ?? _defaultGroup)?.Bus ?? _output;

    /// <summary>The left and right gains for a position; zero without a listener.</summary>
    private static Vector2 StereoGains(Vector3 place, AudioListener? listener)
    {
        if (listener is null)
            return Vector2.Zero;
        Vector3 way = place - listener.Transform.Position;
        float distance = way.Length();
        float loudness = FullVolumeDistance / MathF.Max(distance, FullVolumeDistance);
        float right = distance > 0 ? Vector3.Dot(way / distance, listener.Transform.Right) : 0;
        // A sound fully to one side is still faintly heard on the other.
        return new Vector2(1 - MathF.Max(0, right) * 0.8f, 1 + MathF.Min(0, right) * 0.8f) * loudness;
    }
}

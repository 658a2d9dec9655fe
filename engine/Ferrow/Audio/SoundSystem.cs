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
    private readonly HashSet<SoundStream> _openStreams = new(capacity: 64); // with room, so that playing allocates nothing
    private readonly float[] _source = new float[BlockLength * 2];
    private readonly float[] _toReverb = new float[BlockLength * 2];
    private readonly Reverb _reverb = new();
    private MixerGroup? _defaultGroup;
    private float[] _heard = [];
    private int _heardLength;
    private double _owed;
    private long _mixed;
    private long _nextTrim;

    public ComponentSet<AudioSource> Sources { get; } = new();
    public ComponentSet<AudioListener> Listeners { get; } = new();
    public ComponentSet<ReverbZone> Zones { get; } = new();
    public bool IsPaused { get; set; }

    /// <summary>True when an audio device pulls the samples; the frame loop then mixes nothing.</summary>
    public bool IsFedByDevice { get; set; }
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
        if (index >= 0)
            _oneShots.RemoveAt(index);
        return index >= 0;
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
        output.Clear();
        Span<float> toReverb = _toReverb.AsSpan(0, output.Length);
        toReverb.Clear();
        foreach (Mixer mixer in _mixers)
            mixer.Begin(output.Length / 2 / (float)Rate);

        AudioListener? listener = Listeners.Items is [var first, ..] ? first : null;
        float reverb = 0;
        if (listener is not null)
            foreach (ReverbZone zone in Zones.Items)
                reverb = MathF.Max(reverb, zone.StrengthAt(listener.Transform.Position));

        foreach (AudioSource source in Sources.Items)
            if (source.IsSounding && (!IsPaused || source.IgnoresPause))
                AddSource(source, listener, reverb, output, toReverb);
        if (!IsPaused)
            AddOneShots(listener, output);
        foreach (Mixer mixer in _mixers)
            mixer.Finish(output, toReverb);
        _reverb.Process(toReverb, output);
    }

    private void AddSource(AudioSource source, AudioListener? listener, float reverb, Span<float> output, Span<float> toReverb)
    {
        Span<float> sound = _source.AsSpan(0, output.Length);
        sound.Clear();
        Vector2 sides = Vector2.Lerp(
            Vector2.One,
            StereoGains(source.Transform.Position, listener),
            Math.Clamp(source.Spatial, 0, 1)
        );
        source.AddTo(sound, sides);
        Add(sound, BufferOf(source.Group, output), 1);
        if (reverb > 0 && !source.IgnoresReverb)
            Add(sound, toReverb, reverb);
    }

    private void AddOneShots(AudioListener? listener, Span<float> output)
    {
        foreach (ref (Voice Voice, Vector3 Place) it in CollectionsMarshal.AsSpan(_oneShots))
        {
            Vector2 sides = StereoGains(it.Place, listener) * it.Voice.Volume;
            it.Voice.AddTo(BufferOf(null, output), sides.X, sides.Y, 1);
        }
        _oneShots.RemoveAll(static it => it.Voice.IsOver);
    }

    private Span<float> BufferOf(MixerGroup? group, Span<float> output) =>
        (group.OrNull() ?? _defaultGroup) is { } target ? target.Buffer(output.Length) : output;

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

    internal static void Add(ReadOnlySpan<float> sound, Span<float> to, float loudness)
    {
        for (int i = 0; i < sound.Length; i++)
            to[i] += sound[i] * loudness;
    }
}

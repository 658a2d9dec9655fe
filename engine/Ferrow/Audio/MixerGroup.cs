namespace Ferrow;

/// <summary>A mixer bus: sources that share a volume and effects.</summary>
public sealed class MixerGroup : FerrowObject
{
    private readonly MixerGroup? _parent;
    private readonly float[] _buffer = new float[SoundSystem.BlockLength * 2];
    private GroupSettings _settings = GroupSettings.Neutral;
    private float _gain = -1; // below 0: nothing mixed yet
    private float _left1,
        _left2,
        _right1,
        _right2;

    internal MixerGroup(Mixer mixer, string name, MixerGroup? parent)
    {
        Mixer = mixer;
        _parent = parent;
        Name = name;
    }

    /// <summary>The mixer that it belongs to.</summary>
    public Mixer Mixer { get; }

    /// <summary>The gain that the game sets by name, in decibels.</summary>
    internal float Level { get; set; }

    internal Span<float> Buffer(int length) => _buffer.AsSpan(0, length);

    internal void Begin(GroupSettings settings)
    {
        _settings = settings;
        Array.Clear(_buffer);
    }

    internal void Finish(Span<float> output, Span<float> toReverb)
    {
        Span<float> sound = Buffer(output.Length);
        if (_settings.LowPass < GroupSettings.AllTones)
            ApplyLowPass(sound);
        float gain = GainOf(_settings.Volume) * GainOf(Level);
        if (_gain < 0)
            _gain = gain;
        float slope = (gain - _gain) / (sound.Length / 2);
        for (int i = 0; i < sound.Length; i++)
            sound[i] *= _gain + slope * (i / 2);
        _gain = gain;

        SoundSystem.Add(sound, _parent is null ? output : _parent.Buffer(output.Length), 1);
        if (_settings.Reverb > 0)
            SoundSystem.Add(sound, toReverb, _settings.Reverb);
    }

    private static float GainOf(float decibels) => decibels <= Mixer.Silence ? 0 : MathF.Pow(10, decibels / 20);

    /// <summary>A low-pass filter: two one-pole stages.</summary>
    private void ApplyLowPass(Span<float> sound)
    {
        float share = 1 - MathF.Exp(-MathF.Tau * _settings.LowPass / SoundSystem.Rate);
        for (int i = 0; i < sound.Length; i += 2)
        {
            _left1 += (sound[i] - _left1) * share;
            sound[i] = _left2 += (_left1 - _left2) * share;
            _right1 += (sound[i + 1] - _right1) * share;
            sound[i + 1] = _right2 += (_right1 - _right2) * share;
        }
    }
}

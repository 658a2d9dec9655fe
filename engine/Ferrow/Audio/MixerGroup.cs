namespace Ferrow;

/// <summary>A mixer bus: sources that share a volume and effects.</summary>
public sealed class MixerGroup : FerrowObject
{
    private readonly MixerGroup? _parent;
    private GroupSettings _settings = GroupSettings.Neutral;
    private LowPass _soundFilter;
    private LowPass _reverbFilter;

    // What the last block ended with; a gain below 0: nothing mixed yet
    private float _gain = -1;
    private float _filterShare = 1;
    private float _reverb;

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

    internal SoundBus Bus { get; } = new();

    internal void Begin(GroupSettings settings, int length)
    {
        _settings = settings;
        Bus.Clear(length);
    }

    /// <summary>
    /// Adds the block to the parent or the output. The reverb is fed behind the filter and the gains of all groups on the way: a
    /// group that is turned down must not go on sounding in the echo.
    /// </summary>
    internal void Finish(SoundBus output)
    {
        float filterShare = LowPass.ShareOf(_settings.LowPass);
        _soundFilter.Apply(Bus.Sound, _filterShare, filterShare);
        _reverbFilter.Apply(Bus.ToReverb, _filterShare, filterShare);
        _filterShare = filterShare;

        float gain = GainOf(_settings.Volume) * GainOf(Level);
        float oldGain = _gain < 0 ? gain : _gain;
        ApplyGain(Bus.Sound, oldGain, gain);
        ApplyGain(Bus.ToReverb, oldGain, gain);
        _gain = gain;

        SoundBus target = _parent?.Bus ?? output;
        target.Add(Bus.Sound, _reverb, _settings.Reverb);
        target.AddToReverb(Bus.ToReverb);
        _reverb = _settings.Reverb;
    }

    private static float GainOf(float decibels) => decibels <= Mixer.Silence ? 0 : MathF.Pow(10, decibels / 20);

    private static void ApplyGain(Span<float> sound, float oldGain, float gain)
    {
        float slope = (gain - oldGain) / (sound.Length / 2);
        for (int i = 0; i < sound.Length; i++)
            sound[i] *= oldGain + slope * (i / 2);
    }
}

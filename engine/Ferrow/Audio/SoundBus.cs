namespace Ferrow;

/// <summary>A block of stereo sound that is being summed up, with the part of it that goes to the reverb.</summary>
internal sealed class SoundBus
{
    private readonly float[] _sound = new float[SoundSystem.BlockLength * 2];
    private readonly float[] _toReverb = new float[SoundSystem.BlockLength * 2];
    private int _length;

    public Span<float> Sound => _sound.AsSpan(0, _length);
    public Span<float> ToReverb => _toReverb.AsSpan(0, _length);

    /// <summary>Begins a new block of this many values.</summary>
    public void Clear(int length)
    {
        _length = length;
        Sound.Clear();
        ToReverb.Clear();
    }

    /// <summary>Adds a sound and sends a share of it to the reverb, which ramps from one value to the other.</summary>
    public void Add(ReadOnlySpan<float> sound, float oldReverb, float reverb)
    {
        Add(sound, Sound);
        if (oldReverb <= 0 && reverb <= 0)
            return;
        float slope = (reverb - oldReverb) / sound.Length;
        Span<float> toReverb = ToReverb;
        for (int i = 0; i < sound.Length; i++)
            toReverb[i] += sound[i] * (oldReverb + slope * i);
    }

    public void AddToReverb(ReadOnlySpan<float> sound) => Add(sound, ToReverb);

    private static void Add(ReadOnlySpan<float> sound, Span<float> to)
    {
        for (int i = 0; i < sound.Length; i++)
            to[i] += sound[i];
    }
}

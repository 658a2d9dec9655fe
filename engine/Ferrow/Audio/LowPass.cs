namespace Ferrow;

/// <summary>A stereo low-pass filter: two one-pole stages, of which each moves by a share towards its input.</summary>
internal struct LowPass
{
    private float _left1,
        _left2,
        _right1,
        _right2;

    /// <summary>The share for a cutoff in Hertz; 1, which passes everything, for all tones.</summary>
    public static float ShareOf(float cutoff)
    {
        // Blended settings may fall just short of all tones by rounding.
        bool passesAll = cutoff > GroupSettings.AllTones - 1;
        return passesAll ? 1 : 1 - MathF.Exp(-MathF.Tau * cutoff / SoundSystem.Rate);
    }

    /// <summary>Filters a block in place while the share ramps, so that the filter can come and go without a click.</summary>
    public void Apply(Span<float> stereo, float oldShare, float share)
    {
        if (oldShare >= 1 && share >= 1)
        {
            _left1 = _left2 = stereo[^2];
            _right1 = _right2 = stereo[^1];
            return;
        }
        float slope = (share - oldShare) / stereo.Length;
        for (int i = 0; i < stereo.Length; i += 2)
        {
            float now = oldShare + slope * i;
            _left1 += (stereo[i] - _left1) * now;
            stereo[i] = _left2 += (_left1 - _left2) * now;
            _right1 += (stereo[i + 1] - _right1) * now;
            stereo[i + 1] = _right2 += (_right1 - _right2) * now;
        }
    }
}

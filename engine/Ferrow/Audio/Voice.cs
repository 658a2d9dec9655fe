namespace Ferrow;

/// <summary>One sounding of a clip: where it is, and how loud it was last on each side. No object, for every footstep is one.</summary>
internal struct Voice(AudioClip clip)
{
    private float _left = -1,
        _right = -1; // below 0: has not sounded yet

    public readonly AudioClip Clip => clip;
    public float Volume { get; init; } = 1;
    public bool IsLooping { get; set; }
    public bool IsOver { get; private set; } = clip.Samples == 0;

    /// <summary>In samples of the clip; between two of them when it is not played at its own pitch.</summary>
    public double Position { get; set; }

    /// <summary>Adds the next samples to a stereo buffer, sliding from the last loudness to this one.</summary>
    public void AddTo(Span<float> stereo, float left, float right, float pitch)
    {
        if (_left < 0)
            (_left, _right) = (left, right);
        int count = stereo.Length / 2;
        float leftSlope = (left - _left) / count,
            rightSlope = (right - _right) / count;
        double step = (double)Clip.Rate / SoundSystem.Rate * MathF.Max(0, pitch);
        ReadOnlySpan<short> data = Clip.DataUpTo((int)Math.Min(Clip.Samples - 1, Position + step * count + 1));
        int channels = Clip.Channels;
        for (int i = 0; i < count && !IsOver; i++)
        {
            int at = (int)Position;
            int next =
                at + 1 < Clip.Samples ? at + 1
                : IsLooping ? 0
                : at;
            float share = (float)(Position - at);
            float l = Between(data, at * channels, next * channels, share);
            float r = channels == 1 ? l : Between(data, at * channels + 1, next * channels + 1, share);
            stereo[i * 2] += l * (_left + leftSlope * i);
            stereo[i * 2 + 1] += r * (_right + rightSlope * i);
            Move(step);
        }
        (_left, _right) = (left, right);
    }

    private void Move(double step)
    {
        Position += step;
        if (Position < Clip.Samples)
            return;
        if (IsLooping && Clip.Samples > 0)
            Position %= Clip.Samples;
        else
            IsOver = true;
    }

    private static float Between(ReadOnlySpan<short> data, int a, int b, float share) =>
        (data[a] + (data[b] - data[a]) * share) / -(float)short.MinValue;
}

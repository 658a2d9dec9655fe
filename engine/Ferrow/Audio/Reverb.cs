namespace Ferrow;

/// <summary>A reverb effect: feedback delay lines that get quieter and duller on each pass.</summary>
internal sealed class Reverb
{
    private const float Decay = 0.78f,
        Dullness = 0.35f,
        Spread = 0.5f,
        Loudness = 0.35f;
    private const int RightSideDelay = 23;

    // Delay lengths in samples; without common factors, so that the echoes never coincide.
    private static readonly int[] _delays = [1617, 1777, 1931, 2081];
    private static readonly int[] _spreaders = [601, 241];

    private readonly Side _left = new(0),
        _right = new(RightSideDelay);
    private int _tail; // samples until the last echo has died away

    public void Process(ReadOnlySpan<float> stereo, Span<float> output)
    {
        bool isFed = stereo.ContainsAnyExcept(0);
        if (isFed)
            _tail = SoundSystem.Rate * 3;
        if (_tail <= 0)
            return;
        _tail -= stereo.Length / 2;
        for (int i = 0; i < stereo.Length; i += 2)
        {
            float sound = (stereo[i] + stereo[i + 1]) * 0.5f;
            output[i] += _left.Next(sound) * Loudness;
            output[i + 1] += _right.Next(sound) * Loudness;
        }
    }

    private sealed class Side(int delay)
    {
        private readonly float[][] _walls = [.. _delays.Select(way => new float[way + delay])];
        private readonly float[] _dull = new float[_delays.Length];
        private readonly float[][] _blur = [.. _spreaders.Select(way => new float[way + delay])];
        private int _at;

        public float Next(float sound)
        {
            float sum = 0;
            for (int i = 0; i < _walls.Length; i++)
            {
                float[] wall = _walls[i];
                int place = _at % wall.Length;
                float back = wall[place];
                _dull[i] = back + (_dull[i] - back) * Dullness;
                wall[place] = sound + _dull[i] * Decay;
                sum += back;
            }
            foreach (float[] blur in _blur)
            {
                int place = _at % blur.Length;
                float back = blur[place];
                blur[place] = sum + back * Spread;
                sum = back - sum;
            }
            _at++;
            if (_at == int.MaxValue)
                _at = 0;
            return sum;
        }
    }
}

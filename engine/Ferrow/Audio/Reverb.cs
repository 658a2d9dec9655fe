/*
 * Adds a stereo echo to the output from a block of interleaved left and right samples. Process
 * averages both sides into one signal and feeds it to two Channel objects, which keep their delay
 * lines from block to block, so blocks must come in playing order. A silent block is still
 * processed until the tail runs out, after which the work is skipped until sound comes in again.
 */
namespace Ferrow;

/// <summary>A reverb effect: damped comb filters in parallel, followed by all-pass filters that diffuse the echoes.</summary>
internal sealed class Reverb
{
    private const float Decay = 0.78f,
        Damping = 0.35f,
        Diffusion = 0.5f,
        Loudness = 0.35f;
    private const int RightSideDelay = 23;

    // Delay lengths in samples; without common factors, so that the echoes never coincide.
    private static readonly int[] _combDelays = [1617, 1777, 1931, 2081];
    private static readonly int[] _allPassDelays = [601, 241];

    private readonly Channel _left = new(0),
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

    private sealed class Channel(int delay)
    {
        /// <summary>
        /// The right side's lines are 23 samples longer, 1640 against 1617 for the first, so the
        /// same input echoes differently on each side.
        /// </summary>
        private readonly float[][] _combs = [.. _combDelays.Select(length => new float[length + delay])];
        private readonly float[] _damped = new float[_combDelays.Length];
        private readonly float[][] _allPasses = [.. _allPassDelays.Select(length => new float[length + delay])];
        private int _at;

        public float Next(float sound)
        {
            float sum = 0;
            for (int i = 0; i < _combs.Length; i++)
            {
                float[] comb = _combs[i];
                int place = _at % comb.Length;
                float back = comb[place];
                // High tones fade faster than low ones: after silence, a back of 1 gives 0.65, of
                // which 0.507 is fed back. Decay must stay below 1, or the echoes would not die
                // away.
                _damped[i] = back + (_damped[i] - back) * Damping;
                comb[place] = sound + _damped[i] * Decay;
                sum += back;
            }
            foreach (float[] allPass in _allPasses)
            {
                int place = _at % allPass.Length;
                float back = allPass[place];
                allPass[place] = sum + back * Diffusion;
                sum = back - sum;
            }
            _at++;
            // Starts over before the counter can overflow, since a negative one would give a
            // negative index.
            if (_at == int.MaxValue)
                _at = 0;
            return sum;
        }
    }
}

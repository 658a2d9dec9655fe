namespace Ferrow;

/// <summary>One playback of a clip: its position and its last gain on each side. A struct, since every footstep makes one.</summary>
internal struct Voice(AudioClip clip)
{
    /// <summary>A voice that is cut in mid-wave would click, so it ramps over this many samples: 5 ms.</summary>
    private const int RampLength = SoundSystem.Rate / 200;

    private const float FullScale = -(float)short.MinValue;

    private float _left;
    private float _right;
    private int _ramp = RampLength; // 0 is silence
    private bool _isEnding;

    public readonly AudioClip Clip => clip;
    public float Volume { get; init; } = 1;
    public bool IsLooping { get; set; }
    public bool IsOver { get; private set; } = clip.Samples == 0;

    /// <summary>False until it first sounds, and again once it has been silenced.</summary>
    public bool IsHeard { get; private set; }

    /// <summary>In samples of the clip; between two of them when it is not played at its own rate.</summary>
    public double Position { get; set; }

    /// <summary>Lets it begin in mid-wave at full volume, where it continues what another voice has played.</summary>
    public bool ContinuesWave { get; set; }

    /// <summary>
    /// Adds the next samples to a stereo buffer, ramping from the last gain to this one. Under a sound device a voice whose data
    /// is still being decoded stands still rather than hold up the frame; a headless run waits, to be repeatable.
    /// </summary>
    public void AddTo(Span<float> stereo, float left, float right, float pitch)
    {
        if (!IsHeard)
        {
            _left = left;
            _right = right;
            _ramp = Position > 0 && !ContinuesWave ? 0 : RampLength;
            IsHeard = true;
        }
        int count = stereo.Length / 2;
        float leftSlope = (left - _left) / count;
        float rightSlope = (right - _right) / count;
        double step = (double)Clip.Rate / SoundSystem.Rate * MathF.Max(0, pitch);
        GameRun.Current.Sound.NoteUse(Clip.Stream);
        Cursor current = new(Clip);
        Cursor following = current;
        for (int i = 0; i < count && !IsOver; i++)
        {
            int at = (int)Position;
            if (!current.TryRead(at, out float l, out float r) || !following.TryRead(After(at), out float nextL, out float nextR))
                break;
            float share = (float)(Position - at);
            float scale = NextRamp() / FullScale;
            stereo[i * 2] += (l + (nextL - l) * share) * scale * (_left + leftSlope * i);
            stereo[i * 2 + 1] += (r + (nextR - r) * share) * scale * (_right + rightSlope * i);
            Move(step);
        }
        _left = left;
        _right = right;
    }

    /// <summary>Ends it with a ramp, which <see cref="AddEnd"/> plays.</summary>
    public void End() => _isEnding = true;

    /// <summary>Adds the next samples of the ramp at the last gain.</summary>
    public void AddEnd(Span<float> stereo, float pitch) => AddTo(stereo, _left, _right, pitch);

    /// <summary>Has it ramp in again where it stands, after a pause.</summary>
    public void Silence()
    {
        IsHeard = false;
        ContinuesWave = false;
    }

    /// <summary>Keeps the data at its position decoded while the voice is paused, so that it resumes without a gap.</summary>
    public readonly void KeepReady()
    {
        if (Position <= 0)
            return;
        GameRun.Current.Sound.NoteUse(Clip.Stream);
        Clip.Stream.GetChunk((int)Position / SoundStream.ChunkLength, mayWait: false);
    }

    private readonly int After(int sample)
    {
        if (sample + 1 < Clip.Samples)
            return sample + 1;
        return IsLooping ? 0 : sample;
    }

    private float NextRamp()
    {
        if (_isEnding)
            IsOver = --_ramp <= 0;
        else if (_ramp < RampLength)
            _ramp++;
        return (float)_ramp / RampLength;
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

    /// <summary>Reads samples, and asks the stream only when it leaves its chunk.</summary>
    private struct Cursor(AudioClip clip)
    {
        private readonly int _channels = clip.Channels;
        private short[]? _chunk;
        private int _index = -1;

        public bool TryRead(int sample, out float left, out float right)
        {
            if (sample / SoundStream.ChunkLength != _index)
            {
                _index = sample / SoundStream.ChunkLength;
                _chunk = clip.Stream.GetChunk(_index, mayWait: !GameRun.Current.Sound.IsFedByDevice);
            }
            int at = sample % SoundStream.ChunkLength * _channels;
            left = _chunk?[at] ?? 0;
            right = _channels == 1 ? left : _chunk?[at + 1] ?? 0;
            return _chunk is not null;
        }
    }
}

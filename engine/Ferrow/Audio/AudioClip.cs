namespace Ferrow;

/// <summary>
/// A sound. A compressed one is unpacked as far as it has been played, so that long music begins at once and everybody who
/// plays it reads the same samples.
/// </summary>
public sealed class AudioClip : FerrowObject
{
    private readonly ISoundReader? _reader;
    private readonly short[] _data;
    private int _unpacked;          // how many values of the data are there

    internal AudioClip(string name, ISoundReader reader)
    {
        Name = name;
        (_reader, Channels, Rate, Samples) = (reader, reader.Channels, reader.Rate, reader.Samples);
        _data = new short[checked(Samples * Channels)];
    }

    /// <summary>A sound made in memory: all channels of a sample beside each other.</summary>
    internal AudioClip(string name, short[] data, int channels, int rate)
    {
        Name = name;
        (_data, _unpacked, Channels, Rate, Samples) = (data, data.Length, channels, rate, data.Length / channels);
    }

    /// <summary>Seconds.</summary>
    public float Length => (float)Samples / Rate;
    /// <summary>Samples of each channel.</summary>
    public int Samples { get; }

    internal int Channels { get; }
    internal int Rate { get; }

    /// <summary>The data from the beginning to at least this sample.</summary>
    internal ReadOnlySpan<short> DataUpTo(int sample)
    {
        const int Ahead = 16384;

        int wanted = Math.Min(sample + 1, Samples) * Channels;
        if (wanted > _unpacked)
        {
            int end = Math.Min(wanted + Ahead * Channels, _data.Length);
            _reader!.Read(_data.AsSpan(_unpacked, end - _unpacked));
            _unpacked = end;
        }
        return _data;
    }
}

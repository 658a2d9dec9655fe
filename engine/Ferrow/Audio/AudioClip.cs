namespace Ferrow;

/// <summary>A sound.</summary>
public sealed class AudioClip : FerrowObject
{
    private readonly SoundData _data;

    internal AudioClip(string name, ISoundReader reader)
    {
        Name = name;
        (Channels, Rate, Samples) = (reader.Channels, reader.Rate, reader.Samples);
        _data = new SoundData(reader);
    }

    /// <summary>Seconds.</summary>
    public float Length => (float)Samples / Rate;

    /// <summary>Samples of each channel.</summary>
    public int Samples { get; }

    internal int Channels { get; }
    internal int Rate { get; }

    /// <summary>The data from the beginning to at least this sample, all channels of a sample beside each other.</summary>
    internal ReadOnlySpan<short> DataUpTo(int sample) => _data.UpTo(sample);
}

namespace Ferrow;

/// <summary>A sound, decoded as it is played.</summary>
public sealed class AudioClip : FerrowObject
{
    internal AudioClip(string name, ISoundReader reader)
    {
        if (reader.Channels > 2)
            throw new NotSupportedException(
                $"it has {reader.Channels} channels, and only one or two are played: mix it down with ffmpeg's \"-ac 2\""
            );
        Name = name;
        Channels = reader.Channels;
        Rate = reader.Rate;
        Samples = reader.Samples;
        Stream = new SoundStream(reader);
    }

    /// <summary>The length in seconds.</summary>
    public float Length => (float)Samples / Rate;

    /// <summary>The number of samples per channel.</summary>
    public int Samples { get; }

    internal int Channels { get; }
    internal int Rate { get; }
    internal SoundStream Stream { get; }
}

using NVorbis;

namespace Ferrow;

/// <summary>Reads Ogg Vorbis files.</summary>
internal sealed class OggReader : ISoundReader
{
    private readonly VorbisReader _file;
    private float[] _buffer = [];

    public OggReader(byte[] data)
    {
        try
        {
            _file = new VorbisReader(new MemoryStream(data), closeOnDispose: true);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            throw new InvalidDataException("This is no Ogg Vorbis file, or it is damaged: " + exception.Message, exception);
        }
        Samples = checked((int)_file.TotalSamples);
    }

    public int Channels => _file.Channels;
    public int Rate => _file.SampleRate;
    public int Samples { get; }

    public void Read(Span<short> into)
    {
        if (_buffer.Length < into.Length)
            _buffer = new float[into.Length];
        int done = 0;
        try
        {
            while (done < into.Length && _file.ReadSamples(_buffer, done, into.Length - done) is var count and > 0)
                done += count;
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            Log.Error("A sound is damaged from here on and stays silent: " + exception.Message);
        }
        for (int i = 0; i < done; i++)
            into[i] = (short)(Math.Clamp(_buffer[i], -1, 1) * short.MaxValue);
    }
}

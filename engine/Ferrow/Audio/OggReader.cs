using System.Buffers.Binary;
using NVorbis;

namespace Ferrow;

/// <summary>
/// Decodes Ogg Vorbis files. The format and length come straight from the page headers; the decoder, which takes milliseconds
/// to set up, is made by the first read, usually on a worker.
/// </summary>
internal sealed class OggReader : ISoundReader
{
    private readonly byte[] _file;
    private StreamDecoder? _decoder;
    private float[] _buffer = [];
    private int _position;
    private int _damagedFrom = int.MaxValue; // what lies before may be read again after a trim

    public OggReader(byte[] file)
    {
        _file = file;
        ReadOnlySpan<byte> page = OggPackets.Pages(file).FirstOrDefault().Span;
        ReadOnlySpan<byte> identification = page.IsEmpty ? [] : page[(OggPackets.PageHeaderLength + page[26])..];
        if (identification.Length < 16 || !identification.StartsWith("\u0001vorbis"u8))
            throw new InvalidDataException("This is no Ogg Vorbis file.");
        Channels = identification[11];
        Rate = BinaryPrimitives.ReadInt32LittleEndian(identification[12..]);
        long samples = OggPackets.CountSamples(file);
        if (Channels == 0 || Rate <= 0 || samples > int.MaxValue)
            throw new InvalidDataException("The Ogg Vorbis file has no valid format or length.");
        Samples = (int)samples;
    }

    public int Channels { get; }
    public int Rate { get; }
    public int Samples { get; }

    public void Read(int firstSample, Span<short> into)
    {
        if (firstSample >= _damagedFrom)
            return;
        try
        {
            int count = Decode(firstSample, into.Length);
            for (int i = 0; i < count; i++)
                into[i] = (short)(Math.Clamp(_buffer[i], -1, 1) * short.MaxValue);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            _damagedFrom = firstSample;
            Close();
            Log.Error("A sound is damaged from here on and stays silent: " + exception.Message);
        }
    }

    public void Close()
    {
        _decoder?.Dispose();
        _decoder = null;
        _buffer = [];
        _position = 0;
    }

    /// <summary>Decodes up to so many values into the buffer, and returns how many there were.</summary>
    private int Decode(int firstSample, int values)
    {
        if (_buffer.Length < values)
            _buffer = new float[values];
        _decoder ??= new StreamDecoder(new OggPackets(_file));
        if (firstSample != _position)
            _decoder.SeekTo(firstSample);

        int done = 0;
        while (done < values && _decoder.Read(_buffer, done, values - done) is var count and > 0)
            done += count;
        _position = firstSample + done / Channels;
        return done;
    }
}

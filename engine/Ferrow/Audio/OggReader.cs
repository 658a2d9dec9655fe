using System.Buffers.Binary;
using NVorbis;

namespace Ferrow;

/// <summary>
/// Decodes Ogg Vorbis files. The format and length come straight from the first and the last page; the decoder, which takes
/// milliseconds to set up and scans the file to seek, is made by the first read, usually on a worker.
/// </summary>
internal sealed class OggReader : ISoundReader
{
    private const int PageHeaderLength = 27;

    private readonly byte[] _file;
    private VorbisReader? _decoder;
    private float[] _buffer = [];
    private int _position;
    private bool _isDamaged;

    public OggReader(byte[] file)
    {
        _file = file;
        ReadOnlySpan<byte> identification = PageLengthAt(0) > 0 ? file.AsSpan(PageHeaderLength + file[26]) : [];
        if (identification.Length < 16 || !identification.StartsWith("\u0001vorbis"u8))
            throw new InvalidDataException("This is no Ogg Vorbis file.");
        Channels = identification[11];
        Rate = BinaryPrimitives.ReadInt32LittleEndian(identification[12..]);
        long samples = FindLastGranulePosition();
        if (Channels == 0 || Rate <= 0 || samples > int.MaxValue)
            throw new InvalidDataException("The Ogg Vorbis file has no valid format or length.");
        Samples = (int)samples;
    }

    public int Channels { get; }
    public int Rate { get; }
    public int Samples { get; }

    public void Read(int firstSample, Span<short> into)
    {
        if (_isDamaged)
            return;
        if (_buffer.Length < into.Length)
            _buffer = new float[into.Length];
        try
        {
            Seek(firstSample);
            int count = Decode(into.Length);
            for (int i = 0; i < count; i++)
                into[i] = (short)(Math.Clamp(_buffer[i], -1, 1) * short.MaxValue);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            _isDamaged = true;
            Log.Error("A sound is damaged from here on and stays silent: " + exception.Message);
        }
    }

    private void Seek(int sample)
    {
        _decoder ??= new VorbisReader(new MemoryStream(_file), closeOnDispose: true);
        if (sample != _position)
            _decoder.SeekTo(sample);
        _position = sample;
    }

    /// <summary>Decodes up to so many values into the buffer, and returns how many there were.</summary>
    private int Decode(int values)
    {
        int done = 0;
        while (done < values && _decoder!.ReadSamples(_buffer, done, values - done) is var count and > 0)
            done += count;
        _position += done / Channels;
        return done;
    }

    /// <summary>A page's granule position counts the samples up to its end; it is -1 when no packet ends on the page.</summary>
    private long FindLastGranulePosition()
    {
        long last = 0;
        for (int at = 0; PageLengthAt(at) is var length and > 0; at += length)
            last = Math.Max(last, BinaryPrimitives.ReadInt64LittleEndian(_file.AsSpan(at + 6)));
        return last;
    }

    /// <summary>0 when no whole page starts there.</summary>
    private int PageLengthAt(int at)
    {
        ReadOnlySpan<byte> rest = _file.AsSpan(at);
        if (rest.Length < PageHeaderLength || !rest.StartsWith("OggS"u8) || rest.Length < PageHeaderLength + rest[26])
            return 0;
        int length = PageHeaderLength + rest[26];
        foreach (byte segmentLength in rest[PageHeaderLength..length])
            length += segmentLength;
        return length <= rest.Length ? length : 0;
    }
}

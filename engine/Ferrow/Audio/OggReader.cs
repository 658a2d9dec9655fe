using System.Buffers.Binary;
using NVorbis;

namespace Ferrow;

/// <summary>
/// Decodes Ogg Vorbis files. The format and length come straight from the page headers; the decoder, which takes milliseconds
/// to set up, is made by the first read, usually on a worker.
/// </summary>
internal sealed class OggReader : ISoundReader
{
    // How the first packet of each kind of sound begins.
    private static readonly (byte[] Mark, string Name)[] _otherKinds =
    [
        ([.. "OpusHead"u8], "Opus"),
        ([.. "\u007fFLAC"u8], "FLAC"),
        ([.. "Speex"u8], "Speex"),
    ];

    private readonly Func<byte[]> _readFile;
    private readonly int _serial;
    private StreamDecoder? _decoder;
    private float[] _buffer = [];
    private int _position;
    private bool _isChecked;
    private int _damagedFrom = int.MaxValue; // what lies before may be read again after a trim

    /// <summary>Reads the format and length; throws if the file holds no Vorbis sound that can be played.</summary>
    /// <param name="file">The file's bytes; its two ends are enough.</param>
    /// <param name="readFile">Reads the file whenever the decoder is made. Without it, the bytes are kept.</param>
    public OggReader(byte[] file, Func<byte[]>? readFile = null)
    {
        _readFile = readFile ?? (() => file);
        OggPage first = FindVorbis(file);
        _serial = first.Serial;
        ReadOnlySpan<byte> identification = first.Body.Span;
        long samples = OggPackets.CountSamples(file, _serial);
        if (identification.Length < 16 || samples > int.MaxValue || !OggPackets.HasIntactHeaders(file, _serial))
            throw new InvalidDataException("its headers are not valid");
        Channels = identification[11];
        Rate = BinaryPrimitives.ReadInt32LittleEndian(identification[12..]);
        if (Channels == 0 || Rate <= 0)
            throw new InvalidDataException("its format is not valid");
        Samples = (int)samples;
    }

    /// <summary>
    /// Opens a file. A long sound is in memory only while it is played, so that a game takes no more for having more music; of
    /// such a file, this reads only what tells the format and length.
    /// </summary>
    public static OggReader Open(string path, string name)
    {
        byte[] Read() => File.ReadAllBytes(path);
        byte[]? ends = FileEnds.Read(path);
        return new OggReader(ends is not null && HasFormatAndLength(ends) ? ends : Read(), ends is null ? null : Read)
        {
            Name = name,
        };
    }

    /// <summary>The file's name in error messages.</summary>
    public string Name { get; init; } = "An Ogg file";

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
            Log.Error($"{Name}: the sound is damaged, and silent from {firstSample / Rate} s on: {exception.Message}");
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
        _decoder ??= Open();
        if (firstSample != _position)
            _decoder.SeekTo(firstSample);

        int done = 0;
        while (done < values && _decoder.Read(_buffer, done, values - done) is var count and > 0)
            done += count;
        _position = firstSample + done / Channels;
        return done;
    }

    private StreamDecoder Open()
    {
        byte[] file = _readFile();
        if (!_isChecked)
        {
            _isChecked = true;
            FindVorbis(file); // the middle of a long file has not been read before
            if (!OggPackets.IsWhole(file, _serial))
                Log.Warning($"{Name}: parts of the sound are missing or damaged: export it again.");
        }
        return new StreamDecoder(new OggPackets(file, _serial));
    }

    /// <summary>
    /// Whether the last page belongs to a stream that begins here with all its headers. They may be long, as with a cover picture,
    /// and the file may hold several streams.
    /// </summary>
    private static bool HasFormatAndLength(byte[] ends)
    {
        List<OggPage> pages = [.. OggPage.AllOf(ends)];
        return pages is [.., { IsLast: true, IsIntact: true } last]
            && pages.Exists(page => page.IsFirst && page.Serial == last.Serial)
            && OggPackets.HasIntactHeaders(ends, last.Serial);
    }

    /// <summary>The first page of the first Vorbis stream, beside which a file may hold others, such as its cover picture.</summary>
    private static OggPage FindVorbis(byte[] file)
    {
        List<OggPage> streams = [];
        bool haveAllBegun = false;
        foreach (OggPage page in OggPage.AllOf(file))
        {
            if (!page.IsFirst)
                haveAllBegun = true;
            else if (!haveAllBegun)
                streams.Add(page);
            else if (page.IsIntact)
                throw new NotSupportedException("it holds several sounds one after another: make it one, or a file of each");
        }
        if (streams.Count == 0)
            throw new InvalidDataException("this is no Ogg file");
        foreach (OggPage page in streams)
            if (page.Body.Span.StartsWith("\u0001vorbis"u8))
                return page;

        string kind = "no Vorbis";
        foreach ((byte[] mark, string name) in _otherKinds)
            if (streams.Exists(page => page.Body.Span.StartsWith(mark)))
                kind = name;
        throw new NotSupportedException($"it holds {kind} sound; convert it to Vorbis: ffmpeg -i old.ogg -c:a libvorbis new.ogg");
    }
}

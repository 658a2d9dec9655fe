/*
 * Reads the header once, in the constructor, which finds the format and where the samples lie, and
 * rejects what it cannot convert. After that each Read opens the source anew, seeks to the wanted
 * sample and turns the stored values into 16-bit ones. Read and Close share one buffer without a
 * lock, so calls to them must not overlap; SoundStream reads under its decoding lock.
 */
using System.Buffers.Binary;

namespace Ferrow;

/// <summary>Reads uncompressed WAV files of 8, 16, 24 or 32 bits, integer or floating point.</summary>
internal sealed class WavReader : ISoundReader
{
    private const int WholeNumbers = 1,
        Fractions = 3,
        Extended = 0xFFFE;

    /// <summary>
    /// In bytes. A file up to this size is held in memory whole; a longer one is reopened for each
    /// Read.
    /// </summary>
    private const int LongestKept = 80 * 1024;

    private readonly Func<Stream> _open;
    private long _start; // of the samples
    private int _format;
    private int _bytes;
    private byte[] _buffer = [];

    public WavReader(byte[] file)
        : this(() => new MemoryStream(file)) { }

    private WavReader(Func<Stream> open)
    {
        _open = open;
        using Stream file = open();
        Span<byte> start = stackalloc byte[12];
        if (file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) < start.Length || !IsWave(start))
            throw new InvalidDataException("this is no WAV file");
        // This also fills in the format fields, so the checks have to follow it. Channels is still
        // 0 if no format chunk came before the data, and must not reach the division below.
        long length = FindSamples(file);
        if (Channels == 0 || Rate <= 0)
            throw new InvalidDataException("its format is not valid");
        if (_format is not (WholeNumbers or Fractions) || _bytes is < 1 or > 4 || (_format == Fractions && _bytes != 4))
            throw new NotSupportedException(
                $"sound of format {_format} with {_bytes * 8} bits is not read; convert it: "
                    + "ffmpeg -i old.wav -c:a pcm_s16le new.wav"
            );
        // An incomplete last sample is dropped: 1003 bytes of 16-bit stereo give 250 samples.
        Samples = (int)Math.Min(length / (_bytes * Channels), int.MaxValue);
    }

    /// <summary>The file's name in error messages.</summary>
    public string Name { get; init; } = "A WAV file";

    public int Channels { get; private set; }
    public int Rate { get; private set; }
    public int Samples { get; }

    /// <summary>Opens a file. Of a long one, only what is played is read, so that a game takes no more memory for more music.</summary>
    public static WavReader Open(string path, string name)
    {
        if (new FileInfo(path).Length <= LongestKept)
            return new WavReader(File.ReadAllBytes(path));
        // FileStream needs no buffer of its own, since Read fetches its whole range into _buffer.
        return new WavReader(() => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0))
        {
            Name = name,
        };
    }

    public void Read(int firstSample, Span<short> into)
    {
        // Values past the last sample are left as the caller had them.
        int length = Math.Min(into.Length, (Samples - firstSample) * Channels) * _bytes;
        if (_buffer.Length < length)
            _buffer = new byte[length];
        try
        {
            using Stream file = _open();
            // Widened to long first, as the offset can pass 2 GB.
            file.Position = _start + (long)firstSample * Channels * _bytes;
            length = file.ReadAtLeast(_buffer.AsSpan(0, length), length, throwOnEndOfStream: false);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The target is left untouched, so it is silent only because SoundStream hands over
            // zeroed chunks.
            Log.Error($"{Name}: the sound is silent at {firstSample / Rate} s: {exception.Message}");
            return;
        }
        for (int i = 0; i < length / _bytes; i++)
            into[i] = ValueAt(_buffer.AsSpan(i * _bytes, _bytes));
    }

    public void Close() => _buffer = [];

    private static bool IsWave(ReadOnlySpan<byte> start) => start.StartsWith("RIFF"u8) && start[8..].StartsWith("WAVE"u8);

    /// <summary>
    /// 8-bit values are unsigned around 128: 0 becomes -32768 and 255 becomes 32512.
    /// </summary>
    private short ValueAt(ReadOnlySpan<byte> value) =>
        _bytes switch
        {
            1 => (short)((value[0] - 128) << 8),
            4 when _format == Fractions => (short)(
                Math.Clamp(BinaryPrimitives.ReadSingleLittleEndian(value), -1, 1) * short.MaxValue
            ),
            _ => BinaryPrimitives.ReadInt16LittleEndian(value[^2..]), // the upper two bytes of wider samples
        };

    /// <summary>Skips to the data chunk and returns its length in bytes.</summary>
    private long FindSamples(Stream file)
    {
        Span<byte> head = stackalloc byte[8];
        Span<byte> format = stackalloc byte[26];
        for (long at = 12; at + head.Length <= file.Length; )
        {
            file.Position = at;
            file.ReadExactly(head);
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(head[4..]);
            at += head.Length;
            if (head.StartsWith("data"u8))
            {
                _start = at;
                // The size in the header may claim more than the file holds.
                return Math.Min(size, file.Length - at);
            }
            // This may read beyond a 16-byte chunk, which does no harm: the position is set again
            // from "at" for each chunk.
            if (head.StartsWith("fmt "u8) && at + 16 <= file.Length)
                ReadFormat(format[..file.ReadAtLeast(format, 16)]);
            if (size > file.Length - at)
                break;
            // Chunks are padded to an even length: one of 5 bytes takes up 6.
            at += size + (size & 1);
        }
        throw new InvalidDataException("it holds no samples");
    }

    private void ReadFormat(ReadOnlySpan<byte> chunk)
    {
        _format = BinaryPrimitives.ReadUInt16LittleEndian(chunk);
        Channels = BinaryPrimitives.ReadUInt16LittleEndian(chunk[2..]);
        Rate = BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]);
        _bytes = (BinaryPrimitives.ReadUInt16LittleEndian(chunk[14..]) + 7) / 8; // 20 bits are stored in 3 bytes
        // The extended format keeps its real code at the start of the sub-format, at byte 24.
        if (_format == Extended && chunk.Length >= 26)
            _format = BinaryPrimitives.ReadUInt16LittleEndian(chunk[24..]);
    }
}

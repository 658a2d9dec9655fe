using System.Buffers.Binary;
using System.Text;

namespace Ferrow;

/// <summary>Reads uncompressed WAV files of 8, 16, 24 or 32 bits, integer or floating point.</summary>
internal sealed class WavReader : ISoundReader
{
    private const int WholeNumbers = 1,
        Fractions = 3,
        Extended = 0xFFFE;

    private readonly byte[] _file;
    private readonly int _end;
    private int _at;
    private int _format;
    private int _bytes;

    public WavReader(byte[] file)
    {
        _file = file;
        if (file.Length < 12 || !IsAt(0, "RIFF") || !IsAt(8, "WAVE"))
            throw new InvalidDataException("this is no WAV file");
        int length = FindSamples();
        if (Channels == 0 || Rate <= 0)
            throw new InvalidDataException("its format is not valid");
        if (_format is not (WholeNumbers or Fractions) || _bytes is < 1 or > 4 || (_format == Fractions && _bytes != 4))
            throw new NotSupportedException(
                $"sound of format {_format} with {_bytes * 8} bits is not read; convert it: "
                    + "ffmpeg -i old.wav -c:a pcm_s16le new.wav"
            );
        Samples = length / (_bytes * Channels);
        _end = _at + Samples * _bytes * Channels;
    }

    public int Channels { get; private set; }
    public int Rate { get; private set; }
    public int Samples { get; }

    public void Read(int firstSample, Span<short> into)
    {
        int at = _at + firstSample * Channels * _bytes;
        for (int i = 0; i < into.Length && at < _end; i++, at += _bytes)
            into[i] = ValueAt(_file.AsSpan(at, _bytes));
    }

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
    private int FindSamples()
    {
        for (_at = 12; _at + 8 <= _file.Length; )
        {
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(_file.AsSpan(_at + 4));
            int start = _at + 8;
            if (IsAt(_at, "data"))
            {
                _at = start;
                return (int)Math.Min(size, (uint)(_file.Length - start));
            }
            if (IsAt(_at, "fmt ") && start + 16 <= _file.Length)
                ReadFormat(_file.AsSpan(start));
            if (size > _file.Length - start)
                break;
            _at = start + (int)size + (int)(size & 1);
        }
        throw new InvalidDataException("it holds no samples");
    }

    private void ReadFormat(ReadOnlySpan<byte> chunk)
    {
        _format = BinaryPrimitives.ReadUInt16LittleEndian(chunk);
        Channels = BinaryPrimitives.ReadUInt16LittleEndian(chunk[2..]);
        Rate = BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]);
        _bytes = (BinaryPrimitives.ReadUInt16LittleEndian(chunk[14..]) + 7) / 8; // 20 bits are stored in 3 bytes
        if (_format == Extended && chunk.Length >= 26)
            _format = BinaryPrimitives.ReadUInt16LittleEndian(chunk[24..]);
    }

    private bool IsAt(int place, string mark) => _file.AsSpan(place, 4).SequenceEqual(Encoding.ASCII.GetBytes(mark));
}

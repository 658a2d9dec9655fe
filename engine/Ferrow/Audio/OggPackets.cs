using System.Buffers.Binary;
using NVorbis.Contracts;

namespace Ferrow;

/// <summary>
/// The Ogg container (demuxer): hands a file's packets to the Vorbis decoder and seeks among them. The library's own container
/// is not used because its seek misses on the first page, throws on the last and can loop for ever.
/// </summary>
internal sealed class OggPackets(byte[] file) : IPacketProvider
{
    public const int PageHeaderLength = 27;

    private const int HeaderPackets = 3;

    private readonly List<ReadOnlyMemory<byte>> _packets = Split(file);
    private long[]? _firstSamples; // of each packet
    private int _next;

    public bool CanSeek => true;
    public int StreamSerial => 0;

    /// <summary>The length in samples: the last granule position of the file's pages.</summary>
    public static long CountSamples(byte[] file) =>
        Pages(file).Select(page => BinaryPrimitives.ReadInt64LittleEndian(page.Span[6..])).Append(0).Max();

    /// <summary>The whole pages from the start of the file, up to the first damaged one.</summary>
    public static IEnumerable<ReadOnlyMemory<byte>> Pages(byte[] file)
    {
        for (int at = 0; PageLength(file.AsSpan(at)) is var length and > 0; at += length)
            yield return file.AsMemory(at, length);
    }

    public long GetGranuleCount() => CountSamples(file);

    public IPacket? PeekNextPacket() => _next < _packets.Count ? new Packet(_packets[_next]) : null;

    public IPacket? GetNextPacket() => _next < _packets.Count ? new Packet(_packets[_next++]) : null;

    /// <summary>Goes to the packet before the one that holds the sample, which the decoder needs for the overlap.</summary>
    public long SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount)
    {
        _firstSamples ??= FindFirstSamples(getPacketGranuleCount);
        int index = _firstSamples.Length - 1;
        while (_firstSamples[index] > granulePos)
            index--;
        if (index == _packets.Count)
            throw new EndOfStreamException("The file holds fewer samples than it claims.");
        _next = index - 1;
        return _firstSamples[index];
    }

    private static int PageLength(ReadOnlySpan<byte> rest)
    {
        if (rest.Length < PageHeaderLength || !rest.StartsWith("OggS"u8) || rest.Length < PageHeaderLength + rest[26])
            return 0;
        int length = PageHeaderLength + rest[26];
        foreach (byte segmentLength in rest[PageHeaderLength..length])
            length += segmentLength;
        return length <= rest.Length ? length : 0;
    }

    /// <summary>A packet ends with its first segment shorter than 255 bytes, and may go on over several pages.</summary>
    private static List<ReadOnlyMemory<byte>> Split(byte[] file)
    {
        List<ReadOnlyMemory<byte>> packets = [];
        ReadOnlyMemory<byte> begun = default;
        foreach (ReadOnlyMemory<byte> page in Pages(file))
        {
            int start = PageHeaderLength + page.Span[26];
            int end = start;
            foreach (byte segmentLength in page.Span[PageHeaderLength..start])
            {
                end += segmentLength;
                if (segmentLength == byte.MaxValue)
                    continue;
                packets.Add(Join(begun, page[start..end]));
                begun = default;
                start = end;
            }
            begun = Join(begun, page[start..end]);
        }
        return packets;
    }

    private static ReadOnlyMemory<byte> Join(ReadOnlyMemory<byte> head, ReadOnlyMemory<byte> tail) =>
        head.IsEmpty ? tail : (byte[])[.. head.Span, .. tail.Span];

    /// <summary>One entry more than there are packets. The first audio packet only primes the overlap and yields nothing.</summary>
    private long[] FindFirstSamples(GetPacketGranuleCount countSamples)
    {
        var firstSamples = new long[_packets.Count + 1];
        for (int i = HeaderPackets + 1; i < _packets.Count; i++)
            firstSamples[i + 1] = firstSamples[i] + countSamples(new Packet(_packets[i]));
        return firstSamples;
    }

    private sealed class Packet(ReadOnlyMemory<byte> data) : NVorbis.DataPacket
    {
        private int _at;

        protected override int TotalBits => data.Length * 8;

        public override void Reset()
        {
            _at = 0;
            base.Reset();
        }

        protected override int ReadNextByte() => _at < data.Length ? data.Span[_at++] : -1;
    }
}

using NVorbis.Contracts;

namespace Ferrow;

/// <summary>
/// The Ogg container (demuxer): hands the packets of one of a file's streams to the Vorbis decoder and seeks among them. The
/// library's own container is not used because its seek misses on the first page, throws on the last and can loop for ever.
/// </summary>
internal sealed class OggPackets : IPacketProvider
{
    private const int HeaderPackets = 3;

    /// <summary>
    /// A comment header without comments. It takes the place of the file's own, which may hold megabytes of cover art.
    /// </summary>
    private static readonly byte[] _noComments = [3, .. "vorbis"u8, 0, 0, 0, 0, 0, 0, 0, 0, 1];

    private readonly byte[] _file;
    private readonly int _serial;
    private readonly List<ReadOnlyMemory<byte>> _packets;
    private long[]? _firstSamples; // of each packet
    private int _next;

    /// <summary>Opens a stream; throws if its headers are damaged.</summary>
    public OggPackets(byte[] file, int serial)
    {
        _file = file;
        _serial = serial;
        _packets = Split(PagesOf(file, serial));
        if (_packets.Count < HeaderPackets)
            throw new InvalidDataException("its headers are missing");
        _packets[1] = _noComments;
        VorbisSetup.Check(NewPacket(HeaderPackets - 1));
    }

    public bool CanSeek => true;
    public int StreamSerial => _serial;

    /// <summary>The length in samples: the last granule position of the stream's pages.</summary>
    public static long CountSamples(byte[] file, int serial) =>
        PagesOf(file, serial).Select(static page => page.Granule).Append(0).Max();

    /// <summary>Whether the checksums of the headers are right. On damaged ones the decoder could run out of memory.</summary>
    public static bool HasIntactHeaders(byte[] file, int serial) =>
        PagesOf(file, serial).TakeWhile(static page => page.Granule <= 0).All(static page => page.IsIntact);

    /// <summary>Whether no page of the stream is missing or damaged.</summary>
    public static bool IsWhole(byte[] file, int serial)
    {
        int number = 0;
        bool isLast = false;
        foreach (OggPage page in PagesOf(file, serial))
        {
            if (page.Number != number++ || !page.IsIntact)
                return false;
            isLast = page.IsLast;
        }
        return isLast;
    }

    public long GetGranuleCount() => CountSamples(_file, _serial);

    public IPacket? PeekNextPacket() => _next < _packets.Count ? NewPacket(_next) : null;

    public IPacket? GetNextPacket() => _next < _packets.Count ? NewPacket(_next++) : null;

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

    private static IEnumerable<OggPage> PagesOf(byte[] file, int serial) =>
        OggPage.AllOf(file).Where(page => page.Serial == serial);

    /// <summary>A packet ends with its first segment shorter than 255 bytes, and may go on over several pages.</summary>
    private static List<ReadOnlyMemory<byte>> Split(IEnumerable<OggPage> pages)
    {
        List<ReadOnlyMemory<byte>> packets = [];
        ReadOnlyMemory<byte> begun = default;
        foreach (OggPage page in pages)
        {
            int start = 0;
            int end = 0;
            foreach (byte segmentLength in page.SegmentLengths)
            {
                end += segmentLength;
                if (segmentLength == byte.MaxValue)
                    continue;
                packets.Add(Join(begun, page.Body[start..end]));
                begun = default;
                start = end;
            }
            begun = Join(begun, page.Body[start..end]);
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
            firstSamples[i + 1] = firstSamples[i] + countSamples(NewPacket(i));
        return firstSamples;
    }

    private Packet NewPacket(int index) => new(_packets[index], isHeader: index < HeaderPackets);

    private sealed class Packet(ReadOnlyMemory<byte> data, bool isHeader) : NVorbis.DataPacket
    {
        private int _at;

        protected override int TotalBits => data.Length * 8;

        public override void Reset()
        {
            _at = 0;
            base.Reset();
        }

        /// <summary>An audio packet may end early. In a header the decoder would go on reading zeros for ever.</summary>
        protected override int ReadNextByte()
        {
            if (_at < data.Length)
                return data.Span[_at++];
            return isHeader ? throw new InvalidDataException("a header breaks off") : -1;
        }
    }
}

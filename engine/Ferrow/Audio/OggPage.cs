using System.Buffers.Binary;

namespace Ferrow;

/// <summary>A page of an Ogg file. The container may interleave the pages of several streams, which their serials tell apart.</summary>
internal readonly struct OggPage(ReadOnlyMemory<byte> data)
{
    private const int HeaderLength = 27;
    private const int ChecksumOffset = 22;

    private static readonly uint[] _checksums = [.. Enumerable.Range(0, 256).Select(static value => ChecksumOf((uint)value))];

    /// <summary>Whether it begins a stream. All streams begin before any of them goes on.</summary>
    public bool IsFirst => (data.Span[5] & 2) != 0;

    public bool IsLast => (data.Span[5] & 4) != 0;

    /// <summary>In Vorbis, the number of samples up to the end of the page; 0 for the headers, -1 if no packet ends here.</summary>
    public long Granule => BinaryPrimitives.ReadInt64LittleEndian(data.Span[6..]);

    public int Serial => BinaryPrimitives.ReadInt32LittleEndian(data.Span[14..]);

    /// <summary>Its place in its stream, from 0.</summary>
    public int Number => BinaryPrimitives.ReadInt32LittleEndian(data.Span[18..]);

    public ReadOnlySpan<byte> SegmentLengths => data.Span[HeaderLength..(HeaderLength + data.Span[26])];

    public ReadOnlyMemory<byte> Body => data[(HeaderLength + data.Span[26])..];

    /// <summary>Whether its checksum is right.</summary>
    public bool IsIntact
    {
        get
        {
            uint sum = Add(0, data.Span[..ChecksumOffset]);
            sum = Add(sum, [0, 0, 0, 0]);
            sum = Add(sum, data.Span[(ChecksumOffset + 4)..]);
            return sum == BinaryPrimitives.ReadUInt32LittleEndian(data.Span[ChecksumOffset..]);
        }
    }

    /// <summary>The whole pages of a file. What lies between them, as after damage, is skipped.</summary>
    public static IEnumerable<OggPage> AllOf(byte[] file)
    {
        int at = 0;
        while (file.AsSpan(at).IndexOf("OggS"u8) is var skipped and >= 0)
        {
            at += skipped;
            int length = LengthOf(file.AsSpan(at));
            if (length > 0)
                yield return new OggPage(file.AsMemory(at, length));
            at += Math.Max(length, 1);
        }
    }

    /// <summary>0 for a page that breaks off.</summary>
    private static int LengthOf(ReadOnlySpan<byte> rest)
    {
        if (rest.Length < HeaderLength || rest.Length < HeaderLength + rest[26])
            return 0;
        int length = HeaderLength + rest[26];
        foreach (byte segmentLength in rest[HeaderLength..length])
            length += segmentLength;
        return length <= rest.Length ? length : 0;
    }

    private static uint Add(uint sum, ReadOnlySpan<byte> bytes)
    {
        foreach (byte value in bytes)
            sum = sum << 8 ^ _checksums[sum >> 24 ^ value];
        return sum;
    }

    private static uint ChecksumOf(uint value)
    {
        uint sum = value << 24;
        for (int bit = 0; bit < 8; bit++)
            sum = sum << 1 ^ ((sum >> 31) * 0x04C11DB7);
        return sum;
    }
}

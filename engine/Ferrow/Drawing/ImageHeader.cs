using System.Buffers.Binary;

namespace Ferrow;

/// <summary>
/// Reads the image size from a PNG or JPEG header. Impossible sizes are refused, because a corrupt one could allocate all of the
/// machine's memory.
/// </summary>
internal static class ImageHeader
{
    public const int PngHeaderEnd = 33; // signature, length, "IHDR", 13 bytes, checksum

    private const int LargestSide = 16384; // the usual GPU limit for textures
    private const int BestDeflateRatio = 1032;
    private const int MostJpegPixelsInAByte = 512; // each 8x8 block takes at least one bit

    public static (int Width, int Height) Read(Stream file)
    {
        Span<byte> start = stackalloc byte[PngHeaderEnd];
        start = start[..file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false)];
        (int width, int height) = start switch
        {
            [0x89, (byte)'P', (byte)'N', (byte)'G', ..] when start.Length == PngHeaderEnd => ReadPng(start, file.Length),
            [0xFF, 0xD8, ..] => ReadJpeg(file),
            _ => throw new InvalidDataException("this is neither PNG nor JPEG"),
        };
        if (width < 1 || height < 1)
            throw new InvalidDataException($"a picture cannot have {width} by {height} pixels");
        if (width > LargestSide || height > LargestSide)
            throw new NotSupportedException(
                $"it has {width} by {height} pixels, and {LargestSide} are the most in each direction: make it smaller"
            );
        return (width, height);
    }

    private static (int, int) ReadPng(ReadOnlySpan<byte> start, long fileLength)
    {
        if (Checksum(start[12..29]) != BinaryPrimitives.ReadUInt32BigEndian(start[29..]))
            throw new InvalidDataException("its size has been damaged");
        int width = BinaryPrimitives.ReadInt32BigEndian(start[16..]);
        int height = BinaryPrimitives.ReadInt32BigEndian(start[20..]);
        int channels = start[25] switch
        {
            2 => 3, // RGB
            4 => 2, // grey and alpha
            6 => 4, // RGBA
            _ => 1, // grey, or a palette index
        };
        double unpackedBytes = (double)width * height * channels * start[24] / 8;
        return unpackedBytes <= fileLength * BestDeflateRatio
            ? (width, height)
            : throw new InvalidDataException("most of it is missing");
    }

    /// <summary>Skips segments up to the start-of-frame marker.</summary>
    private static (int, int) ReadJpeg(Stream file)
    {
        Span<byte> part = stackalloc byte[9]; // marker, type, length, bits, height, width
        for (long at = 2; ; )
        {
            file.Position = at;
            file.ReadExactly(part);
            if (part[0] != 0xFF)
                throw new InvalidDataException("one of its parts is damaged");
            if (part[1] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                break;
            at += part[1] == 0xFF ? 1 : 2 + BinaryPrimitives.ReadUInt16BigEndian(part[2..]); // markers may be padded with 0xFF
        }
        int width = BinaryPrimitives.ReadUInt16BigEndian(part[7..]);
        int height = BinaryPrimitives.ReadUInt16BigEndian(part[5..]);
        return (long)width * height <= file.Length * MostJpegPixelsInAByte
            ? (width, height)
            : throw new InvalidDataException("most of it is missing");
    }

    private static uint Checksum(ReadOnlySpan<byte> data)
    {
        uint sum = uint.MaxValue;
        foreach (byte value in data)
        {
            sum ^= value;
            for (int bit = 0; bit < 8; bit++)
                sum = sum >> 1 ^ ((sum & 1) == 0 ? 0 : 0xEDB88320);
        }
        return ~sum;
    }
}

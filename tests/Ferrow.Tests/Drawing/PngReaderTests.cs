/*
 * Checks the PNG decoder against files that the test encodes itself. Write filters raw rows,
 * compresses them and wraps them in chunks, using Paeth and WriteChunk. The tests then decode the
 * result whole, cut short, or with a header that claims another size.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Ferrow.Tests;

public class PngReaderTests
{
    /// <summary>Every row filter, with and without alpha, compared with the original pixels.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void Every_row_filter_is_decoded(int channels)
    {
        // Ten rows take each of the five filters twice, since Write picks the filter by y % 5.
        const int Width = 21,
            Height = 10;
        var random = new Random(3);
        var rows = new byte[Height][];
        for (int y = 0; y < Height; y++)
            random.NextBytes(rows[y] = new byte[Width * channels]);

        var pixels = new uint[Width * Height];
        Assert.True(PngReader.TryDecode(new MemoryStream(Write(rows, Width, channels)), pixels));
        for (int y = 0; y < Height; y++)
        for (int x = 0; x < Width; x++)
        {
            ReadOnlySpan<byte> wanted = rows[y].AsSpan(x * channels, channels);
            // The decoder stores the bottom row first, while the file starts at the top. A pixel
            // holds red in its lowest byte and alpha in its highest, and alpha is 255 when the
            // file has none.
            uint pixel = pixels[(Height - 1 - y) * Width + x];
            Assert.Equal(
                (wanted[0], wanted[1], wanted[2], channels == 4 ? wanted[3] : (byte)255),
                ((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16), (byte)(pixel >> 24))
            );
        }
    }

    [Fact]
    public void A_truncated_file_is_refused_and_never_gives_a_partial_image()
    {
        byte[] file = Write([new byte[40], new byte[40]], 10, 4);
        // The closing IEND chunk takes 12 bytes: length, kind and checksum. A cut inside it would
        // leave the pixel data complete, so the loop stops before.
        for (int length = 0; length < file.Length - 12; length++)
        {
            byte[] cut = file[..length];
            // A cut file may be refused by a false result or by one of the two exceptions. If
            // decoding succeeds, Assert.False throws, and that exception is recorded and fails the
            // next line.
            Exception? failure = Record.Exception(() => Assert.False(PngReader.TryDecode(new MemoryStream(cut), new uint[20])));
            Assert.True(failure is null or InvalidDataException or EndOfStreamException, $"{length}: {failure}");
        }
    }

    [Fact]
    public void A_tiny_file_that_claims_a_huge_size_is_refused_before_memory_is_reserved()
    {
        // 16384 by 16384 RGBA pixels, with a correct header checksum.
        byte[] file = Write([new byte[40]], 10, 4);
        // The header's content starts at 16, after 8 bytes of signature, 4 of length and 4 of
        // kind. The 17 bytes cover its 13 bytes of content and the checksum.
        Convert.FromHexString("00004000000040000806000000A9C81084").CopyTo(file, 16);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal("most of it is missing", Assert.Throws<InvalidDataException>(() => ImageFile.Decode(file)).Message);
        // The claimed image would need 1 GiB, so a limit of one megabyte shows that the refusal
        // came first. The counter covers this thread alone, so tests running beside it don't
        // disturb it.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    /// <summary>Encodes the rows with each of the five filters in turn.</summary>
    private static byte[] Write(byte[][] rows, int width, int channels)
    {
        using var packed = new MemoryStream();
        // The inner using closes the compressor before packed is read, because the last compressed
        // bytes are written on closing.
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            for (int y = 0; y < rows.Length; y++)
            {
                int filter = y % 5;
                zlib.WriteByte((byte)filter);
                for (int i = 0; i < rows[y].Length; i++)
                {
                    // Predictions use the raw neighbours, not the filtered ones. Left means the
                    // same channel one pixel back, and neighbours beyond the edge count as 0.
                    int left = i >= channels ? rows[y][i - channels] : 0,
                        above = y > 0 ? rows[y - 1][i] : 0;
                    int corner = i >= channels && y > 0 ? rows[y - 1][i - channels] : 0;
                    int guess = filter switch
                    {
                        1 => left,
                        2 => above,
                        3 => (left + above) / 2,
                        4 => Paeth(left, above, corner),
                        _ => 0,
                    };
                    // The difference wraps at 256: 5 - 10 is stored as 251, and the reader gets
                    // 251 + 10 = 261, which is 5 again.
                    zlib.WriteByte((byte)(rows[y][i] - guess));
                }
            }

        using var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        byte[] header = [0, 0, 0, 0, 0, 0, 0, 0, 8, (byte)(channels == 4 ? 6 : 2), 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), rows.Length);
        WriteChunk(file, "IHDR"u8, header);
        byte[] pixels = packed.ToArray();
        // The compressed stream is split over two chunks, so the reader has to join them before or
        // while it unpacks.
        WriteChunk(file, "IDAT"u8, pixels.AsSpan(0, pixels.Length / 2));
        WriteChunk(file, "IDAT"u8, pixels.AsSpan(pixels.Length / 2));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    private static int Paeth(int left, int above, int corner)
    {
        int guess = left + above - corner;
        // MinBy keeps the first of equals, which gives the tie order PNG demands: left, above,
        // corner. For left 0, above 15 and corner 10 the guess is 5; left and corner are both 5
        // away, and left wins.
        return new[] { left, above, corner }.MinBy(value => Math.Abs(guess - value));
    }

    private static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> content)
    {
        byte[] length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, content.Length);
        file.Write(length);
        file.Write(kind);
        file.Write(content);
        file.Write(new byte[4]); // the chunk checksum, which the reader ignores in favour of the compressed data's own
    }
}

/*
 * Checks WavReader on small WAV files that are built in memory, one sample long and with an
 * odd-sized foreign chunk ahead of the format. One test reads the same loudness from each
 * supported encoding; the other cuts a file at nearly every length and tries unsupported data.
 */
using System.Text;

namespace Ferrow.Tests;

public class WavReaderTests
{
    /// <summary>
    /// Each row encodes 0.5: 8-bit samples are unsigned around 128, so 192 is 64/128; the others
    /// are little-endian, 0x4000, 0x400007 and the float 0x3F000000.
    /// </summary>
    [Theory]
    [InlineData(1, 8, new byte[] { 192 })]
    [InlineData(1, 16, new byte[] { 0, 64 })]
    [InlineData(1, 24, new byte[] { 7, 0, 64 })]
    [InlineData(3, 32, new byte[] { 0, 0, 0, 0x3F })]
    public void Every_common_kind_of_sample_is_read(short format, short bits, byte[] half)
    {
        var reader = new WavReader(File(format, bits, half));
        var sample = new short[2];
        reader.Read(0, sample);
        Assert.Equal((1, 44100, 1), (reader.Channels, reader.Rate, reader.Samples));
        // Rounding to a multiple of 8 absorbs small differences between the conversions. The
        // second value stays 0 because the file holds one sample.
        Assert.Equal([16384, 0], sample.Select(value => (int)MathF.Round(value / 8f) * 8));
    }

    [Fact]
    public void A_damaged_file_is_refused_with_a_reason_and_never_a_crash()
    {
        byte[] file = File(1, 16, [0, 64]);
        // The file has 58 bytes, so the longest cut is 56: complete headers without a sample. An
        // exception of another type fails the test.
        for (int length = 0; length < file.Length - 1; length++)
        {
            byte[] cut = file[..length];
            try
            {
                Assert.Equal(0, new WavReader(cut).Samples);
            }
            catch (InvalidDataException) { }
        }
        Assert.Throws<NotSupportedException>(() => new WavReader(File(85, 16, [0, 0])));
        Assert.Throws<InvalidDataException>(() => new OggReader(file));
    }

    private static byte[] File(short format, short bits, byte[] samples)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.ASCII);
        writer.Write("RIFF"u8);
        writer.Write(0);
        writer.Write("WAVEjunk"u8);
        writer.Write(3);
        writer.Write(new byte[4]); // three bytes and one of padding
        writer.Write("fmt "u8);
        writer.Write(16);
        writer.Write(format);
        writer.Write((short)1);
        writer.Write(44100);
        writer.Write(44100 * bits / 8);
        writer.Write((short)(bits / 8));
        writer.Write(bits);
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
        return stream.ToArray();
    }
}

/*
 * Checks that sound files with foreign streams, damage or unsupported formats are either played or
 * replaced by silence with a helpful report. The inputs are made from real samples by changing
 * single bytes, cutting them or weaving in Ogg pages built by hand. Most tests write such a file,
 * call Begin, find the clip and look at chunks of its stream. Where exact samples matter, a second
 * reader of the same data supplies the expected ones.
 */
using System.Buffers.Binary;

namespace Ferrow.Tests;

/// <summary>Sound files as other programs write them.</summary>
public class SoundFileTests : ContentTest
{
    /// <summary>
    /// Must stay above the dictionary below, since static fields are initialised in the order of
    /// the text and the dictionary copies these bytes.
    /// </summary>
    private static readonly byte[] _bell = Sample("bell.ogg");

    /// <summary>
    /// The damaged tag claims at least 0x20000000 bytes, about 537 million, which a reader must not
    /// allocate on trust. In the WAV files, byte 20 is the low byte of the format code and byte 22
    /// that of the channel count, provided that the "fmt " chunk comes first.
    /// </summary>
    private static readonly Dictionary<string, byte[]> _unplayable = new()
    {
        ["Opus.ogg"] = Page(serial: 1, flags: 2, "OpusHead"u8),
        ["Chained.ogg"] = [.. _bell, .. _bell],
        ["Tag.ogg"] = Change(_bell, at: _bell.AsSpan().IndexOf("\u0003vorbis"u8) + 10, 0x20), // of a tag's length of 4 bytes, the top one
        ["Surround.wav"] = Change(Sample("drum.wav"), at: 22, 6),
        ["Packed.wav"] = Change(Sample("drum.wav"), at: 20, 85),
    };

    [Fact]
    public void A_Vorbis_stream_plays_whatever_other_streams_surround_it()
    {
        // Every Ogg page starts with "OggS", so the search begins at 1 to pass over the first
        // page's own mark; adding 1 turns the result back into an offset in the whole file.
        int secondPage = 1 + _bell.AsSpan(1).IndexOf("OggS"u8);
        byte[] cover = Page(serial: 7, flags: 2, "\u0080theora"u8);
        byte[] more = Page(serial: 7, flags: 4, "picture"u8);
        OggReader reader = new([.. cover, .. _bell[..secondPage], .. more, .. _bell[secondPage..], .. more]);
        OggReader plain = new(_bell);

        Assert.Equal((plain.Samples, plain.Channels, plain.Rate), (reader.Samples, reader.Channels, reader.Rate));
        Assert.Equal(Read(plain), Read(reader));
    }

    [Theory]
    [InlineData("Opus.ogg", "it holds Opus sound; convert it")]
    [InlineData("Chained.ogg", "several sounds one after another")]
    [InlineData("Tag.ogg", "the file is damaged")]
    [InlineData("Surround.wav", "mix it down")]
    [InlineData("Packed.wav", "convert it")]
    public void A_sound_that_cannot_be_played_is_silent_and_reported_with_its_name_and_the_remedy(string file, string reason)
    {
        Write("Sounds/" + file, _unplayable[file]);
        Begin();
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        string name = Path.GetFileNameWithoutExtension(file);
        AudioClip clip = Assets.Find<AudioClip>("Sounds/" + name)!;

        Assert.Equal(name, clip.Name);
        Assert.False(clip.Stream.GetChunk(0, mayWait: true).AsSpan().ContainsAnyExcept((short)0));
        // The limit of 10 MB fails a reader that believes the length claimed in Tag.ogg. Only
        // allocations of this thread are counted.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocated, 0, 10_000_000);
        string report = Assert.Single(Log.Lines).Text;
        Assert.StartsWith($"Sounds/{file}: ", report);
        Assert.Contains(reason, report);
    }

    [Fact]
    public void A_sound_with_a_missing_or_changed_page_plays_on_with_a_warning()
    {
        byte[] organ = Sample("organ.ogg");
        Write("Cut.ogg", organ[..(organ.Length / 2)]);
        Write("Changed.ogg", Change(organ, at: organ.Length / 2, (byte)~organ[organ.Length / 2]));
        Begin();
        // Both files are damaged at the middle, and chunk 2 lies well before it, so real sound
        // must come out. The complement used above differs from the old byte whatever its value.
        foreach (string name in (string[])["Cut", "Changed"])
            Assert.True(Assets.Find<AudioClip>(name)!.Stream.GetChunk(2, mayWait: true).AsSpan().ContainsAnyExcept((short)0));

        Assert.Equal(["Cut.ogg", "Changed.ogg"], Log.Lines.Select(static line => line.Text.Split(':')[0]));
    }

    [Theory]
    [InlineData("Organ.ogg")]
    [InlineData("Hum.wav")]
    public void A_long_sound_takes_memory_only_while_it_is_played(string file)
    {
        byte[] data = file == "Hum.wav" ? Hum() : OrganWithLongCover();
        ISoundReader whole = file == "Hum.wav" ? new WavReader(data) : new OggReader(data);
        Write("Sounds/" + file, data);
        Begin();
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        AudioClip clip = Assets.Find<AudioClip>("Sounds/" + Path.GetFileNameWithoutExtension(file))!;

        // Half the file's size is too little for a copy of the file, let alone for its decoded
        // samples.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocated, 0, data.Length / 2);
        Assert.Equal((whole.Samples, whole.Channels, whole.Rate), (clip.Samples, clip.Channels, clip.Rate));
        // The second round reads the same chunk after Trim has returned true, so it must be
        // decoded afresh and still match.
        for (int round = 0; round < 2; round++)
        {
            var expected = new short[SoundStream.ChunkLength * whole.Channels];
            whole.Read(SoundStream.ChunkLength, expected);
            Assert.Equal(expected, clip.Stream.GetChunk(1, mayWait: true));
            Assert.True(SpinWait.SpinUntil(clip.Stream.Trim, TimeSpan.FromSeconds(30)));
        }
    }

    private static byte[] OrganWithLongCover()
    {
        byte[] organ = Sample("organ.ogg");
        // The cover has to go in where a page starts, or it would split a page of the organ. Its
        // 1000 pages have 28 bytes of header and 250 of content each, 278,000 bytes in all.
        int middle = organ.Length / 2 + organ.AsSpan(organ.Length / 2).IndexOf("OggS"u8);
        IEnumerable<byte> cover = Enumerable
            .Repeat(Page(serial: 7, flags: 0, new byte[250]), 1000)
            .SelectMany(static page => page);
        return [.. Page(serial: 7, flags: 2, "\u0080theora"u8), .. organ[..middle], .. cover, .. organ[middle..]];
    }

    private static byte[] Hum()
    {
        byte[] hum = [.. Sample("drum.wav"), .. Enumerable.Range(0, 250_000).Select(static value => (byte)(value / 7))];
        // The length field follows the four letters of "data". With the largest int in it, the
        // bytes appended above count as samples too.
        BinaryPrimitives.WriteInt32LittleEndian(hum.AsSpan(hum.AsSpan().IndexOf("data"u8) + 4), int.MaxValue); // to the file's end
        return hum;
    }

    private static byte[] Sample(string file) => File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Content/Fair", file));

    private static byte[] Change(byte[] file, int at, byte value)
    {
        byte[] changed = [.. file];
        changed[at] = value;
        return changed;
    }

    /// <summary>An Ogg page with one packet. Its checksum is left out, since nobody reads a stream that is not played.</summary>
    private static byte[] Page(int serial, byte flags, ReadOnlySpan<byte> packet)
    {
        // The 20 zero bytes cover offsets 6 to 25, among them the serial number, which is filled
        // in at 14. Then come the number of segments, 1, and its length. A packet must stay below
        // 255 bytes, since in Ogg a segment of 255 means that the packet goes on.
        byte[] page = [.. "OggS"u8, 0, flags, .. new byte[20], 1, (byte)packet.Length, .. packet];
        BinaryPrimitives.WriteInt32LittleEndian(page.AsSpan(14), serial);
        return page;
    }

    private static short[] Read(OggReader reader)
    {
        var samples = new short[reader.Samples * reader.Channels];
        reader.Read(0, samples);
        return samples;
    }
}

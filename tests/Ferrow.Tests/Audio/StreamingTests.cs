/*
 * Checks that long sounds are decoded in chunks on demand, that chunks and decoders are given up
 * when idle, and that a mix for a device does not wait for decoding. Some tests use OggReader or
 * SoundStream directly on a real organ recording. The others play a clip through Audio.Mix, with a
 * reader that counts its calls or one that blocks until the test lets it go on. Buffers for Mix
 * are stereo, so 200 floats are 100 samples of time.
 */
namespace Ferrow.Tests;

public class StreamingTests : EngineTest
{
    private const int Chunk = SoundStream.ChunkLength;

    // 25 s of a rising tone.
    private static readonly byte[] _organ = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Content/Fair/organ.ogg"));

    [Fact]
    public void Entering_a_clip_anywhere_gives_the_samples_of_playing_it_through()
    {
        OggReader reader = new(_organ);
        var whole = new short[reader.Samples * reader.Channels];
        reader.Read(0, whole);
        Assert.Equal(25 * 44100, reader.Samples);
        Assert.True(whole.AsSpan(^100).ContainsAnyExcept((short)0));

        SoundStream stream = new(new OggReader(_organ));
        int last = (reader.Samples - 1) / Chunk;
        // Going backwards makes each chunk an entry at a new place instead of a continuation, and
        // the last one is asked for again after the first. The index of the last chunk comes from
        // Samples - 1, so that a length that is an exact multiple of Chunk gives no empty chunk.
        // The final chunk may be short, hence the comparison by its own length; the factor 2
        // stands for the two channels.
        foreach (int index in Enumerable.Range(0, last + 1).Reverse().Append(last))
        {
            short[] chunk = stream.GetChunk(index, mayWait: true)!;
            Assert.True(chunk.AsSpan().SequenceEqual(whole.AsSpan(index * Chunk * 2, chunk.Length)), $"chunk {index}");
            stream.Trim();
            if (index % 10 == 0)
                Assert.True(SpinWait.SpinUntil(stream.Trim, TimeSpan.FromSeconds(30))); // until the decoder is closed
        }
    }

    [Fact]
    public void With_a_device_the_mix_never_blocks_on_a_voice_that_is_still_decoding()
    {
        using ManualResetEventSlim mayDecode = new();
        Run.Sound.IsFedByDevice = true;
        var source = new GameObject("Source").Add<AudioSource>();
        source.Clip = new AudioClip("Slow", new SlowReader(mayDecode));
        source.Time = 170;
        source.Play();

        var mixed = new float[200];
        Audio.Mix(mixed);
        // The reader is still blocked, so the mix returns silence and the source keeps its place
        // at 170 s instead of skipping ahead.
        Assert.Equal((170, 0), (source.Time, mixed[0]));

        mayDecode.Set();
        bool isHeard = SpinWait.SpinUntil(
            () =>
            {
                Audio.Mix(mixed);
                return mixed[0] > 0;
            },
            TimeSpan.FromSeconds(30)
        );
        Assert.True(isHeard);
        // Each poll above mixes 100 samples of time, yet only the one that was heard may move the
        // source: 170 * 48000 + 100 = 8,160,100.
        Assert.Equal(170 * 48000 + 100, source.Sample);
    }

    [Fact]
    public void A_sound_that_has_stopped_gives_up_its_decoder_and_all_chunks_but_the_first()
    {
        var reader = new CountingReader();
        var source = new GameObject("Source").Add<AudioSource>();
        source.Clip = new AudioClip("Short", reader);
        source.IsLooping = true;
        source.Play();
        var second = new float[Audio.Rate * 2];
        for (int i = 0; i < 10; i++)
            Audio.Mix(second);
        // Ten seconds of a looping clip of one second take just three reads, one for each chunk,
        // so chunks are kept while the sound plays.
        Assert.Equal((3, false), (reader.Reads, reader.IsClosed));

        source.Stop();
        // Closing happens in the course of further mixing, so the loop mixes on until it is seen;
        // the bound turns a decoder that stays open into a failure rather than a hang.
        for (int i = 0; i < 10_000 && !reader.IsClosed; i++)
            Audio.Mix(second);
        Assert.True(reader.IsClosed);

        // A late worker may have read a dropped chunk once more before the decoder was closed.
        int readsBefore = reader.Reads;
        source.Play();
        Audio.Mix(second);
        // Of the three chunks the first was kept, so only the other two are read again.
        Assert.Equal(2, reader.Reads - readsBefore);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void With_a_device_a_sound_resumes_at_once_after_a_long_pause(bool pausesAll)
    {
        ManualResetEventSlim mayDecode = new(initialState: true); // not disposed: the worker may outlast the test
        var source = new GameObject("Source").Add<AudioSource>();
        source.Clip = new AudioClip("Slow", new SlowReader(mayDecode));
        source.Time = 100;
        source.Play();
        var second = new float[Audio.Rate * 2];
        Audio.Mix(second);

        Run.Sound.IsFedByDevice = true;
        Audio.IsPaused = pausesAll;
        if (!pausesAll)
            source.Pause();
        for (int i = 0; i < 10; i++)
            Audio.Mix(second);

        // From here a new read would block, so the source can move on only if the chunk at its
        // position was kept through the ten seconds of pause. It started at 100 s and played one
        // second before pausing, which makes 101 seconds plus the 100 samples mixed here.
        mayDecode.Reset();
        Audio.IsPaused = false;
        if (!pausesAll)
            source.Play();
        Audio.Mix(second.AsSpan(0, 200));
        mayDecode.Set();
        Assert.Equal(101 * Audio.Rate + 100, source.Sample);
    }

    [Fact]
    public void The_intact_part_of_a_damaged_file_can_be_read_again()
    {
        byte[] file = [.. _organ];
        file[file.AsSpan().LastIndexOf("OggS"u8) + 9]++; // the last page claims 2^24 more samples
        OggReader reader = new(file);
        var samples = new short[2000];
        // The claimed end lies far behind the real one, so this read finds no sound and yields
        // zeros. The read after it shows that such a failure does not spoil the reader for earlier
        // positions.
        reader.Read(reader.Samples - 2000, samples);
        Assert.False(samples.AsSpan().ContainsAnyExcept((short)0));

        reader.Read(Chunk, samples);
        Assert.True(samples.AsSpan().ContainsAnyExcept((short)0));
    }

    [Fact]
    public void A_file_that_was_cut_off_plays_as_far_as_it_goes()
    {
        OggReader reader = new(_organ[..(_organ.Length / 2)]);
        var end = new short[200];
        reader.Read(reader.Samples - 2000, end);
        Assert.InRange(reader.Samples, 44100, 24 * 44100);
        Assert.True(end.AsSpan().ContainsAnyExcept((short)0));
    }

    private sealed class CountingReader : ISoundReader
    {
        public int Channels => 1;
        public int Rate => 48000;
        public int Samples => Rate; // three chunks
        public int Reads { get; private set; }
        public bool IsClosed { get; private set; }

        public void Read(int firstSample, Span<short> into) => Reads++;

        public void Close() => IsClosed = true;
    }

    private sealed class SlowReader(ManualResetEventSlim mayDecode) : ISoundReader
    {
        public int Channels => 1;
        public int Rate => 48000;
        public int Samples => 180 * Rate;

        public void Read(int firstSample, Span<short> into)
        {
            // The wait ends after 10 s even if nobody sets the event, so a worker cannot hang for
            // good.
            if (!mayDecode.IsSet)
                mayDecode.Wait(TimeSpan.FromSeconds(10));
            into.Fill(1000);
        }
    }
}

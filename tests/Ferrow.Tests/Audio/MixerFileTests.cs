/*
 * Checks how mixer files are read and how their groups, levels and snapshots shape what is heard.
 * A test writes its JSON first and then calls Begin, after which the mixer is found by its path
 * without the ending. The sound tests run one frame at a time and read the outcome from
 * Audio.Heard. Their clips have a known, constant loudness, so the expected values follow by
 * arithmetic from the decibels in the file.
 */
namespace Ferrow.Tests;

public class MixerFileTests : ContentTest
{
    [Fact]
    public void A_source_without_a_group_uses_the_first_group_of_the_projects_mixer()
    {
        Write("game.json", """{ "mixer": "Sounds/Main" }""");
        Write(
            "Sounds/Main.mixer.json",
            """{ "groups": [{ "name": "All" }, { "name": "Bells" }], "levels": { "Volume": "All" } }"""
        );
        GameRun run = Begin();
        Mixer mixer = Assets.Find<Mixer>("Sounds/Main")!;
        mixer.SetLevel("Volume", -20);
        run.Frame(Tick);
        AudioSource plain = new GameObject("Plain").Add<AudioSource>(),
            bell = new GameObject("Bell").Add<AudioSource>();
        bell.Group = mixer.Find("Bells");
        plain.GameObject.Add<AudioListener>();
        var clip = new AudioClip("Half", new HalfLoud(5));

        plain.PlayOnce(clip);
        run.Frame(Tick);
        // The level of -20 dB on "All" is a factor of 0.1, so 0.5 is heard as 0.05. The sound from
        // PlayAt adds another 0.05, and the bell adds its full 0.5, because "Bells" has no parent
        // that would pass the level on: 0.6 in all. The clip lasts 5 s, so the earlier sounds
        // still play when the later ones join.
        Assert.Equal(0.05f, Audio.Heard[100], 0.001f);
        Audio.PlayAt(clip, Vector3.Zero);
        run.Frame(Tick);
        Assert.Equal(0.1f, Audio.Heard[100], 0.001f);
        bell.PlayOnce(clip);
        run.Frame(Tick);
        Assert.Equal(0.6f, Audio.Heard[100], 0.001f);
    }

    [Fact]
    public void A_snapshot_changes_only_the_settings_that_its_file_names()
    {
        Write(
            "Main.mixer.json",
            """{ "groups": [{ "name": "Music" }], "snapshots": [{ "name": "Loud" }, { "name": "Soft", "groups": { "Music": { "volume": -20 } } }] }"""
        );
        GameRun run = Begin();
        Mixer mixer = Assets.Find<Mixer>("Main")!;
        AudioSource source = new GameObject("Tone").Add<AudioSource>();
        source.Group = mixer.Find("Music");
        source.Clip = new AudioClip("Tone", new Buzz());
        source.Play();
        float Peak()
        {
            run.Frame(Tick);
            return Audio.Heard.ToArray().Max();
        }
        float loud = Peak();

        mixer.MoveTo("Soft", 2 * Tick);
        // Peak runs a frame on each call, so these are three successive moments of a move that
        // takes two ticks. The bounds admit a level anywhere between full and a tenth, with 10.1
        // leaving room for rounding. The fourth peak must have settled at -20 dB, and as a filter
        // would weaken this tone further, it also shows that no filter came with the snapshot.
        for (int i = 0; i < 3; i++)
            Assert.InRange(Peak(), loud / 10.1f, loud);
        Assert.Equal(loud / 10, Peak(), 0.0001f);
    }

    [Fact]
    public void A_silenced_group_is_silent_in_the_reverb_as_well()
    {
        Write(
            "Main.mixer.json",
            """
            { "groups": [{ "name": "All" }, { "name": "Bells", "parent": "All" }],
              "snapshots": [{ "name": "Hall", "groups": { "Bells": { "reverb": 1 } } }], "levels": { "Volume": "All" } }
            """
        );
        GameRun run = Begin();
        Mixer mixer = Assets.Find<Mixer>("Main")!;
        var hall = new GameObject("Hall");
        hall.Add<AudioListener>();
        hall.Add<ReverbZone>().Strength = 1;
        AudioSource bell = hall.Add<AudioSource>();
        bell.Group = mixer.Find("Bells");
        mixer.SetLevel("Volume", Mixer.Silence);
        bell.PlayOnce(new AudioClip("Half", new HalfLoud(1)));
        // The silence comes from the parent "All", while the reverb is set on "Bells" itself. Many
        // frames are checked because reverb is heard later than the sound that causes it.
        for (int i = 0; i < 30; i++)
        {
            run.Frame(Tick);
            Assert.All(Audio.Heard.ToArray(), sample => Assert.Equal(0, sample));
        }
    }

    /// <summary>
    /// In the first case both groups exist, but a parent must stand before its children in the
    /// list. Begin accepts the files; the exception comes only when the mixer is looked up.
    /// </summary>
    [Theory]
    [InlineData(
        """{ "groups": [{ "name": "Bells", "parent": "All" }, { "name": "All" }] }""",
        "groups[0].parent: no group called \"All\" stands before \"Bells\""
    )]
    [InlineData(
        """{ "groups": [{ "name": "Bells" }], "levels": { "Volume": "Bell" } }""",
        "levels.Volume: no group is called \"Bell\""
    )]
    [InlineData(
        """{ "groups": [{ "name": "Bells" }], "snapshots": [{ "name": "Night", "groups": { "Bell": {} } }] }""",
        "snapshots: Night: no group is called \"Bell\""
    )]
    public void A_mixer_that_refers_to_an_unknown_group_is_refused(string mixer, string problem)
    {
        Write("Main.mixer.json", mixer);
        Begin();
        Assert.Equal($"Main.mixer.json: {problem}", Assert.Throws<ContentException>(() => Assets.Find<Mixer>("Main")).Message);
    }

    /// <summary>A tone at half the sample rate, which any low-pass filter weakens.</summary>
    private sealed class Buzz : ISoundReader
    {
        public int Channels => 1;
        public int Rate => 48000;
        public int Samples => 10 * Rate;

        public void Read(int firstSample, Span<short> into)
        {
            for (int i = 0; i < into.Length; i++)
                into[i] = (short)(i % 2 == 0 ? 16384 : -16384);
        }
    }
}

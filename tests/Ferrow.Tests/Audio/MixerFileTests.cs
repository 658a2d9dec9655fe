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
        Assert.Equal(0.05f, Audio.Heard[100], 0.001f);
        Audio.PlayAt(clip, Vector3.Zero);
        run.Frame(Tick);
        Assert.Equal(0.1f, Audio.Heard[100], 0.001f);
        bell.PlayOnce(clip);
        run.Frame(Tick);
        Assert.Equal(0.6f, Audio.Heard[100], 0.001f);
    }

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
}

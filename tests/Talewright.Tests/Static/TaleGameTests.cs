/*
 * Calls the static helpers of TaleGame and compares their results, logged warnings or effects on
 * the mixer. The helpers take no game object to work in: they read the settings, managers and
 * camera behind KickStarter, so a test first opens a TestRun and disposes it when the method ends.
 * The callback given to TestRun.Open prepares languages or settings, while later assignments to
 * KickStarter act on the run that is already open.
 */
namespace TLW.Tests;

public class TaleGameTests
{
    /// <summary>
    /// The second formula has as many closing as opening brackets, only in the wrong order, so
    /// counting them is not enough to reject it.
    /// </summary>
    [Theory]
    [InlineData("2^3")]
    [InlineData("1) > (2")]
    public void An_invalid_formula_gives_zero_and_is_reported(string formula)
    {
        using var run = TestRun.Open("Yard");
        Assert.Equal(0, TaleGame.CalculateFormula(formula));
        Assert.Contains(run.Logged(LogKind.Warning), line => line.StartsWith($"Cannot compute formula: {formula}"));
    }

    [Fact]
    public void A_new_object_gets_the_first_free_name()
    {
        using var run = TestRun.Open("Yard");
        Assert.Equal("Door", TaleGame.UniqueName("Door"));
        // The objects are discarded because they only have to exist under these names. With Door
        // and Door2 taken the next name is Door3, as the numbers begin at 2.
        _ = (new GameObject("Door"), new GameObject("Door2"));
        Assert.Equal("Door3", TaleGame.UniqueName("Door"));
    }

    [Theory]
    [InlineData("Use", "key", 0, "Use key")]
    [InlineData("Use", "key", 1, "key Use")]
    [InlineData("", "key", 1, "key")]
    [InlineData("Use", "", 0, "Use")]
    public void Texts_are_joined_in_the_reading_order_of_the_language(string first, string second, int language, string expected)
    {
        // Language 1 reads from right to left, so the same two texts swap places there. An empty
        // text adds no space on either side.
        using var run = TestRun.Open("Yard", _ =>
            KickStarter.speechManager.Languages = [new Language(), new Language { isRightToLeft = true }]
        );
        Assert.Equal(expected, TaleGame.CombineLanguageString(first, second, language));
    }

    [Theory]
    [InlineData(false, CharDirection.Up, 0, 1)]
    [InlineData(false, CharDirection.Left, -1, 0)]
    [InlineData(false, CharDirection.DownRight, 0.7071f, -0.7071f)]
    [InlineData(true, CharDirection.Up, 0, 1)]
    [InlineData(true, CharDirection.DownRight, 0.7071f, -0.7071f)]
    public void A_direction_on_the_screen_is_one_in_the_world(bool isTopDown, CharDirection direction, float x, float z)
    {
        using var run = TestRun.Open("Yard", settings =>
            settings.movingTurning = isTopDown ? MovingTurning.TopDown : settings.movingTurning
        );
        // A camera that looks straight down has no forward direction along the ground, and yet Up
        // still has to give +Z.
        if (isTopDown)
            KickStarter.CameraMainTransform!.Angles = new Vector3(90, 0, 0);
        Vector3 look = TaleGame.GetCharLookVector(direction);
        Assert.Equal((x, 0, z), (look.X, look.Y, look.Z), (a, b) =>
            Vector3.Distance(new(a.Item1, a.Item2, a.Item3), new(b.Item1, b.Item2, b.Item3)) < 0.01f
        );
    }

    [Fact]
    public void In_first_person_a_sideways_look_has_no_bias()
    {
        using var run = TestRun.Open("Yard", settings => settings.cameraPerspective = CameraPerspective.ThreeD);
        // This comparison is exact, unlike the one above with its tolerance of 0.01, so even a
        // tiny bias counts.
        Assert.NotEqual(Vector3.UnitX, TaleGame.GetCharLookVector(CharDirection.Right));
        KickStarter.settingsManager.movementMethod = MovementMethod.FirstPerson;
        Assert.Equal(Vector3.UnitX, TaleGame.GetCharLookVector(CharDirection.Right));
    }

    [Fact]
    public void Rectangles_are_measured_by_the_screens_width_and_counted_from_its_top()
    {
        using var run = TestRun.Open("Yard");
        // The screen is 1280 by 720 here, and 0.1 of its width makes 128 for both sides. The
        // centre (640, 360) less half a side gives (576, 296).
        Assert.Equal(new Rect(576, 296, 128, 128), TaleGame.GUIBox(0.5f, 0.5f, 0.1f));
        // The zero point lies at the bottom left, so y is turned round: 720 - 0 - 64 = 656.
        Assert.Equal(new Rect(-64, 656, 128, 128), TaleGame.GUIBox(Vector2.Zero, 0.1f));
    }

    [Theory]
    [InlineData(0, -80)]
    [InlineData(0.5f, -6.0206f)]
    [InlineData(1, 0)]
    public void Volumes_reach_the_mixer_as_levels(float volume, float decibels)
    {
        using var run = TestRun.Open("Yard", settings => settings.volumeControl = VolumeControl.AudioMixerGroups);
        Mixer mixer = Assets.Find<Mixer>("Sounds/Main")!;
        TaleGame.SetMixerVolume(mixer.Find("Music"), "musicVolume", volume);
        // The level is 20 * log10(volume), about -6.02 for one half. Silence has no finite
        // logarithm and gets -80.
        Assert.Equal(decibels, mixer.GetLevel("musicVolume")!.Value, 3);
    }

    [Fact]
    public void A_sound_goes_through_the_group_of_its_kind_unless_it_has_one()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.volumeControl = VolumeControl.AudioMixerGroups;
            // Only the music group is set, so the speech call can do no more than warn, and the
            // source is still free to take the music group afterwards.
            settings.musicMixerGroup = Assets.Find<Mixer>("Sounds/Main")!.Find("Music");
        });
        AudioSource source = new GameObject("Bell").Add<AudioSource>();
        TaleGame.AssignMixerGroup(source, SoundType.Speech);
        Assert.Contains(run.Logged(LogKind.Warning), line => line.StartsWith("Cannot assign Bell a speech AudioMixerGroup!"));
        TaleGame.AssignMixerGroup(source, SoundType.Music);
        Assert.Equal("Music", source.Group?.Name);
    }
}

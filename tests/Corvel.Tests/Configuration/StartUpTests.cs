/*
 * Checks how the game starts from its settings and how mistakes in them, or in the content, are
 * reported. Mistakes pairs each wrong setting with a part of the message it must lead to, and the
 * theory breaks the settings in one place at a time. Further tests read settings from JSON text,
 * look up players by different names, and check which log messages count as warnings or errors and
 * what prefix they get.
 */
using System.Text.Json;
using TLW;

namespace Corvel.Tests;

public class StartUpTests
{
    /// <summary>
    /// Passes on only the key and the message, both plain strings; the test fetches the action from
    /// Mistakes by its key. As the body is evaluated on access, it may stand before the field it
    /// reads.
    /// </summary>
    public static TheoryData<string, string> WrongSettings => [.. Mistakes.Select(row => (row.Key, row.Value.Message))];

    /// <summary>
    /// Each action spoils one item of the settings just before the start. The messages are
    /// fragments, compared with Contains, that name the item at fault.
    /// </summary>
    private static readonly Dictionary<string, (Action<GameSettings> Make, string Message)> Mistakes = new()
    {
        ["host in lower case"] = (it => it.GameHost = "android", "No IGameHost registered matching the name \"android\""),
        ["host without a build"] = (it => it.GameHost = "Steam", "Failed to convert resolved host SteamGameHost"),
        ["unknown player"] = (it => it.PlayerInfos[2].Name = "Bob", "No player object named \"Bob\" found"),
        ["no dummy"] = (it => it.PlayerInfos.RemoveAt(0), "No dummy player"),
        ["dummy as default"] = (
            it => it.DefaultPlayer = "Nobody",
            "No player named \"Nobody\" (PlayerInfos in GameSettings.json, Id other than 0)"
        ),
        ["unknown ambience"] = (it => it.SceneInfos[0].AmbienceClip = "Rain", "Ambience storage \"Rain\" not found for scene"),
        ["scene without players"] = (it => it.SceneInfos[0].Players = [], "names no players"),
        ["unknown pause music"] = (
            it => it.SoundSettings.PauseMusicClip = "Hum",
            "Music storage for pause music \"Hum\" not found"
        ),
    };

    [Theory, MemberData(nameof(WrongSettings))]
    public void Wrong_settings_stop_the_start_and_name_the_item(string mistake, string message)
    {
        // The failure comes out of Open itself, so there is no run to dispose.
        Exception failure = Assert.ThrowsAny<Exception>(() => StoryRun.Open(configure: Mistakes[mistake].Make));

        Assert.Contains(message, failure.Message);
        // The same message must also be left in App.Failure, not just in the exception.
        Assert.Contains(message, App.Failure);
    }

    [Fact]
    public void The_game_starts_without_a_picture_whose_file_is_damaged()
    {
        // A null entry stands for the damaged picture. The start must pass over it and still
        // register the other assets, such as the sound checked below.
        using var run = StoryRun.Open(configure: _ =>
            Assets.Find<GameObject>("Templates/ExtendedPersistentLogic")!.Get<GameAssetReferences>()!.sprites.Add(null!)
        );
        Assert.True(SettingsResolver.HasAudioClip("Bell"));
    }

    [Fact]
    public void Absent_and_null_keys_keep_their_defaults_and_unknown_keys_are_ignored()
    {
        GameSettings settings = ResourceLoader.LoadGameSettings(
            """{ "ProjectAlias": "x", "TargetFrameRate": null, "SceneInfos": [{ "Name": "A", "RunSpeedModifier": null, "Players": null }] }"""
        );

        SceneInfo scene = Assert.Single(settings.SceneInfos);
        // The walk speed is absent and the run speed is null, yet both keep 1; a null list of
        // players becomes an empty one.
        Assert.Equal((1f, 1f, 0), (scene.WalkSpeedModifier, scene.RunSpeedModifier, scene.Players.Count));
    }

    [Theory]
    [InlineData("{\n  \"IsDevMode\": true\n  \"IsPreRelease\": true\n}", "line 3: '\"' is invalid after a value")]
    [InlineData("{ // A remark\n  \"IsDevMode\": 1 }", ": IsDevMode has a value of the wrong kind")]
    [InlineData(
        """{ "SceneInfos": [{ "Name": "A", "Players": "Ann" }] }""",
        ": SceneInfos[0].Players has a value of the wrong kind"
    )]
    [InlineData("[]", "Cannot read GameSettings: The JSON value could not be converted to Corvel.GameSettings")]
    public void A_slip_in_the_settings_is_reported_with_its_place(string json, string message)
    {
        string report = Assert.Throws<JsonException>(() => ResourceLoader.LoadGameSettings(json)).Message;
        Assert.Contains(message, report);
        // The reader's own wording contains "LineNumber", which must be replaced by the friendlier
        // place and not just be added to.
        Assert.DoesNotContain("LineNumber", report);
    }

    /// <summary>
    /// Besides the full name, a name with a leading underscore and the aliases "A" and "p" are
    /// accepted. Case matters, so "ann" finds nobody, and throwOnError: false turns that into null.
    /// </summary>
    [Theory]
    [InlineData("Ann", "Ann")]
    [InlineData("_Bo", "Bo")]
    [InlineData("A", "Ann")]
    [InlineData("p", "Ann")]
    [InlineData("ann", null)]
    [InlineData("Nobody", null)]
    public void Players_are_found_by_name_list_item_or_alias(string text, string? expected)
    {
        using var run = StoryRun.Open();

        Assert.Equal(expected, SettingsResolver.GetPlayerByNameOrAlias(text, throwOnError: false)?.Name);
    }

    /// <summary>
    /// The last two messages begin alike, but only the one about a scene change is noise, so the
    /// filter may not go by the beginning alone.
    /// </summary>
    [Theory]
    [InlineData("Footsteps: none found", 0)]
    [InlineData("PREFSTORE KEY 'x' is missing", 0)]
    [InlineData("Cannot continue Intro while changing scene - will resume once loading is complete.", 0)]
    [InlineData("Cannot continue Intro at all.", 1)]
    public void Framework_warnings_count_unless_they_are_known_noise(string message, int counted)
    {
        using var run = StoryRun.Open();
        // Clears what the start itself has logged, so that the count covers just the one message.
        Log.Reset();

        TLWDebug.LogWarning(message);

        Assert.Equal(counted, Log.WarningCount);
    }

    [Fact]
    public void A_warning_from_a_scenes_first_moments_names_that_scene()
    {
        // Listens before the story layer does, as the scene's own objects speak before it.
        using var run = StoryRun.Open(configure: _ => Scenes.ActiveChanged += (_, _) => Log.Warning("early"));
        List<string> log = [];
        Ferrow.Log.Written += line => log.Add(line.Text);

        // The warning comes as the active scene changes, and its prefix must already name
        // "Cellar", not the scene being left.
        KickStarter.sceneChanger.ChangeScene("Cellar", saveRoomData: false);
        run.Until(() => Scenes.Active.Name == "Cellar");

        Assert.Contains("Cellar: early", log);
    }

    [Fact]
    public void A_throwing_write_is_prefixed_but_not_counted()
    {
        using var run = StoryRun.Open();
        // Automation mode accounts for the "(Automation.ink:0)" at the front of the expected
        // message.
        RuntimeGameState.IsInAutomationMode = true;

        // A blank text is shown as "[Empty]". As the error is thrown to the caller, it is not
        // counted as well, and NoErrors stays true.
        var thrown = Assert.Throws<InvalidOperationException>(() => Log.Error(" ", isThrowing: true));

        Assert.Equal("(Automation.ink:0): Yard: [Empty]", thrown.Message);
        Assert.True(Log.NoErrors);
    }
}

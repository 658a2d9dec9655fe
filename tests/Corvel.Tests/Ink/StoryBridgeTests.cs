/*
 * Checks what game and story tell each other: calls from the game into the story, questions of the
 * story about items, objectives and places, and the naming scheme that links stitches to hotspots,
 * items and players. Answers of the story are read from the notes and messages of the StoryRun.
 * For stitch names, ResolveName goes from game objects to the name of an existing stitch and
 * TryParse goes back from a name to the objects.
 */
namespace Corvel.Tests;

public sealed class StoryBridgeTests : IDisposable
{
    /// <summary>
    /// The label consists of characters that are special in regular expressions and would be an
    /// invalid pattern by themselves. Parsing "Door_(?" works only if labels are matched literally.
    /// </summary>
    private readonly StoryRun _run = StoryRun.Open("Lines", configure: _ =>
        KickStarter.cursorManager.cursorIcons[4].label = "(?"
    );

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Only the last number varies. The save id is passed on as 5 outside dev mode, while id 0 and
    /// dev mode both give -1.
    /// </summary>
    [Theory]
    [InlineData(false, 0, "_onNewGameStarted 0 7 2 2 -1")]
    [InlineData(false, 5, "_onNewGameStarted 0 7 2 2 5")]
    [InlineData(true, 5, "_onNewGameStarted 0 7 2 2 -1")]
    public void A_new_game_tells_the_story_its_seed_player_scene_and_save(bool isDevMode, int autoLoadSaveId, string expected)
    {
        SettingsResolver.Settings.IsDevMode = isDevMode;
        SettingsResolver.Settings.AutoLoadSaveId = autoLoadSaveId;
        RuntimeGameState.WasDevStart = false;
        RuntimeInk.InvokeNewGameStarted();
        _run.UntilStoryRests();
        Assert.Equal(expected, _run.Notes[^1]);
        Assert.True(RuntimeGameState.ExtendedOptionsState.HasStartedNewGame);
    }

    [Fact]
    public void A_player_check_takes_only_true_or_false_for_an_answer()
    {
        // The text "True" passes as a boolean, but the number 1 arrives as "1" and is refused
        // instead of being taken for true.
        RuntimeInk.SetVar("playersEnabled", "True");
        Assert.True(RuntimeInk.CheckPlayerEnabled(1));
        RuntimeInk.SetVar("playersEnabled", 1);
        InkException error = Assert.Throws<InkException>(() => RuntimeInk.CheckPlayerEnabled(1));
        Assert.Equal("Invalid response (\"1\") returned from custom Ink method \"_checkPlayerEnabled\"", error.Message);
    }

    [Fact]
    public void The_story_can_ask_who_holds_an_item()
    {
        KickStarter.runtimeInventory.Add(2);
        // One item goes to the active player and another to player 2, so the story's answers
        // differ depending on whom it asks about.
        KickStarter.runtimeInventory.AddToOtherPlayer(new InvInstance(0), 2, false);
        _run.PlayStitch("Yard.items");
        Assert.Equal(["true false 1 0 true false"], _run.Messages);
    }

    [Fact]
    public void The_story_can_ask_about_objectives()
    {
        ObjectiveUtils.AddValue(0, ObjectiveStateValue.Started);
        // Objective 1 is started and then completed, while objective 0 stays started, so the
        // answers can tell the two states apart.
        ObjectiveUtils.AddValue(1, ObjectiveStateValue.Started);
        ObjectiveUtils.AddValue(1, ObjectiveStateValue.Completed);
        _run.PlayStitch("Yard.objectives");
        Assert.Equal("true false true _FindKey _FindKey Find the key. Open the door!", _run.Notes[^1]);
    }

    [Fact]
    public void The_story_can_ask_for_places_and_for_facts_about_the_game()
    {
        // The answers contain coordinates, so the player needs a fixed position first.
        _run.Player.Teleport(new Vector3(-2, -1, 0));
        _run.PlayStitch("Yard.places");
        _run.PlayStitch("Yard.facts");
        Assert.Equal(["3 3 1 -2", "-2 -1 0.5 2", "1 true 4 false true false", "false true false false false"], _run.Messages);
    }

    /// <summary>
    /// Ann has an own stitch only for examining the key and Bo only for using the door. Cy has
    /// neither and gets the generic name both times.
    /// </summary>
    [Theory]
    [InlineData("Ann", "Door_Use", "Examine_Key_Ann")]
    [InlineData("Bo", "Door_Use_Bo", "Examine_Key")]
    [InlineData("Cy", "Door_Use", "Examine_Key")]
    public void A_player_gets_the_own_stitch_before_the_generic_one(string player, string onHotspot, string onItem)
    {
        _run.Player.Name = player;
        Hotspot door = Find.Component<Hotspot>("Door");
        InvItem key = InkElement.FindItem("_Key")!;
        Assert.Equal(onHotspot, HotspotInteractionStitchParser.ResolveName(door, InkElement.FindCursorIcon("Use")!));
        Assert.Equal(onItem, ExamineItemStitchParser.ResolveName(key));
        Assert.Equal("Door_Key", HotspotItemStitchParser.ResolveName(door, key));
        // No unhandled stitch exists for the door, with or without a player name, and that gives
        // null, not an exception.
        Assert.Null(HotspotUnhandledStitchParser.ResolveName(door));
    }

    /// <summary>
    /// A name must match from its start to its end: "Old_Door_Use" fails on what precedes the
    /// hotspot and "Door_Use_Nobody" on a suffix that is no player.
    /// </summary>
    [Theory]
    [InlineData("Door_Use", "Door Use ")]
    [InlineData("Door_Look_Bo", "Door Look at Bo")]
    [InlineData("Door_(?", "Door (? ")]
    [InlineData("Door_Open", null)]
    [InlineData("Old_Door_Use", null)]
    [InlineData("Door_Use_Nobody", null)]
    public void A_stitch_name_is_read_back_into_its_parts(string name, string? expected)
    {
        var stitch = HotspotInteractionStitchParser.TryParse(name);
        // Without a player the last part is empty, which is why "Door Use " ends in a space.
        Assert.Equal(expected, stitch is null ? null : $"{stitch.Hotspot.Name} {stitch.CursorIcon.label} {stitch.PlayerData}");
    }

    [Fact]
    public void A_stitch_name_with_an_unknown_part_is_an_error()
    {
        // The player suffix is split off before the item is looked up, so the second item is
        // "Rope" and not "Rope_Cy". An unknown item after the "Combine_" prefix throws, unlike the
        // hotspot names above, which yield null.
        Assert.Equal("Rope", CombineItemsStitchParser.TryParse("Combine_Key_Rope_Cy")!.Item2.label);
        InkException error = Assert.Throws<InkException>(() => CombineItemsStitchParser.TryParse("Combine_Key_Saw"));
        Assert.Equal("Item \"Saw\" not found (\"Combine_Key_Saw\")", error.Message);
    }
}

/*
 * Plays single command lines through the story and checks their effect on players, items, scene
 * objects and the hint character. Play returns when the story rests, so it suits checks of the
 * final state; Start returns at once, so a test can look at a timeline or an item while the
 * command is still running. Scene objects are looked up by name, and what a player carries is
 * asked of PlayerUtils by player and item number.
 */
namespace Corvel.Tests;

public sealed class GameLayerCommandTests : GameLayerTest
{
    /// <summary>
    /// The item that the command lines address as _Key.
    /// </summary>
    private const int KeyItem = 0;

    /// <summary>
    /// The facing picks the side: Left and UpLeft play a left timeline, Up and Right a right one.
    /// The outfit changes the timeline for Grumm, whose apron gives "Interact apron left", while
    /// Ann in an apron still plays "Interact left". Both empty brackets and an underscore mean the
    /// current player.
    /// </summary>
    [Theory]
    [InlineData("$interact()", "Ann", "apron", CharDirection.Left, "Interact left", 0.5f)]
    [InlineData("$interact(_)", "Ann", "nude", CharDirection.Up, "Interact right", 1.8f)]
    [InlineData("$scare()", "Ann", "nude", CharDirection.Left, "Scare left", 2)]
    [InlineData("$interact(Grumm)", "Grumm", "nude", CharDirection.Right, "Interact right", 0.6f)]
    [InlineData("$interact(Grumm)", "Grumm", "apron", CharDirection.UpLeft, "Interact apron left", 1.9f)]
    [InlineData("$scare(Grumm, async)", "Grumm", "hipster", CharDirection.Right, "Scare hipster right", 0)]
    public void A_player_plays_the_timeline_for_outfit_and_side_and_ends_up_facing_as_before(
        string line,
        string playerName,
        string outfit,
        CharDirection facing,
        string timeline,
        float leastSeconds
    )
    {
        Player player = Find.Component<Player>(playerName);
        Director director = player.Transform.Find(timeline)!.GameObject.Get<Director>()!;
        RuntimeInk.SetVar("outfit", outfit);
        CharacterUtils.SetFacingDirection(player, facing);
        Run.Frames(2);

        float start = Time.Now;
        Start(line);
        Run.Until(() => director.IsPlaying);
        // During the timeline the player faces its side, whatever the facing was before. With Up,
        // the player must face Right here for "Interact right" and be back at Up at the end.
        Assert.EndsWith(CharacterUtils.GetFacingDirection(player).ToString(), timeline, StringComparison.OrdinalIgnoreCase);
        Run.UntilStoryRests();

        // A player who already faces left or right needs no turn, so little slack is given. The Up
        // row may take from 1.8 to 3.3 seconds. The async row has to rest within 0.25 seconds,
        // since the story does not wait for its timeline.
        float turningAllowance = facing is CharDirection.Left or CharDirection.Right ? 0.25f : 1.5f;
        Assert.InRange(Time.Now - start, leastSeconds, leastSeconds + turningAllowance);
        Assert.Equal(facing, CharacterUtils.GetFacingDirection(player));
    }

    [Fact]
    public void Each_mode_holds_for_the_targets_after_it()
    {
        // Coin comes before any mode and is switched off by default; the targets after "on" are
        // switched on, the item by being carried and Mill by playing.
        Play("$interact(Coin, on, Lamp, _Key, Mill, spine:Chest:Open)");
        Assert.Equal((false, false, true, true, true), State());
        Assert.Equal("Open", Find.Component<SkeletonAnimation>("Chest").Entry!.Clip.Name);

        // Toggling starts from the state left by the first line, so each of the five values must
        // flip.
        Play("$interact(toggle, Coin, Lamp, _Key, Mill)");
        Assert.Equal((true, true, false, false, false), State());

        static (bool, bool, bool, bool, bool) State() =>
            (
                IsVisible("Coin"),
                Find.Component<Hotspot>("Coin").IsOn(),
                IsVisible("Lamp"),
                PlayerUtils.CarriesItem(1, KeyItem),
                Find.Component<Director>("Mill").IsPlaying
            );
    }

    [Fact]
    public void An_item_goes_to_the_animated_player_and_a_sound_plays_in_any_mode()
    {
        CharacterUtils.SetFacingDirection(Grumm, CharDirection.Right);
        // Grumm is named after the item and still receives it, so player 2 carries it and player 1
        // does not. Bell follows "off" and must sound all the same.
        Play("$interact(on, _Key, Grumm, off, Bell)");
        Assert.Equal((false, true), (PlayerUtils.CarriesItem(1, KeyItem), PlayerUtils.CarriesItem(2, KeyItem)));
        Assert.True(RuntimeGameState.SceneAudioSource!.IsSounding);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Picking_takes_the_item_after_the_reach_or_at_once_while_animations_are_locked(bool isLocked)
    {
        CharacterUtils.SetFacingDirection(Run.Player, CharDirection.Right);
        RuntimeInk.SetVar("animsLocked", isLocked);
        Start("$pick(_Key, Coin, Coin)");
        // After 0.3 seconds the reach is still under way, so the item is not yet carried. With
        // animations locked there is no reach to wait for and the item is already there.
        Run.Seconds(0.3f);
        Assert.Equal(isLocked, PlayerUtils.CarriesItem(1, KeyItem));
        Assert.Equal(!isLocked, Run.Player.Transform.Find("Interact right")!.GameObject.Get<Director>()!.IsPlaying);

        Run.UntilStoryRests();
        Assert.Equal(
            (true, false, false),
            (PlayerUtils.CarriesItem(1, KeyItem), IsVisible("Coin"), Find.Component<Hotspot>("Coin").IsOn())
        );
    }

    [Fact]
    public void Showing_the_hint_character_twice_leaves_one_hidden_in_the_middle_of_the_view()
    {
        Play("$hint(show)");
        Play("$hint(show)");
        SpineReAnimator hint = Assert.Single(Find.ObjectsInHierarchy<SpineReAnimator>(), found => found.Name == "Miren");
        // The position is the camera's with the depth set to zero. The scale of (0, 0, 1) gives
        // the skeleton no width or height, so it is present but not visible.
        Assert.Equal(KickStarter.mainCamera!.Transform.Position with { Z = 0 }, hint.Transform.Position);
        Assert.Equal(("Idle Hidden", Vector3.UnitZ), (hint.lastAnimationName, hint.skeletonAnimations[0].Transform.LocalScale));

        Play("$hint(hide)");
        Assert.True(hint.IsDestroyed);
    }

    [Fact]
    public void A_game_loaded_by_the_story_begins_without_hint_character_and_com_device()
    {
        Color color = Run.Player.speechColor;
        Run.Save(1);
        Play("$hint(show)");
        Play("$state(ComDevice, on)");
        Start("$load(1)");
        // Notes were emptied when the run opened, so the first new one shows that the loaded story
        // has begun. Waiting only for the story to rest could end before the load has taken
        // effect.
        Run.Until(() => Run.Notes.Length > 0);
        Run.UntilStoryRests();
        Assert.Null(Find.GameObject("Miren", throwOnFail: false));
        Assert.Equal((color, "ParloSpeechPos"), (Run.Player.speechColor, Run.Player.speechMenuPlacement?.Name));
    }

    [Theory]
    [InlineData("$hint(hide)", "No \"Miren\" game object present in the scene")]
    [InlineData("$interact(spine:Chest)", "Incorrect spine syntax \"spine:Chest\"")]
    [InlineData("$interact(Nothing)", "No supported component found on game object \"Nothing\"")]
    [InlineData("$interact([null])", "Unrecognized parameter \"[null]\"")]
    [InlineData("$interact(Chest)", "add a RememberVisibility component")]
    [InlineData("$Interact()", "Unrecognized command")]
    [InlineData("$scare(Grumm)", "Invalid response (\"Nude\") returned from custom Ink method \"getGrummClothing\"")]
    public void A_wrong_line_is_reported(string line, string error)
    {
        Run.AllowsErrors = true;
        // The capital letter matters to the Grumm row alone: "nude" is accepted as an outfit,
        // "Nude" is not. Likewise "$Interact" fails because command names are case-sensitive.
        RuntimeInk.SetVar("outfit", "Nude");
        Play(line);
        // Each line must log exactly one error, so a follow-up error fails the test as well.
        Assert.Contains(error, Assert.Single(Run.Errors));
    }

    /// <summary>
    /// Goes by the renderer's switch, not by whether the object is active.
    /// </summary>
    private static bool IsVisible(string name) => Find.Component<Renderer>(name).Enabled;
}

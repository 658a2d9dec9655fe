/*
 * Each test follows a written guide through AuthorsGuide to build a game in a temporary folder,
 * then plays that game to see whether it does what the guide's steps set up. Three tests check the
 * content and steer through Play; the two for the framework alone run a GameRun frame by frame.
 * Names, spoken lines and positions come from the guides, so an edit there can require one here.
 * Every game has to be closed before Dispose deletes the folder, which the using declarations
 * inside the tests take care of.
 */
namespace Veskar.Tests;

public sealed class AuthorsGuideTests : IDisposable
{
    /// <summary>
    /// Index 0 is the language that the texts are written in, so translations start at 1.
    /// </summary>
    private const int German = 1;

    /// <summary>
    /// These are points in the world, which Click turns into screen positions through the current
    /// camera. They have to move along with the objects that the guide places.
    /// </summary>
    private static readonly Vector3 _stove = new(-8.15f, -1.8f, 0);
    private static readonly Vector3 _door = new(5.9f, -1.8f, 0);
    private static readonly Vector3 _ivo = new(3, -3.7f, 0);
    private static readonly Vector3 _lamp = new(0.2f, 0.5f, 0);
    /// <summary>
    /// The items' slots are also given as world points. They stand for a position in the list, not
    /// for a certain item: the second slot holds the wick at first and the key later.
    /// </summary>
    private static readonly Vector3 _firstItem = new(-8.6f, 4.4f, 0);
    private static readonly Vector3 _secondItem = new(-8.6f, 2.5f, 0);

    private readonly string _folder = Directory.CreateTempSubdirectory("guide").FullName;

    /// <summary>
    /// Only the parent folder exists at first, since MakeGame must not find its target there.
    /// </summary>
    private string Game => Path.Combine(_folder, "game");

    [Fact]
    public void The_steps_of_the_guide_make_a_place_with_a_hotspot_an_item_a_conversation_and_a_translation()
    {
        AuthorsGuide.ChangeGame("game/Content/README.md", Game, "Place.json");
        // Checking before the launch makes a faulty step show up as a named mistake, rather than
        // as a wait that runs out.
        AssertContentIsSound();

        using Play play = new(content: Game);
        // The game is played in German, so the spoken lines and choices below also prove that the
        // guide's translations are in use.
        play.ReachTitle(German);
        play.StartNewGame();
        play.Hands.Do("Exit", "ToOffice");

        play.Hands.Do("Exit", "ToGarden");
        Assert.Equal("Garden", Play.Place);
        play.Hands.Do("Look", "Gull");
        Assert.Equal("Sie sitzt auf etwas.", play.Spoken[^1]);

        play.Hands.Do("Talk", "Gull");
        Assert.Equal(["Höflich bitten.", "Gehen."], KickStarter.playerInput.activeConversation!.options.Select(it => it.label));
        play.Hands.Choose(0);
        play.Hands.Examine("SpareKey");
        Assert.Equal("Noch warm.", play.Spoken[^1]);

        play.Hands.Do("Exit", "ToOffice");
        Assert.Equal("Office", Play.Place);
    }

    [Fact]
    public void The_recipes_add_a_character_a_hint_an_option_and_a_friend()
    {
        AuthorsGuide.ChangeGame("game/Content/RECIPES.md", Game, "Recipes.json");
        AssertContentIsSound();

        using Play play = new(content: Game);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Options");
        play.Until(() => Play.IsShown(MenuName.Options), "the options");
        // The option is set before a game exists, and the office has to respect it: the renderer
        // checked below must be off.
        play.Hands.Activate(MenuName.Options, "CalmWeather");
        play.Hands.CloseMenu(MenuName.Options);
        play.StartNewGame();

        play.Hands.Do("Exit", "ToOffice");
        Assert.False(Find.ComponentInChildren<SpriteRenderer>(Find.GameObject("The ledger's weather")).Enabled);
        play.Hands.Do("Talk", "Visitor");
        Assert.Equal("Lunch.", play.Spoken[^1]);

        play.Hands.Do("Work", "Stove");
        play.Hands.Pause();
        play.Until(() => Play.IsShown(MenuName.Pause), "the pause menu");
        play.Hands.Activate(MenuName.Pause, "HintButton");
        play.Until(() => Play.IsChoosing, "the hints");
        Assert.Equal(
            ["Ask why the lamp is dark.", "Sweep the office.", "Never mind."],
            KickStarter.playerInput.activeConversation!.options.Select(it => it.label)
        );
        // Choices count from 0, so this asks for "Sweep the office."
        play.Hands.Choose(1);
        Assert.Equal("Brooms live behind doors.", play.Spoken[^1]);

        play.Hands.Do("Work", "Desk");
        Assert.Equal(
            [100, 80],
            RuntimeMenu.playerButtons.Where(it => it.IsPlayerEnabled).Select(it => it.LogicComponent!.buttonRect.Size.X)
        );
        // The switch also has to change the scene, from the office to Pim's place on the quay.
        play.Hands.Activate(MenuName.InGame, "SwitchToPlayer4");
        play.Until(() => Play.Player.Name == "Pim" && Play.IsFree, "Pim's turn");
        Assert.Equal("Quay", Play.Place);
    }

    [Fact]
    public void The_guide_to_a_game_of_ones_own_leaves_two_places_with_a_story_and_an_end()
    {
        AuthorsGuide.MakeGame("game/Content/NEW-GAME.md", "../shed", Game, "NewGame.json");
        AssertContentIsSound();

        using Play play = new(content: Game);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => Play.Place == "Shed" && Play.IsFree, "the room");

        play.Hands.Do("Pick", "Stove");
        play.Hands.Examine("Key");
        play.Hands.Do("Pick", "Stove");
        // The whole list is compared, so the stove must give its key once only and no other line
        // may be spoken.
        Assert.Equal(["A key!", "Still warm.", "Only ashes now."], play.Spoken);

        // The wait needs a finished file, because the game is relaunched right after it and
        // continues from there.
        play.Until(() => Play.SaveFiles.Length > 0 && !play.IsSaving, "the autosave");
        play.Relaunch();
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => Play.Place == "Shed" && Play.IsFree, "the saved game");

        play.Hands.Do("Exit", "ToYard");
        play.Hands.Do("Look", "Door");
        Assert.True(ObjectiveUtils.IsWorkingOn(0));
        play.Hands.Do("Exit", "ToShed");
        play.Hands.Do("Exit", "ToYard");
        play.Hands.Use("Key", "Door");
        Assert.True(Play.IsAtTitle);
    }

    [Fact]
    public void The_guide_to_the_framework_alone_makes_two_rooms_with_an_item_a_conversation_and_a_journal()
    {
        // No record is passed, so no story is compiled or replayed for this game.
        AuthorsGuide.MakeGame("framework/ONE-ROOM.md", "../attic", Game);
        List<string> spoken = [];
        List<string> complaints = [];
        using GameRun run = new(
            new RunOptions
            {
                Content = Game,
                Storage = Path.Combine(_folder, "saves"),
                Prepare = () =>
                {
                    EventManager.OnStartSpeech += (_, text, _) => spoken.Add(text);
                    Ferrow.Log.Written += line =>
                    {
                        // Anything but an Info line is kept and fails the test at the end, even if
                        // the game plays on.
                        if (line.Kind != LogKind.Info)
                            complaints.Add(line.Text);
                    };
                },
            }
        );
        Seconds(1);

        // The door is tried before the key is found, and the stove twice, so that each of its two
        // answers is heard.
        Click(_door);
        Click(_stove);
        Click(_stove);
        Assert.Equal(["Locked.", "Something shiny!", "Only ashes now."], spoken);
        Assert.Equal(["Oil", "Wick", "Key"], Items());
        // Clicking the wick and then the oil joins them. The three items become two, and the key
        // moves up from the third slot to the second.
        Click(_secondItem);
        Click(_firstItem);
        Assert.Equal(["Oiled wick", "Key"], Items());

        Click(_ivo);
        KickStarter.playerInput.activeConversation!.RunOption(0);
        // Eight seconds let the answer play out, so that the conversation is active again when the
        // next option is run.
        Seconds(8);
        KickStarter.playerInput.activeConversation!.RunOption(1);
        Seconds(8);
        var journal = (MenuJournal)PlayerMenus.GetElementWithName("Journal", "Pages")!;
        SaveSystem.SaveGame(1);
        Seconds(1);
        // The pages are emptied after saving, so the page found below can only have come from the
        // save.
        journal.pages = [];
        SaveSystem.LoadGame(1);
        Seconds(1);
        Assert.Equal("The door leads to the lamp.", Assert.Single(journal.pages).text);

        // The second slot now holds the key, which opens the door that was locked before.
        Click(_secondItem);
        Click(_door);
        Assert.Equal("Lamp", SceneChanger.CurrentSceneName);

        Click(_firstItem);
        // The wait is cut to one second so that Space is pressed soon after the line starts. The
        // wick must still be used up, the flame lit and the player in control again.
        Click(_lamp, waiting: 1);
        Assert.Equal("Steady now.", spoken[^1]);
        Input.Keyboard.Press(Key.Space);
        Seconds(1);
        Assert.Equal(["Key"], Items());
        Assert.True(Find.ComponentInChildren<SpriteRenderer>(Find.GameObject("Flame")).Enabled);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
        Assert.Empty(complaints);

        static IEnumerable<string?> Items() =>
            KickStarter.runtimeInventory.PlayerInvCollection.InvItems.Select(item => item?.label);

        void Seconds(int seconds)
        {
            // Time is simulated at 30 frames a second: 8 seconds are 240 frames, however long they
            // take to compute.
            for (int frame = 0; frame < seconds * 30; frame++)
                run.Frame(1 / 30f);
        }

        // The pointer rests for a second, and the button is held for another, so the game sees
        // each state in frames of its own. With the usual wait a click takes ten seconds of game
        // time.
        void Click(Vector3 place, int waiting = 8)
        {
            Input.Mouse.MoveTo(Camera.Main!.WorldToScreen(place).AsVector2());
            Seconds(1);
            Input.Mouse.Press(0);
            Seconds(1);
            Input.Mouse.Release(0);
            Seconds(waiting);
        }
    }

    /// <summary>
    /// The first case names the save file in the settings. The second leaves the name empty, so it
    /// is made from the title, with an underscore for each mark that is not allowed: "Attic: who?"
    /// in slot 1 gives "Attic_ who__1.save".
    /// </summary>
    [Theory]
    [InlineData("TheAttic", "TheAttic_1.save")]
    [InlineData("", "Attic_ who__1.save")]
    public void A_saved_game_is_found_after_the_game_has_moved_and_got_a_new_first_room(string saveFileName, string file)
    {
        AuthorsGuide.MakeGame("framework/ONE-ROOM.md", "../attic", Game);
        Change("Managers/Settings.asset.json", "TheAttic", saveFileName);
        Change("game.json", "The Attic", "Attic: who?");
        string storage = Path.Combine(_folder, "saves");
        using (GameRun run = new(new RunOptions { Content = Game, Storage = storage }))
        {
            Frames(run);
            // The save is made in the second room, so that loading it cannot be mistaken for a
            // plain start in the first.
            KickStarter.sceneChanger.ChangeScene("Lamp", true);
            Frames(run);
            SaveSystem.SaveGame(1);
            Frames(run);
        }
        Assert.Equal([file], Directory.GetFiles(storage, "*.save").Select(Path.GetFileName));

        // Lamp moves from position 1 to 0. A save that kept only the room's position would now
        // open the Attic.
        Change("game.json", """["Attic", "Lamp"]""", """["Lamp", "Attic"]""");
        // Directory.Move does not create the parent of its target.
        Directory.CreateDirectory(Path.Combine(_folder, "elsewhere"));
        string moved = Path.Combine(_folder, "elsewhere", "game");
        Directory.Move(Game, moved);
        using (GameRun run = new(new RunOptions { Content = moved, Storage = storage }))
        {
            Frames(run);
            // The game now starts in Lamp, so without this change of room the last check would
            // hold even if the load did nothing.
            KickStarter.sceneChanger.ChangeScene("Attic", true);
            Frames(run);
            Assert.True(SaveSystem.LoadGame(1));
            Frames(run);
            Assert.Equal("Lamp", SceneChanger.CurrentSceneName);
        }

        static void Frames(GameRun run)
        {
            // Ten frames, a third of a second, let a requested change of scene, save or load
            // finish before the next step.
            for (int frame = 0; frame < 10; frame++)
                run.Frame(1 / 30f);
        }

        void Change(string file, string old, string text)
        {
            // Every occurrence is replaced, and a text that is not found leaves the file as it
            // was, without an error.
            string path = Path.Combine(Game, file);
            File.WriteAllText(path, File.ReadAllText(path).Replace(old, text));
        }
    }

    /// <summary>The test does not compile the story but replays a record, so the hash of the sources cannot match.</summary>
    private void AssertContentIsSound() =>
        Assert.DoesNotContain(new ContentCheck(Game).Run(), mistake => !mistake.EndsWith("run ./stories"));

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}

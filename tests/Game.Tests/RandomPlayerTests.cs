namespace Veskar.Tests;

/// <summary>
/// A player who does anything at any moment. For long runs, VESKAR_SOAK_MINUTES sets the game time for each device, VESKAR_SOAK_RUNS
/// the number of runs with raw input, and VESKAR_SOAK_SEED the first seed.
/// </summary>
public class RandomPlayerTests(ITestOutputHelper output)
{
    private static int Setting(string name, int fallback) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : fallback;

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void Nothing_that_a_player_does_breaks_the_game_or_keeps_it_from_being_finished(InputMethod device)
    {
        int minutes = Setting("VESKAR_SOAK_MINUTES", 4);
        using Play play = new(device);
        RandomPlayer player = new(play, device, Setting("VESKAR_SOAK_SEED", 1));
        Walkthrough walkthrough = new(play);
        play.StartNewGame();

        // Chance alone would hardly ever get as far as the second act.
        player.PlayFor(minutes * 30);
        walkthrough.PlayAct1();
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        player.PlayFor(minutes * 30);
        output.WriteLine($"Managed memory: {memory >> 20} MB halfway, {GC.GetTotalMemory(true) >> 20} MB at the end.");

        if (!Play.IsCompleted)
        {
            walkthrough.PlayAct1();
            walkthrough.PlayAct2();
        }
        Assert.True(Play.IsCompleted, play.Describe());
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void No_key_or_button_in_any_frame_keeps_the_game_from_being_finished(InputMethod device)
    {
        int firstSeed = Setting("VESKAR_SOAK_SEED", 1);
        string savedGame = SaveBeforeEnding(device);
        List<string> failures = [];
        for (int seed = firstSeed; seed < firstSeed + Setting("VESKAR_SOAK_RUNS", 2); seed++)
        {
            try
            {
                PlayWithRawInput(device, seed, seed % 2 == 0 ? savedGame : null);
            }
            catch (Exception exception)
            {
                failures.Add($"Seed {seed}: {exception}");
                output.WriteLine(failures[^1]);
            }
        }
        Directory.Delete(savedGame, recursive: true);
        Assert.Empty(failures);
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void No_key_or_button_of_its_viewer_keeps_a_playthrough_from_its_end(InputMethod device)
    {
        int seed = Setting("VESKAR_SOAK_SEED", 4);
        using Play play = new(device);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Playthrough");
        new RawInput(play, device, new Random(seed), isViewer: true).PressFor(60);

        RandomPlayer player = new(play, device, seed);
        for (int tries = 0; RuntimeGameState.IsAutomated; tries++)
        {
            Assert.True(tries < 90, $"The playthrough does not end. {play.Describe()}");
            play.Seconds(10);
            if (RuntimeMenu.IsPaused)
                player.BackOut();
        }
        // The viewer may also have left it, for the title or for a saved game.
        Assert.True(Play.IsCompleted || Play.IsAtTitle || !RuntimeGameState.IsWatched, play.Describe());
    }

    private static string SaveBeforeEnding(InputMethod device)
    {
        using Play play = new(device);
        Walkthrough walkthrough = new(play);
        play.StartNewGame();
        walkthrough.PlayAct1();
        walkthrough.LightLamp();
        return play.CopySavedGame();
    }

    /// <param name="savedGame">Null to begin with the first start of the program.</param>
    private static void PlayWithRawInput(InputMethod device, int seed, string? savedGame)
    {
        using Play play = new(device, savedGame: savedGame);
        Random random = new(seed);
        RandomPlayer player = new(play, device, seed);
        RawInput raw = new(play, device, random);
        Walkthrough walkthrough = new(play);

        // From the loader's first frame, through the title and the opening.
        raw.PressFor(random.Next(5, 60));
        player.RegainControl();
        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "ResumeButton");
        play.Settle();
        walkthrough.BeEverybody();
        if (!Walkthrough.Did("litLamp"))
            return;

        // Through the ending and the credits, and back to the title.
        walkthrough.HailFerry();
        raw.PressFor(random.Next(5, 90));
        player.RegainControl();
        if (!Play.IsCompleted && !Walkthrough.Did("litLamp"))
        {
            walkthrough.BeEverybody();
            return;
        }
        if (!Play.IsCompleted)
            walkthrough.PlayAct2();
        play.Hands.Activate(MenuName.Main, "Options");
        play.Hands.CloseMenu(MenuName.Options);
    }
}

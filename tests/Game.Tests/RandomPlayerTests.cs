namespace Veskar.Tests;

/// <summary>
/// A player who does anything at any moment. VESKAR_SOAK_MINUTES sets the game time for each device, and VESKAR_SOAK_SEED the seed.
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
}

namespace Veskar.Tests;

public class PlaythroughTests
{
    private static bool IsCompleted => RuntimeGameState.CumulativeActionLog.ToString().Contains("Achievement \"GameCompleted\"");

    [Theory]
    [InlineData(0, "Nothing to report")]
    [InlineData(1, "„")]
    [InlineData(2, "coeur")]
    public void The_automated_playthrough_completes_the_game_in_each_language(int language, string expectedWords)
    {
        using Play play = new();
        play.ReachTitle(language);
        play.Hands.Activate(MenuName.Main, "Playthrough");
        play.Until(() => Time.Frame % 30 == 0 && IsCompleted, "the ending", atMostSeconds: 1800);
        Assert.Contains(play.Spoken, line => line.Contains(expectedWords));
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void Each_device_plays_to_the_credits_with_a_save_and_a_new_start_between_the_acts(InputMethod device)
    {
        using Play play = new(device);
        Walkthrough walkthrough = new(play);
        play.StartNewGame();
        walkthrough.PlayAct1();

        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle, "the title");
        play.Relaunch();
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => !Play.IsAtTitle, "the saved game");
        play.Settle();
        Assert.Equal(2, RuntimeInk.GetVar<int>(KnownInkVar._act));

        walkthrough.PlayAct2();
        Assert.True(IsCompleted && Play.IsAtTitle, play.Describe());
    }
}

namespace Veskar.Tests;

public class MenuTests
{
    [Fact]
    public void The_menu_stops_the_game_and_the_click_that_closes_it_sends_nobody_walking()
    {
        using Play play = Play.Begin();
        Assert.Null(Scenes.Find("Go on"));
        play.Press(Key.Escape);
        Assert.Equal((GameState.Paused, 0), (KickStarter.stateHandler.gameState, Time.Scale));

        Input.Mouse.MoveTo(((RectTransform)Scenes.Find("Go on")!.Transform).ScreenPoint);
        play.Frames(2);
        Input.Mouse.Press(0);
        Input.Mouse.Release(0);
        play.Seconds(0.5f);
        Assert.Equal((GameState.Normal, 1), (KickStarter.stateHandler.gameState, Time.Scale));
        Assert.Equal(CharState.Idle, Play.Player.charState);
    }

    [Fact]
    public void The_menu_ends_the_game()
    {
        using Play play = Play.Begin();
        play.Press(Key.Escape);
        EventSystem.Current!.Click(Scenes.Find("Leave")!);
        Assert.Throws<ObjectDisposedException>(() => play.Frames(2));
    }
}

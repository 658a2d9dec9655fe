/*
 * Checks the menu that pauses the game: opening, closing, changing friends, navigating by key and
 * leaving. Play.Begin returns once Parlo is free; the tests then press keys or click objects found
 * by name, and read the game's static state.
 */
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

        play.Seconds(0.5f);
        play.PointAndClick("Go on");
        // Gives a walk time to begin, so that Idle proves the click didn't reach the ground.
        play.Seconds(0.5f);
        Assert.Equal((GameState.Normal, 1), (KickStarter.stateHandler.gameState, Time.Scale));
        Assert.Equal(CharState.Idle, Play.Player.charState);
    }

    [Fact]
    public void The_menu_passes_the_game_to_another_friend_wherever_he_is()
    {
        using Play play = Play.Begin();
        foreach ((string button, string friend) in ((string, string)[])[("Be Tovia", "Tovia"), ("Be Grumm", "Grumm")])
        {
            play.PointAndClick("Open");
            play.PointAndClick(button);
            // Lets the change get under way first, as UntilFree could otherwise return at once.
            // UntilFree then also waits out a scene being loaded.
            play.Seconds(0.5f);
            play.UntilFree();
            Assert.Equal(friend, Play.Player.GetName());
            Assert.Equal(CharState.Idle, Play.Player.charState);
        }
    }

    [Fact]
    public void Keys_begin_with_the_first_line_of_the_menu_and_a_hidden_pointer_lights_nothing()
    {
        using Play play = Play.Begin();
        play.Press(Key.Escape);
        Input.Mouse.MoveTo(((RectTransform)Scenes.Find("Leave")!.Transform).ScreenPoint);
        play.Frames(2);
        Assert.Equal(ControlState.Highlighted, Scenes.Find("Leave")!.Get<UiButton>()!.State);

        play.Press(Key.DownArrow);
        play.Frames();
        Assert.Equal(ControlState.Normal, Scenes.Find("Leave")!.Get<UiButton>()!.State);
        Assert.Equal("Go on", EventSystem.Current!.Selected?.Name);
    }

    [Fact]
    public void The_menu_ends_the_game()
    {
        using Play play = Play.Begin();
        play.Press(Key.Escape);
        // PointAndClick would run frames of its own, and the exception could come there, outside
        // Assert.Throws.
        EventSystem.Current!.Click(Scenes.Find("Leave")!);
        Assert.Throws<ObjectDisposedException>(() => play.Frames(2));
    }
}

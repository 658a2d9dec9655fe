using Ferrow.Tests;

namespace Veskar.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void Neither_a_walk_nor_an_open_menu_takes_memory_from_frame_to_frame()
    {
        using Play play = Play.Begin();
        play.Click(-2.5f, -2.9f);
        play.UntilStanding();
        play.Click(-10, -2.9f);
        play.Seconds(1);
        Assert.Equal(0, Allocated.By(() => play.Frames(100)));
        Assert.Equal(CharState.Move, Play.Player.charState);

        play.Press(Key.Escape);
        play.Seconds(1);
        Assert.Equal(0, Allocated.By(() => play.Frames(100)));
    }
}

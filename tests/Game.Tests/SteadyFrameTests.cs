namespace Veskar.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void Neither_standing_in_a_scene_nor_an_open_menu_allocates_from_frame_to_frame()
    {
        using Play play = new();
        play.StartNewGame();
        play.Seconds(20); // every idle animation has played once
        // A worker decodes the sound ahead, as in the window. Without real time for it, the frames would decode, which allocates.
        play.AfterFrame = () => Thread.Sleep(1);
        Assert.Equal(0, Allocated.By(() => play.Frames(100)));

        play.Hands.Pause();
        play.Seconds(1);
        Assert.Equal(0, Allocated.By(() => play.Frames(100)));
    }
}

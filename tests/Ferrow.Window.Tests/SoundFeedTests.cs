/*
 * Checks by Audio.Now how far sound runs ahead: around 0.1 seconds after one feed, but at least
 * 0.25 once a scene has been loaded while the feed exists.
 */
namespace Ferrow.Window.Tests;

[Collection(nameof(GameRun))]
public class SoundFeedTests
{
    [Fact]
    public void More_sound_is_queued_before_a_scene_is_built_than_in_steady_play()
    {
        using var run = new GameRun(new RunOptions { Content = Path.Combine(AppContext.BaseDirectory, "Content") });
        using var feed = new SoundFeed();
        Assert.SkipUnless(run.Sound.IsFedByDevice, "There is no sound device.");
        feed.Feed(isSilent: false);
        Assert.InRange(Audio.Now, 0.05, 0.15);
        Scenes.Load("Signs");
        Assert.InRange(Audio.Now, 0.25, 0.5);
    }
}

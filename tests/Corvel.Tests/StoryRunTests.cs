/*
 * Starts the base game in two scenes and accepts nothing in the log above plain information, then
 * checks that a story line waiting for a phase passes straight on to the next line on the title
 * screen.
 */
namespace Corvel.Tests;

public sealed class StoryRunTests
{
    [Theory]
    [InlineData("Yard", "Ann")]
    [InlineData("TitleScreen", "Nobody")]
    public void The_base_game_starts_without_a_warning(string scene, string player)
    {
        using var run = StoryRun.Open(scene: scene);
        Assert.Equal(player, run.Player.Name);
        Assert.Empty(Ferrow.Log.Lines.Where(line => line.Kind != LogKind.Info).Select(line => line.Text));
    }

    [Theory]
    [InlineData("<< phase Loaded")]
    [InlineData("<< phase Playable")]
    public void The_title_screen_has_no_phases_to_wait_for(string line)
    {
        using var run = StoryRun.Open("Lines", "TitleScreen");
        run.Play(line, "$log(next)");
        Assert.Equal(["next"], run.Messages);
    }
}

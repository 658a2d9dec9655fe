/*
 * Runs a list that blocks gameplay and checks that the status window draws its lines, or none of
 * them, depending on the setting, which must be in place before the run opens.
 */
namespace TLW.Tests;

public class StatusBoxTests
{
    [Theory]
    [InlineData(DebugWindowDisplays.EditorAndBuild, true)]
    [InlineData(DebugWindowDisplays.EditorOnly, false)]
    public void The_status_window_names_what_is_running(DebugWindowDisplays displays, bool isShown)
    {
        using var run = TestRun.Open("Yard", settings => settings.showActiveActionLists = displays);
        Assets.Find<ActionListAsset>("Lists/Cutscene")!.Interact();
        run.Frames(2);

        List<string?> shown = [];
        foreach (DrawItem item in GameRun.Current.Picture.Items)
            shown.Add(item.Text);
        // Whole lines are compared, so each must be a drawn item of its own.
        foreach (
            string line in (string[])
                ["TLW status", "Current game state: Cutscene", "ActionList Assets running:", "Cutscene", "Gameplay is blocked"]
        )
            Assert.Equal(isShown, shown.Contains(line));
    }
}

namespace TLW.Tests;

public class ContentTests
{
    private const string Story = "3 knocks, A dog barks, The door opens, Ann steps in after 3 knocks";

    [Fact]
    public void A_list_in_a_scene_file_plays_to_its_end()
    {
        using TestRun run = Begin();
        Assert.Equal("3 knocks", Told(run));
        run.Until(() => !KickStarter.stateHandler.IsInCutscene(), atMostSeconds: 2);
        Assert.Equal(Story, Told(run));
    }

    [Fact]
    public void Skipping_it_leads_to_the_same_end_at_once()
    {
        using TestRun run = Begin();
        KickStarter.actionListManager.EndCutscene();
        Assert.False(KickStarter.stateHandler.IsInCutscene());
        Assert.Equal("3 knocks, 3 knocks, A dog barks, The door opens, Ann steps in after 3 knocks".Split(", ").Order(), Told(run).Split(", ").Order());
        Assert.Equal(3, GlobalVariables.GetIntegerValue(0));
    }

    private static TestRun Begin()
    {
        TestRun run = TestRun.Open("Scenes/Stage", settings =>
        {
            settings.autoCallUnloadUnusedAssets = false;
            KickStarter.variablesManager.vars = [new GVar { type = VariableType.Integer }];
        });
        Scenes.Find<Cutscene>()!.Interact();
        return run;
    }

    private static string Told(TestRun run) =>
        string.Join(", ", run.Logged(LogKind.Info).Where(text => text.Contains("(From Action")).Select(text => text[..text.IndexOf('\n')]));
}

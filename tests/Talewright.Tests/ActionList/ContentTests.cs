/*
 * Plays a list stored in a scene file and checks its log when it runs normally, is skipped, or has
 * an asset run paused and saved. Begin opens the scene and starts the list, and Told reduces the
 * log to the messages printed by actions. The tests advance time through the run until a condition
 * holds or a limit is reached.
 */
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
    public void Skipping_a_list_reaches_the_same_end_state_at_once()
    {
        using TestRun run = Begin();
        KickStarter.actionListManager.EndCutscene();
        Assert.False(KickStarter.stateHandler.IsInCutscene());
        // "3 knocks" appears twice: once from before the skip and once from the skip itself, which
        // goes through the list again. Both sides are sorted, so the order isn't checked here.
        Assert.Equal(
            "3 knocks, 3 knocks, A dog barks, The door opens, Ann steps in after 3 knocks".Split(", ").Order(),
            Told(run).Split(", ").Order()
        );
        Assert.Equal(3, GlobalVariables.GetIntegerValue(5));
    }

    [Fact]
    public void A_paused_run_of_an_asset_survives_a_save()
    {
        using TestRun run = Begin();
        ActionListAssetManager assets = KickStarter.actionListAssetManager;
        ActionListAsset knock = Ferrow.Assets.Find<ActionListAsset>("Lists/Knock")!;
        assets.Pause(knock);
        // The pause does not take hold at once, so the data is read after the run has come to
        // rest.
        run.Until(() => !assets.IsListRunning(knock), atMostSeconds: 1);
        string text = assets.GetSaveData();
        Assert.Equal("Knock:2:0:0:0::3", text);

        // With the lists gone, what resumes below must come from the loaded text. The entry for an
        // unknown asset draws a warning and must not keep Knock from being restored.
        KickStarter.actionListManager.KillAllLists();
        assets.LoadData(text + "|Nobody:2:0:0:0::|");
        Assert.Contains(run.Logged(LogKind.Warning), warning =>
            warning.StartsWith("Could not restore data related to the ActionList asset 'Nobody'")
        );
        assets.Resume(knock, rerunPausedActions: true);
        Assert.True(assets.IsListRunning(knock));
        run.Until(() => !assets.IsListRunning(knock), atMostSeconds: 1);
        Assert.Empty(assets.ActiveLists);
    }

    private static TestRun Begin()
    {
        // The variable with ID 5 is added while the run opens, before the list that sets it
        // starts.
        TestRun run = TestRun.Open("Scenes/Stage", _ =>
            KickStarter.variablesManager.vars.Add(new GVar { id = 5, type = VariableType.Integer })
        );
        Scenes.Find<Cutscene>()!.Interact();
        return run;
    }

    /// <summary>
    /// A message printed by an action has its origin on a later line, so the text is cut at the
    /// first line break.
    /// </summary>
    private static string Told(TestRun run) =>
        string.Join(
            ", ",
            run.Logged(LogKind.Info).Where(text => text.Contains("(From Action")).Select(text => text[..text.IndexOf('\n')])
        );
}

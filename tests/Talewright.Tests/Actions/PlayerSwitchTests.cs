/*
 * Checks what switching the active player does to the positions, objects and inventories of both
 * players, and whether the choice outlasts a skipped cutscene. Every test opens a run with two
 * players, with IDs 0 and 1, and starts as player 0. The simple cases go through the Switch
 * helper, which waits for the action to finish; the skip tests start their lists directly, because
 * they have to step in while the lists are still running.
 */
namespace TLW.Tests;

public class PlayerSwitchTests
{
    [Fact]
    public void Switching_players_leaves_the_new_player_in_place()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player,
            ben = KickStarter.settingsManager.GetPlayerPrefab(1)!.GetSceneInstance()!;
        // Ben is already in the scene, so the switch must take over this very object where it
        // stands, and leave Ann's in place.
        ben.Teleport(new Vector3(3, 1, 0));
        Switch(run, ActionPlayerSwitch.CreateNew(1));
        Assert.Equal((ben, new Vector3(3, 1, 0)), (run.Player, run.Player.Transform.Position));
        Assert.True(ann.Alive());
    }

    [Fact]
    public void Switching_players_can_move_the_new_player_to_the_old_ones_position()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player;
        ann.Teleport(new Vector3(-2, 1, 0));
        Player ben = KickStarter.settingsManager.GetPlayerPrefab(1)!.GetSceneInstance()!;
        ben.walkSpeedScale = 0.5f;
        // Ben is on his way to another point when the switch comes. His walk must not carry him
        // off the position he takes over from Ann.
        ben.MoveToPoint(new Vector3(3, 0, 0));
        Switch(run, ActionPlayerSwitch.CreateNew(1, takeOldPlayerPosition: true));
        // Compares the ID and not the object, so the test does not demand that Ben's earlier
        // instance is kept. The speed of 0.5 shows that his state is kept in any case.
        Assert.Equal((1, new Vector3(-2, 1, 0)), (run.Player.ID, run.Player.Transform.Position));
        Assert.Equal(0.5f, run.Player.walkSpeedScale);
        // Ann gives up her place, so her object is destroyed and her prefab no longer has an
        // instance in the scene.
        Assert.False(ann.Alive());
        Assert.Null(KickStarter.settingsManager.GetPlayerPrefab(0)!.GetSceneInstance());
    }

    [Fact]
    public void Switching_to_an_unknown_player_changes_nothing()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player;
        // No player has the ID 7, so the action has to log a warning and keep the very same player
        // object.
        Switch(run, ActionPlayerSwitch.CreateNew(7));
        Assert.Same(ann, run.Player);
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith("Cannot switch Player - no Player with ID = 7 is defined.")
        );
    }

    [Fact]
    public void Each_player_keeps_an_inventory_until_it_is_replaced()
    {
        const string Coins = "4:3:_:#:#:";
        using var run = TestRun.OpenWithPlayers(2);
        KickStarter.inventoryManager.items.Add(new InvItem { id = 4, canCarryMultiple = true });
        // Loads three records separated by bars, of which just the first is expected back in the
        // save data below.
        KickStarter.runtimeInventory.AssignPlayerInventory(InvCollection.LoadData($"{Coins}|5:1:_:#:#:|x"));

        Switch(run, ActionPlayerSwitch.CreateNew(1));
        Assert.Equal("", run.Player.Inventory.GetSaveData());
        // Going back to player 0 must bring the coins back, which shows that the inventory was
        // stored when that player was left.
        Switch(run, ActionPlayerSwitch.CreateNew(0));
        Assert.Equal(Coins, run.Player.Inventory.GetSaveData());
        // With transferInventory the coins go along and replace the empty inventory that player 1
        // had at the first switch.
        Switch(run, ActionPlayerSwitch.CreateNew(1, transferInventory: true));
        Assert.Equal(Coins, run.Player.Inventory.GetSaveData());
    }

    /// <summary>
    /// Covers the same switch in an asset and in a scene list, neither of which can be skipped.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_skip_keeps_the_player_chosen_by_a_list_that_cannot_be_skipped(bool isAsset)
    {
        using var run = TestRun.OpenWithPlayers(2);
        ActionRunActionList call;
        if (isAsset)
        {
            call = ActionRunActionList.CreateNew(
                new ActionListAsset { actions = [ActionPlayerSwitch.CreateNew(1)], isSkippable = false }
            );
        }
        else
        {
            Cutscene list = new GameObject("Switch").Add<Cutscene>();
            list.actions = [ActionPlayerSwitch.CreateNew(1)];
            list.isSkippable = false;
            call = ActionRunActionList.CreateNew(list);
        }
        // The long pause keeps the calling cutscene running after the switch is done, so there is
        // still something to skip. The skip must not put player 0 back.
        Cutscenes.Start(call, ActionPause.CreateNew(5));
        run.Frames(5);
        Assert.Equal(1, run.Player.ID);
        KickStarter.actionListManager.EndCutscene();
        run.Frames(5);
        Assert.Equal(1, run.Player.ID);
    }

    [Fact]
    public void A_skip_keeps_the_player_chosen_before_an_answer_while_another_list_runs()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Conversation talk = new GameObject("Talk").Add<Conversation>();
        talk.options = [new ButtonDialog(1, "Yes", true), new ButtonDialog(2, "No", true)];
        ActionConversation ask = new()
        {
            conversation = talk,
            overrideOptions = true,
            endings = [new ActionEnd(3), new ActionEnd(3)],
        };
        Cutscene beside = new GameObject("Beside").Add<Cutscene>();
        beside.actions = [ActionPause.CreateNew(5)];
        Cutscenes.Start(ActionPlayerSwitch.CreateNew(1), ActionRunActionList.CreateNew(beside), ask, ActionPause.CreateNew(5));
        run.Frames(5);
        talk.RunOption(0);
        // Lets the list go on from the answer into its last pause. The list beside it lasts five
        // seconds and is therefore still running when the skip comes.
        run.Seconds(1);
        KickStarter.actionListManager.EndCutscene();
        run.Frames(5);
        Assert.Equal((1, false), (run.Player.ID, KickStarter.actionListManager.IsGameplayBlocked()));
    }

    /// <summary>
    /// Runs the action as a cutscene and fails if it takes longer than a second. The two extra
    /// frames let the effects of the switch, such as a removed player object, take hold before the
    /// caller checks them.
    /// </summary>
    private static void Switch(TestRun run, ActionPlayerSwitch action)
    {
        Cutscene list = Cutscenes.Start(action);
        run.Until(() => !KickStarter.actionListManager.IsListRunning(list), atMostSeconds: 1);
        run.Frames(2);
    }
}

namespace TLW.Tests;

public class PlayerSwitchTests
{
    [Fact]
    public void Another_player_takes_over_where_he_is()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player,
            ben = KickStarter.settingsManager.GetPlayerPrefab(1)!.GetSceneInstance()!;
        ben.Teleport(new Vector3(3, 1, 0));
        Switch(run, ActionPlayerSwitch.CreateNew(1));
        Assert.Equal((ben, new Vector3(3, 1, 0)), (run.Player, run.Player.Transform.Position));
        Assert.True(ann.Alive());
    }

    [Fact]
    public void Another_player_takes_the_place_of_the_one_who_was_played()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player;
        ann.Teleport(new Vector3(-2, 1, 0));
        Switch(run, ActionPlayerSwitch.CreateNew(1, takeOldPlayerPosition: true));
        Assert.Equal((1, new Vector3(-2, 1, 0)), (run.Player.ID, run.Player.Transform.Position));
        Assert.False(ann.Alive());
        Assert.Null(KickStarter.settingsManager.GetPlayerPrefab(0)!.GetSceneInstance());
    }

    [Fact]
    public void Nobody_is_no_one_to_switch_to()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player;
        Switch(run, ActionPlayerSwitch.CreateNew(7));
        Assert.Same(ann, run.Player);
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith("Cannot switch Player - no Player with ID = 7 is defined.")
        );
    }

    [Fact]
    public void Everybody_keeps_what_he_holds_until_he_is_given_something_else()
    {
        const string Coins = "4:3:_:#:#:";
        using var run = TestRun.OpenWithPlayers(2);
        KickStarter.inventoryManager.items.Add(new InvItem { id = 4, canCarryMultiple = true });
        KickStarter.runtimeInventory.AssignPlayerInventory(InvCollection.LoadData($"{Coins}|5:1:_:#:#:|x"));

        Switch(run, ActionPlayerSwitch.CreateNew(1));
        Assert.Equal("", run.Player.Inventory.GetSaveData());
        Switch(run, ActionPlayerSwitch.CreateNew(0));
        Assert.Equal(Coins, run.Player.Inventory.GetSaveData());
        Switch(run, ActionPlayerSwitch.CreateNew(1, transferInventory: true));
        Assert.Equal(Coins, run.Player.Inventory.GetSaveData());
    }

    private static void Switch(TestRun run, ActionPlayerSwitch action)
    {
        Cutscene list = new GameObject("List").Add<Cutscene>();
        list.actions = [action];
        list.Interact();
        run.Until(() => !KickStarter.actionListManager.IsListRunning(list), atMostSeconds: 1);
        run.Frames(2);
    }
}

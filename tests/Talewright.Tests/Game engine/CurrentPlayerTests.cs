/*
 * Checks which player is current after a skipped cutscene, and when a change of player is
 * announced. Both tests open a scene with two players and assign KickStarter.player directly.
 */
namespace TLW.Tests;

public class CurrentPlayerTests
{
    [Fact]
    public void Skipping_a_cutscene_restores_the_player_that_was_active_at_its_start()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player[] players = [.. KickStarter.settingsManager.GetAllPlayerInstances()!];
        Assert.Equal(players[0], run.Player);
        Assets.Find<ActionListAsset>("Lists/Cutscene")!.Interact();
        // Changes the player in the middle of the cutscene, so that skipping has something to
        // undo. The ghost stands for an object spawned meanwhile, which must be destroyed.
        KickStarter.player = players[1];
        GameObject ghost = new("Ghost");
        KickStarter.actionListManager.RegisterCutsceneSpawnedObject(ghost);

        KickStarter.actionListManager.EndCutscene();
        run.Frames(2);
        Assert.Equal(players[0], run.Player);
        Assert.True(ghost.IsDestroyed);
    }

    [Fact]
    public void Only_a_new_player_is_announced_even_when_it_has_a_parent()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Player ann = run.Player;
        List<Player> announced = [];
        EventManager.OnSetPlayer += announced.Add;

        KickStarter.player = ann;
        KickStarter.player = null;
        // Neither setting the same player again nor setting none counts as a new player.
        Assert.Empty(announced);
        Assert.Equal("Market", ann.GameObject.Scene!.Name);

        ann.Transform.SetParent(new GameObject("Boat").Transform);
        KickStarter.player = ann;
        // After none was set, Ann is new again and is announced once, without being taken out of
        // the boat.
        Assert.Equal([ann], announced);
        Assert.Equal("Boat", ann.Transform.Parent!.Name);
    }
}

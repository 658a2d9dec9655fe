/*
 * Changes a player who is not the active one and checks where the change ends up. Each test opens
 * a run with two players and acts on the player with ID 1 through Play, which waits for the
 * actions to finish. The results are then read from that player's save record or scene instance.
 */
namespace TLW.Tests;

public class InactivePlayerTests
{
    [Fact]
    public void A_new_name_and_portrait_survive_the_next_save_and_leave_the_active_player_alone()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Texture portrait = new(1, 1) { Name = "Hat" };
        Play(
            run,
            new ActionCharRename
            {
                isPlayer = true,
                playerID = 1,
                newName = "Uncle",
            },
            new ActionCharPortrait
            {
                isPlayer = true,
                playerID = 1,
                newPortraitGraphic = portrait,
            }
        );
        // Saving again after the change shows that the new name and portrait are not overwritten
        // by older values in the record.
        KickStarter.saveSystem.SaveNonPlayerData(stopFollowCommands: false);

        PlayerData record = KickStarter.saveSystem.GetPlayerData(1)!;
        Assert.Equal(
            ("Uncle", AssetLoader.GetAssetInstanceID(portrait)),
            (record.playerSpeechLabel, record.playerPortraitGraphic)
        );
        Assert.NotEqual("Uncle", run.Player.GetName());
    }

    [Fact]
    public void A_player_is_teleported_to_a_start_in_this_scene_or_to_another_scene()
    {
        using var run = TestRun.OpenWithPlayers(2);
        PlayerPrefab entry = KickStarter.settingsManager.GetPlayerPrefab(1)!;
        PlayerStart start = new GameObject("Gate").Add<PlayerStart>();
        start.Position = new Vector3(3, 1, 0);
        Play(run, ActionPlayerTeleportInactive.CreateNew(1, start));
        Assert.Equal(start.Position, entry.GetSceneInstance()!.Transform.Position);

        ActionSceneCheck isHere = new()
        {
            playerID = 1,
            chooseSceneByPlayerSwitching = (int)ChooseSceneByPlayerSwitching.CurrentMain,
        };
        Play(
            run,
            new ActionPlayerTeleportInactive
            {
                playerID = 1,
                chooseSceneBy = ChooseSceneBy.Name,
                newSceneName = "Hall",
            },
            isHere
        );
        // Once sent to the Hall, the player has no instance in this scene. The check ran after the
        // teleport in the same list, so its output 1 means that it no longer finds the player
        // here.
        Assert.Null(entry.GetSceneInstance());
        Assert.Equal(1, isHere.LastRunOutput);
    }

    /// <summary>
    /// Runs the actions as one list, in the order given, and lets two more frames pass so that late
    /// effects are in place.
    /// </summary>
    private static void Play(TestRun run, params List<Action> actions)
    {
        Cutscene list = Cutscenes.Start(actions);
        run.Until(() => !list.AreActionsRunning(), atMostSeconds: 1);
        run.Frames(2);
    }
}

/*
 * Checks which player characters exist in the open scenes, where they stand and which one is
 * persistent, as the game switches players, changes scenes, opens and closes sub-scenes, saves and
 * loads. Tests that need a scene open a TestRun, act through the static KickStarter services and
 * then step frames, because scene changes, saves and loads end in later frames. Run is for spawner
 * routines that end at once, Finish for saves and loads, and InScene looks up a player's current
 * instance by ID.
 */
namespace TLW.Tests;

public class PlayerSpawnerTests
{
    [Fact]
    public void A_local_player_is_used_in_its_scene_and_recognised_again()
    {
        using var run = TestRun.Open("Scenes/Market", settings => settings.movementMethod = MovementMethod.None);
        // Two players are present, so the assertion below also shows that the one added first is
        // picked.
        Player ann = Characters.AddAnn(),
            ben = Characters.AddAnn();
        Run(KickStarter.playerSpawner.PreparePlayer());
        Assert.Same(ann, run.Player);
        Assert.True(ann.IsLocalPlayer());

        // With the current player cleared, the second call has to find one again. The ID is read
        // before that call, so the comparison shows that the same object came back with its number
        // unchanged.
        KickStarter.player = null;
        int id = ann.ID;
        Run(KickStarter.playerSpawner.PreparePlayer());
        Assert.Equal((ann, id), (run.Player, run.Player.ID));
    }

    [Fact]
    public void Switching_players_keeps_every_characters_position()
    {
        using var run = TestRun.OpenWithPlayers(3);
        Player[] players = [.. KickStarter.settingsManager.GetAllPlayerInstances()!];
        Assert.Equal(3, players.Length);
        Assert.Equal(0, run.Player.ID);

        Vector3[] places = [new(1, 0, 0), new(2, 0, 0), new(3, 0, 0)];
        for (int i = 0; i < 3; i++)
        {
            KickStarter.player = players[i];
            run.Player.Teleport(places[i]);
            run.Seconds(0.2f);
            // Each position is recorded while its player is the current one, before the next turn
            // of the loop makes another player current.
            KickStarter.saveSystem.SaveCurrentPlayerData();
        }
        // The loop leaves players[2] as the current one. Switching back must move nobody, and must
        // leave players[0] as the one persistent object.
        KickStarter.player = players[0];
        run.Seconds(0.2f);
        Assert.Equal(places, players.Select(player => player.Transform.Position));
        Assert.Equal([true, false, false], players.Select(player => player.GameObject.IsPersistent()));
    }

    [Fact]
    public void An_inactive_player_keeps_its_place_in_a_sub_scene_that_is_closed_and_opened_again()
    {
        using var run = TestRun.OpenWithPlayers(2);
        KickStarter.sceneChanger.AddSubScene("Garden");
        run.Frames(3);
        KickStarter.saveSystem.MoveInactivePlayer(1, "Garden", TeleportPlayerStartMethod.SceneDefault);
        run.Frames(3);
        // The test picks this place itself, so finding the player here again shows a restored
        // position and not a new placement by SceneDefault.
        InScene(1)!.Teleport(new Vector3(3, 1, 0));

        KickStarter.sceneChanger.RemoveScene("Garden");
        run.Frames(3);
        // The instance must be gone with its sub-scene. The one found after reopening has
        // therefore been brought back and did not simply stay alive.
        Assert.Null(InScene(1));
        KickStarter.sceneChanger.AddSubScene("Garden");
        run.Frames(5);
        Assert.Equal(("Garden", new Vector3(3, 1, 0)), (InScene(1)!.GameObject.Scene!.Name, InScene(1)!.Transform.Position));
    }

    /// <summary>
    /// There are two ways back to the main scene: true loads a save made before the player left it,
    /// false moves the player there directly.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_inactive_player_who_is_back_in_the_main_scene_outlives_the_sub_scene(bool isBroughtByLoad)
    {
        using var run = TestRun.OpenWithPlayers(2);
        // This save has to come before the move to Garden, since loading it is what returns player
        // 1 to the main scene.
        Finish(run, () => SaveSystem.SaveGame(3));
        KickStarter.sceneChanger.AddSubScene("Garden");
        run.Frames(3);
        KickStarter.saveSystem.MoveInactivePlayer(1, "Garden", TeleportPlayerStartMethod.SceneDefault);
        run.Frames(3);

        if (isBroughtByLoad)
            Finish(run, () => SaveSystem.LoadGame(3));
        else
            KickStarter.saveSystem.MoveInactivePlayerToCurrentScene(1, TeleportPlayerStartMethod.SceneDefault);
        KickStarter.sceneChanger.RemoveScene("Garden");
        run.Frames(3);

        // The null-conditional chain turns a player lost with the sub-scene into a failed
        // comparison with null instead of an exception.
        Assert.Equal("Market", InScene(1)?.GameObject.Scene?.Name);
    }

    [Fact]
    public void A_load_that_reloads_the_scene_leaves_only_its_player_persistent()
    {
        using var run = TestRun.OpenWithPlayers(2);
        KickStarter.settingsManager.reloadSceneWhenLoading = true;
        // The save is made with player 1 current, then player 0 takes over. The load must
        // therefore switch players as well as reload the scene, and persistence has to pass from 0
        // to 1.
        KickStarter.player = InScene(1);
        Finish(run, () => SaveSystem.SaveGame(3));
        KickStarter.player = InScene(0);

        Finish(run, () => SaveSystem.LoadGame(3));

        Assert.Equal((false, true), (InScene(0)!.GameObject.IsPersistent(), InScene(1)!.GameObject.IsPersistent()));
    }

    [Fact]
    public void Only_the_player_and_followers_move_to_the_next_scene()
    {
        using var run = TestRun.OpenWithPlayers(3);
        Player ben = InScene(1)!,
            cat = InScene(2)!;
        ben.Teleport(new Vector3(3, 1, 0));
        // Following across scenes is what brings cat along. Player 1 is given no such follow and
        // is expected to stay behind.
        cat.FollowAssign(null, true, 0.5f, 1, 3, false, false, followAcrossScenes: true);
        run.ChangeScene("Garden");
        Assert.Equal((true, false, true), (InScene(0) == run.Player, InScene(1).Alive(), InScene(2).Alive()));

        // Player 1 was left in Market at (3, 1, 0) and must be found there again, while player 0,
        // who went on to Garden, must not be in Market.
        KickStarter.saveSystem.SwitchToPlayerInDifferentScene(1, "Market", false);
        run.Until(() => !KickStarter.sceneChanger.IsLoading(), atMostSeconds: 2);
        run.Frames(5);
        Assert.Equal((1, new Vector3(3, 1, 0)), (run.Player.ID, run.Player.Transform.Position));
        Assert.Null(InScene(0));
    }

    [Fact]
    public void A_player_in_another_scene_is_removed_and_later_restored_from_its_record()
    {
        using var run = TestRun.OpenWithPlayers(3);
        PlayerData ben = KickStarter.saveSystem.GetPlayerData(1)!;
        PlayerPrefab entry = KickStarter.settingsManager.GetPlayerPrefab(1)!;
        int here = ben.currentScene;
        // A scene number other than the one kept in `here` makes the spawner take the player's
        // instance out of the open scene.
        ben.currentScene = 99;
        KickStarter.playerSpawner.UpdatePlayerPresenceInScene(ben);
        Assert.Null(entry.GetSceneInstance());
        run.Frames();

        ben.currentScene = here;
        ben.playerLocX = 4;
        bool isDone = false;
        // No frame is stepped between this call and the assertions, so both the spawning and the
        // callback must be done when it returns.
        KickStarter.playerSpawner.UpdatePlayerPresenceInScene(ben, () => isDone = true);
        Assert.Equal(4, entry.GetSceneInstance()!.Transform.Position.X);
        Assert.True(isDone);
    }

    [Fact]
    public void A_follower_arrives_after_the_player()
    {
        using var run = TestRun.OpenWithPlayers(3);
        PlayerPrefab entry = KickStarter.settingsManager.GetPlayerPrefab(2)!;
        PlayerData cat = KickStarter.saveSystem.GetPlayerData(2)!;
        entry.RemoveFromScene();
        cat.currentScene = 99;
        // Restoring the recorded place would put the follower at x = 50. Finding it at zero shows
        // that a follower is placed at the entry point instead.
        cat.playerLocX = 50;
        cat.followTargetIsPlayer = true;
        cat.followAcrossScenes = true;
        cat.followFrequency = 0.5f;
        cat.followDistance = 1;
        cat.followDistanceMax = 3;

        Run(KickStarter.saveSystem.SpawnFollowingPlayers());
        Player follower = entry.GetSceneInstance()!;
        Assert.Equal(Vector3.Zero, follower.Transform.Position); // the entry point
        // The player is now 5 units away, beyond followDistanceMax of 3, so the follower has to
        // walk. Passing x = 3.5 brings it within 1.5 units.
        run.Player.Teleport(new Vector3(5, 0, 0));
        run.Until(() => follower.Transform.Position.X > 3.5f, atMostSeconds: 3);
    }

    [Fact]
    public void A_missing_player_template_does_not_stop_the_game()
    {
        using var run = TestRun.Open("Scenes/Market");
        Assert.Null(KickStarter.player);
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith("No Player found - this can be assigned in the Settings Manager.")
        );

        KickStarter.settingsManager.savePlayerReferencesWithAddressables = true;
        // The variable starts with a real player, so it can become null only through the callback,
        // which must be called even when the template is not found.
        Player? spawned = Characters.AddAnn();
        KickStarter.playerSpawner.SpawnPlayer(new PlayerPrefab { playerAssetReference = "Characters/Nobody" }, player =>
            spawned = player
        );
        run.Await(() => spawned == null);
    }

    [Theory]
    [InlineData(new int[0], 0, true)]
    [InlineData(new[] { 0, 1, 2 }, 3, false)]
    [InlineData(new[] { 1, 0 }, 2, false)]
    public void A_new_entry_gets_an_ID_of_its_own(int[] ids, int id, bool isDefault)
    {
        PlayerPrefab entry = new(ids);
        Assert.Equal((id, isDefault), (entry.ID, entry.isDefault));
    }

    /// <summary>
    /// Fits only routines that end within StartRoutine. No frame is stepped here, so a routine that
    /// is still waiting fails the assertion.
    /// </summary>
    private static void Run(System.Collections.IEnumerator steps) =>
        Assert.True(KickStarter.playerSpawner.StartRoutine(steps).IsDone);

    /// <summary>
    /// Serves saves and loads alike, so either event sets the flag. The handlers are added before
    /// the action starts, so that an early finish is not missed, and three more frames pass before
    /// the caller looks at the scene.
    /// </summary>
    private static void Finish(TestRun run, System.Action saveOrLoad)
    {
        bool isDone = false;
        EventManager.OnFinishSaving += _ => isDone = true;
        EventManager.OnFinishLoading += _ => isDone = true;
        saveOrLoad();
        run.Await(() => isDone);
        run.Frames(3);
    }

    /// <summary>
    /// The ID must have an entry in the settings. Given that, null means that the player has no
    /// instance in the scene now.
    /// </summary>
    private static Player? InScene(int id) => KickStarter.settingsManager.GetPlayerPrefab(id)!.GetSceneInstance();
}

/*
 * Checks what becomes of the player character when the scene changes: its place relative to the
 * exit door, the path it walks, the size and draw order from a sorting map, and the places of
 * several characters between which the game switches. Each test opens the scene Yard with prefabs
 * from AnnAs, so that run.Player is there, and then changes scene through the run, the save system
 * or a restart. SwitchTo gives a switch five frames and checks that the right character is in the
 * right scene.
 */
namespace TLW.Tests;

public class PlayerSceneChangeTests
{
    private static SceneChanger SceneChanger => KickStarter.sceneChanger;

    [Fact]
    public void The_player_keeps_the_position_relative_to_the_exit_door()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            settings.playerPrefab = AnnAs(0);
        });
        Player ann = run.Player;
        Marker door = new GameObject("Door").Add<Marker>();
        door.Position = new Vector3(10, 0, 0);
        ann.Teleport(new Vector3(9, 0.5f, 0));

        // A failed scene change discards the relative position.
        SceneChanger.SetRelativePosition(door);
        Assert.False(SceneChanger.ChangeScene("Moon", true));
        // The player stood at (-1, 0.5, 0) from the door, but the refused change to Moon has used
        // that up, so Hall places it at its own start, (3, 0, 0).
        run.ChangeScene("Hall");
        Assert.Equal((ann, new Vector3(3, 0, 0)), (run.Player, ann.Transform.Position));

        run.ChangeScene("Yard");
        door = new GameObject("Door").Add<Marker>();
        // The door is put where the player is at (-1, 0.5, 0) from it. Added to the start in Hall
        // this gives (3, 0, 0) + (-1, 0.5, 0) = (2, 0.5, 0).
        door.Position = ann.Transform.Position - new Vector3(-1, 0.5f, 0);
        SceneChanger.SetRelativePosition(door);
        run.ChangeScene("Hall");
        Assert.Equal(new Vector3(2, 0.5f, 0), ann.Transform.Position);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_path_that_the_player_has_walked_is_left_behind_without_a_warning(int pathID)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.playerSwitching = PlayerSwitching.Allow;
            settings.players = [AnnAs(0), AnnAs(1)];
        });
        Paths path = run.AddPath(new(0, 0, 0), new(1, 0, 0));
        // With 5 the path carries a ConstantID and with 0 it has none; the player must forget it
        // in both cases.
        if (pathID != 0)
            path.GameObject.Add<ConstantID>().constantID = pathID;
        run.Player.SetPath(path);
        run.Seconds(0.2f);

        run.ChangeScene("Hall");

        Assert.Null(run.Player.GetLastPath());
        Assert.DoesNotContain(run.Logged(LogKind.Warning), line => line.Contains("path"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_size_and_draw_order_from_a_sorting_map_end_with_its_scene(bool isOwnMap)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            settings.playerPrefab = AnnAs(0);
            settings.playerPrefab.playerOb!.spriteChild!.GameObject.Add<FollowSortingMap>();
        });
        Player ann = run.Player;
        Renderer picture = ann.GameObject.Get<Renderer>(Scope.AllChildren)!;
        SortingMap map = new GameObject("Map").Add<SortingMap>();
        map.affectScale = true;
        map.sortingAreas =
        [
            new SortingArea
            {
                z = 1000,
                order = 20,
                scale = 50,
            },
        ];
        map.originScale = 50;
        if (isOwnMap)
            ann.SetSortingMap(map);
        else
            KickStarter.sceneSettings.SetSortingMap(map);
        run.Frames(2);
        // The area and the origin both have scale 50, which shows as 0.5 on the player, so its
        // exact place on the map does not matter.
        Assert.Equal((0.5f, 20), (ann.Transform.LocalScale.X, picture.Order));
        picture.SortingLayer = "Front"; // by the game itself, so it stays

        run.ChangeScene("Hall");
        Assert.Equal((1, 0, "Front"), (ann.Transform.LocalScale.X, picture.Order, picture.SortingLayer));

        // Even a player that had a map of its own in Yard takes the map of the new scene's
        // settings, so the old assignment must have ended with its scene.
        KickStarter.sceneSettings.SetSortingMap(new GameObject("Map").Add<SortingMap>());
        Assert.Equal(KickStarter.sceneSettings.sortingMap, ann.followSortingMap!.GetSortingMap());
    }

    [Fact]
    public void Each_character_stays_in_the_scene_where_it_was_left()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            settings.playerSwitching = PlayerSwitching.Allow;
            settings.players = [AnnAs(0), AnnAs(1)];
        });
        run.ChangeScene("Hall");
        run.Player.Teleport(new Vector3(7, 1, 0));
        Assert.Single(All<Player>());

        SwitchTo(run, 1, "Yard");
        run.Player.Teleport(new Vector3(-4, 0, 0));
        SwitchTo(run, 0, "Hall");
        Assert.Equal(new Vector3(7, 1, 0), run.Player.Transform.Position);

        SwitchTo(run, 1, "Yard");
        Assert.Equal(new Vector3(-4, 0, 0), run.Player.Transform.Position);
        Assert.Single(All<Player>());
    }

    [Fact]
    public void The_player_is_not_switched_when_the_other_players_scene_is_broken()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.playerSwitching = PlayerSwitching.Allow;
            settings.players = [AnnAs(0), AnnAs(1)];
        });
        KickStarter.saveSystem.SwitchToPlayerInDifferentScene(1, "Broken", false);
        // The switch has to fail as a whole: the saved ID and the player in the scene both stay 0,
        // and loadingGame returns to No so that the game is not left waiting.
        run.Frames(5);
        Assert.Equal((0, 0), (KickStarter.saveSystem.CurrentPlayerID, run.Player.ID));
        Assert.Equal(LoadingGame.No, KickStarter.saveSystem.loadingGame);
    }

    [Theory]
    [InlineData(PlayerSwitching.DoNotAllow)]
    [InlineData(PlayerSwitching.Allow)]
    public void A_new_game_takes_nobodys_place_or_condition_from_the_old_one(PlayerSwitching switching)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.playerSwitching = switching;
            settings.playerPrefab = AnnAs(0);
            settings.players = [AnnAs(0), AnnAs(1)];
            // RestartGame opens Hall, so with switching allowed the second character belongs there
            // as well, and two players are expected instead of one.
            settings.players[1].startingSceneName = "Hall";
        });
        // The second round restarts a game that itself came from a restart. Each round first
        // spoils speed, lock and start position with values that would show if they were carried
        // over.
        for (int game = 0; game < 2; game++)
        {
            foreach (Player player in All<Player>())
            {
                player.walkSpeedScale = 9;
                player.upMovementLocked = true;
            }
            KickStarter.sceneSettings.defaultPlayerStart?.Position = new Vector3(7, 0, 0);
            KickStarter.RestartGame(rebuildMenus: false, "Hall");
            run.Frames(5);

            Assert.Equal((-1, ""), (SceneChanger.PreviousSceneIndex, SceneChanger.PreviousSceneName));
            Assert.Equal(switching == PlayerSwitching.Allow ? 2 : 1, All<Player>().Count);
            Assert.All(All<Player>(), player =>
                Assert.Equal(
                    (Vector3.Zero, 2, false),
                    (player.Transform.Position, player.walkSpeedScale, player.upMovementLocked)
                )
            );
        }
    }

    /// <summary>
    /// Both IDs use the character Ann, so the tests tell the players apart by ID and not by name.
    /// </summary>
    private static PlayerPrefab AnnAs(int id) =>
        new()
        {
            ID = id,
            isDefault = id == 0,
            playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>(),
            chooseSceneBy = ChooseSceneBy.Name,
            startingSceneName = "Yard",
        };

    private static void SwitchTo(TestRun run, int playerID, string scene)
    {
        KickStarter.saveSystem.SwitchToPlayerInDifferentScene(playerID, scene, false);
        run.Frames(5);
        Assert.Equal((scene, playerID), (SceneChanger.CurrentSceneName, run.Player.ID));
    }
}

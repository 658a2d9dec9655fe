/*
 * Covers the two halves of a scene change: which PlayerStart applies to a player, and what happens
 * when the player is put there. The first test stores a previous scene for two players and
 * compares MatchesPreviousScene for both over a table of starts. The second calls PlacePlayerAt
 * directly, then reads the player's position, its facing and the attached camera.
 */
namespace TLW.Tests;

public class PlayerStartTests
{
    [Fact]
    public void A_player_start_is_chosen_by_previous_scene_and_player()
    {
        using var run = TestRun.Open("Hall", settings =>
        {
            settings.playerSwitching = PlayerSwitching.Allow;
            settings.players = [new PlayerPrefab { ID = 0, isDefault = true }, new PlayerPrefab { ID = 1 }];
        });
        // The default player 0 is the active one and comes from scene 0, the yard; player 1 is
        // inactive and comes from scene 1, the cellar. A start limited to player 1 but set to
        // scene 0 therefore fits neither: one has the wrong ID, the other the wrong scene.
        KickStarter.saveSystem.GetPlayerData(0)!.previousScene = 0;
        KickStarter.saveSystem.GetPlayerData(1)!.previousScene = 1;
        (string Start, PlayerStart It, bool Active, bool Other)[] cases =
        [
            ("from anywhere", new PlayerStart(), false, false),
            ("from the yard", new PlayerStart { previousScene = 0 }, true, false),
            (
                "from the cellar, by name",
                new PlayerStart { chooseSceneBy = ChooseSceneBy.Name, previousSceneName = "Cellar" },
                false,
                true
            ),
            (
                "from an unknown scene",
                new PlayerStart { chooseSceneBy = ChooseSceneBy.Name, previousSceneName = "Attic" },
                false,
                false
            ),
            (
                "from the yard, for the second player",
                new PlayerStart
                {
                    previousScene = 0,
                    limitByPlayer = true,
                    playerIDs = [1],
                },
                false,
                false
            ),
            (
                "from the cellar, for inactive players",
                new PlayerStart { previousScene = 1, limitByActive = PlayerStartActiveOption.InactivePlayersOnly },
                false,
                true
            ),
            (
                "from the cellar, for the active player",
                new PlayerStart { previousScene = 1, limitByActive = PlayerStartActiveOption.ActivePlayerOnly },
                false,
                false
            ),
        ];
        foreach ((string start, PlayerStart it, bool active, bool other) in cases)
        {
            // The case's name stands on both sides so that a failure shows which start went wrong.
            Assert.Equal((start, active, other), (start, it.MatchesPreviousScene(0), it.MatchesPreviousScene(1)));
        }
    }

    [Fact]
    public void The_player_is_placed_at_the_start_and_seen_by_its_camera_or_the_default_starts()
    {
        using var run = TestRun.Open("Hall");
        Player ann = KickStarter.player = new GameObject("Ann").Add<Player>();
        PlayerStart window = new GameObject("Window").Add<PlayerStart>();
        window.Position = new Vector3(2, 1, 0);
        // Turning by -90 degrees about Z carries the up direction (0, 1, 0) to (1, 0, 0), which is
        // the facing expected of the player below.
        window.Transform.Angles = new Vector3(0, 0, -90);
        GameObject view = new("View from above");
        view.Add<Camera>();
        // Only the default start gets a camera. The window has none, so placing the player there
        // must fall back on this one and log a warning.
        KickStarter.sceneSettings.defaultPlayerStart!.cameraOnStart = view.Add<_Camera>();

        window.PlacePlayerAt();
        run.Frames(2);
        Assert.Equal(new Vector3(2, 1, 0), ann.Transform.Position);
        Assert.True(Vector3.Distance(Vector3.UnitX, ann.TransformForward) < 0.01f, $"{ann.TransformForward}");
        Assert.Equal(view.Get<_Camera>(), KickStarter.mainCamera!.attachedCamera);
        Assert.Contains(run.Logged(LogKind.Warning), text => text.StartsWith("PlayerStart 'Window' has no Camera On Start"));
    }
}

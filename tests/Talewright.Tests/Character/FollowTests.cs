/*
 * Checks how NPCs follow a character and how they get out of the player's way. The following tests
 * assign a target with an update frequency, a near distance and a far distance, then wait for the
 * follower's state to change. The evasion tests place a player close to an NPC that wants more
 * room and look at where it goes, including when the navigation offers no straight way out. The
 * wait limits are part of the checks, since a reaction that comes too late fails the test.
 */
namespace TLW.Tests;

public class FollowTests
{
    [Fact]
    public void A_follower_runs_when_far_walks_when_near_then_stops_and_faces_its_target()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter(),
            ben = run.AddCharacter();
        ann.Transform.Position = new Vector3(8, 0, 0);
        // The follower starts 8 away, beyond the far distance of 6, so it runs. It is expected to
        // drop to a walk at about 4, halfway between 2 and 6, and to stop inside 2.
        ben.FollowAssign(ann, false, 0.5f, 2, 6, faceWhenIdle: true, followRandomDirection: false);
        run.Until(() => ben.isRunning, atMostSeconds: 1);
        run.Until(() => !ben.isRunning, atMostSeconds: 2);
        Assert.Equal(4, Distance(ann, ben), 0.3f);

        run.Until(() => ben.charState == CharState.Idle, atMostSeconds: 3);
        Assert.InRange(Distance(ann, ben), 1, 2);

        // One unit is within the near distance, so the follower should only turn to face its
        // target, now on the left.
        ann.Transform.Position = ben.Transform.Position - Vector3.UnitX;
        run.Seconds(2);
        Assert.Equal(-1, ben.TransformForward.X, 0.01f);
    }

    [Fact]
    public void Without_a_navigation_manager_a_follower_walks_straight()
    {
        using var run = Characters.OpenFlatScene();
        KickStarter.navigationManager.DestroyNow();
        NPC ann = run.AddCharacter();
        NPC ben = run.AddCharacter();
        ann.Transform.Position = new Vector3(4, 0, 0);
        ben.FollowAssign(ann, false, 0.5f, 2, 6, faceWhenIdle: false, followRandomDirection: true);
        run.Until(() => Distance(ann, ben) < 2, atMostSeconds: 3);
    }

    [Fact]
    public void A_follower_of_the_player_follows_the_next_player_too()
    {
        using var run = Characters.OpenFlatScene();
        NPC ben = run.AddCharacter();
        Player ann = new GameObject("Ann").Add<Player>(),
            cat = new GameObject("Cat").Add<Player>();
        KickStarter.player = ann;
        // No character is given, only the flag for the player. The target must be looked up when
        // asked for, as the player is replaced right after.
        ben.FollowAssign(null, true, 0.5f, 2, 6, false, false);
        KickStarter.player = cat;
        Assert.Same(cat, ben.GetFollowTarget());
    }

    [Theory]
    [InlineData(false, 0, 0, 0, "no target was set")]
    [InlineData(true, 0, 1, 1, "frequency was zero")]
    [InlineData(true, 1, 0, 1, "distance was zero")]
    [InlineData(true, 1, 1, 0, "max distance was zero")]
    public void Following_needs_a_target_a_frequency_and_a_distance(
        bool hasTarget,
        float frequency,
        float distance,
        float distanceMax,
        string problem
    )
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter(),
            ben = run.AddCharacter();
        // A valid assignment comes first, so the null check below shows that a refused call also
        // ends the earlier following.
        ben.FollowAssign(ann, false, 1, 1, 1, false, false);
        ben.FollowAssign(hasTarget ? ann : null, false, frequency, distance, distanceMax, false, false);
        Assert.Null(ben.GetFollowTarget());
        // Both characters are named Ann by the helper, so the name in the warning is the
        // follower's.
        Assert.Contains(run.Logged(LogKind.Warning), line => line.StartsWith($"NPC Ann cannot follow because {problem}."));
    }

    [Theory]
    [InlineData(-0.4f, 0, 1, 0)] // away from the player
    [InlineData(0, 0, 1, 0)] // the player is on top of the NPC
    public void An_NPC_steps_out_of_the_players_way(float playerX, float playerY, float x, float y)
    {
        using var run = Characters.OpenFlatScene();
        Player player = new GameObject("Player").Add<Player>();
        player.Transform.Position = new Vector3(playerX, playerY, 0);
        KickStarter.player = player;
        NPC ben = run.AddCharacter();
        ben.minPlayerDistance = 2;
        ben.moveOutOfPlayersWay = true;
        // The NPC is also idle before it reacts. Waiting for the evasion first keeps the next wait
        // from ending at once.
        run.Until(() => ben.isEvadingPlayer, atMostSeconds: 0.1f);
        run.Until(() => ben.charState == CharState.Idle, atMostSeconds: 3);
        Assert.True(Distance(player, ben) >= 1, "The NPC is still too near.");
        // With the player exactly on top there is no direction away, and the NPC is expected to
        // step to the right.
        Assert.Equal(new Vector3(x, y, 0), Vector3.Normalize(ben.Transform.Position));
    }

    [Fact]
    public void An_NPC_at_the_edge_of_the_walkable_area_steps_sideways()
    {
        using var run = TestRun.Open("Scenes/Market", settings => settings.movingTurning = MovingTurning.Ferrow2D);
        Player player = new GameObject("Player").Add<Player>();
        player.Transform.Position = new Vector3(5.5f, 0, 0);
        KickStarter.player = player;
        NPC ben = run.AddCharacter();
        ben.Transform.Position = new Vector3(6, 0, 0);
        ben.minPlayerDistance = 2;
        ben.moveOutOfPlayersWay = true;
        run.Seconds(2);
        // The player stands to the left and the way right is closed by the edge of the area.
        // Either sideways direction will do.
        Assert.True(MathF.Abs(ben.Transform.Position.Y) > 1, "The NPC has not stepped sideways.");
    }

    [Fact]
    public void An_NPC_that_had_no_room_steps_aside_once_it_has_some()
    {
        using var run = Characters.OpenFlatScene();
        KickStarter.sceneSettings.navigationMethod = TLW_NavigationMethod.Custom;
        KickStarter.sceneSettings.customNavigationClass = nameof(ConfiningNavigationEngine);
        // The engine is reset after the settings change so that the custom class is the one in
        // use.
        KickStarter.navigationManager.ResetEngine();
        KickStarter.player = new GameObject("Player").Add<Player>();
        NPC ben = run.AddCharacter();
        ben.minPlayerDistance = 4;
        ben.moveOutOfPlayersWay = true;
        run.Seconds(0.5f);
        Assert.Equal(Vector3.Zero, ben.Transform.Position);

        // From 1.5 the engine does give a route, and the player at the origin is still nearer than
        // 4, so the NPC has to try again by itself.
        ben.Teleport(new Vector3(1.5f, 0, 0));
        run.Seconds(0.5f);
        Assert.True(ben.Transform.Position.X > 1.6f, "The NPC has not moved.");
    }

    private static float Distance(Char a, Char b) => Vector3.Distance(a.Transform.Position, b.Transform.Position);
}

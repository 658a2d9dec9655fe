/*
 * Steers the player directly by stick, keys, touches and free aim, and checks walking, jumping,
 * turning and walking along a locked path. Each test opens the yard through Rooms, whose callback
 * changes settings or templates before play starts. A steering direction stays in force until the
 * next call to Steer, so the tests set it once and then let time run. After a save and reload the
 * player and the path are looked up again through their properties.
 */
namespace TLW.Tests;

/// <summary>The player starts at (0.5, -3) and faces the wall, whose near side is at z = -0.5.</summary>
public class DirectControlTests
{
    /// <summary>
    /// Looked up on each use, so it also finds the path that exists after a reload.
    /// </summary>
    private static Paths Rail => Get<Paths>("Rail");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_is_stopped_by_a_wall_and_jumps_once_until_landing(bool hasRigidbody)
    {
        using var run = Rooms.OpenYard(_ => Rooms.ChooseBody(hasRigidbody));
        Player player = run.Player;
        player.freezeRigidbodyWhenIdle = true;
        player.doWallReduction = true;
        Rooms.Steer(0, 1);
        run.Seconds(4);
        // The player's centre comes to rest about 0.3 short of the wall's near side at -0.5.
        Assert.Equal(-0.8f, player.Transform.Position.Z, 0.06f);
        Assert.InRange(player.wallReductionFactor, 0, 0.2f);
        Rooms.Steer(0, 0);
        run.Seconds(1);

        int jumps = 0;
        EventManager.OnPlayerJump += _ => jumps++;
        run.Press(Key.Space);
        run.Seconds(0.35f);
        // This second press comes in mid-air and must not count, so the jump counter is still 1 at
        // the end. The press after landing is held back by jumpingLocked instead.
        run.Press(Key.Space);
        Assert.InRange(player.Transform.Position.Y, 0.6f, 1);
        Assert.True(player.IsJumping);
        Assert.False(player.IsGrounded());

        run.Until(() => !player.IsJumping, atMostSeconds: 1);
        Assert.InRange(player.Transform.Position.Y, -0.05f, 0.15f);
        player.jumpingLocked = true;
        run.Press(Key.Space);
        Assert.Equal(1, jumps);
    }

    [Fact]
    public void A_player_saved_in_mid_air_falls_after_loading()
    {
        using var run = Rooms.OpenYard();
        run.Player.Teleport(new Vector3(4, 50, -3));
        run.SaveAndReload();
        Assert.False(run.Player.IsGrounded());
        run.Until(() => run.Player.IsGrounded(), atMostSeconds: 5);
        Assert.Equal(0, Vector3.Distance(new Vector3(4, 0, -3), run.Player.Transform.Position), 0.05f);
    }

    [Fact]
    public void A_kinematic_player_cannot_jump_but_the_event_is_raised()
    {
        using var run = Rooms.OpenYard(_ => Rooms.ChooseBody(hasRigidbody: true));
        run.Player.GameObject.Get<Body3D>()!.IsKinematic = true;
        int jumps = 0;
        EventManager.OnPlayerJump += _ => jumps++;
        // Jump reports failure through its result, yet listeners are still told once.
        Assert.False(run.Player.Jump());
        Assert.Equal(1, jumps);
    }

    /// <summary>
    /// Pulling the stick back moves the player from z = -3 towards -4 or beyond while its forward
    /// direction stays at +Z. Pushing it sideways then turns the player without moving it.
    /// </summary>
    [Fact]
    public void Tank_controls_turn_on_the_spot_and_back_up_without_turning()
    {
        using var run = Rooms.OpenYard(settings => settings.directMovementType = DirectMovementType.TankControls);
        Player player = run.Player;
        Rooms.Steer(0, -1);
        run.Seconds(1);
        Assert.True(player.IsReversing());
        Assert.InRange(player.Transform.Position.Z, -5, -4);
        Assert.Equal(1, player.TransformForward.Z, 0.001f);

        Rooms.Steer(0, 0);
        // The player must come to a full stop before its position is recorded, because the later
        // comparison is exact.
        run.Seconds(1);
        Vector3 position = player.Transform.Position;
        Rooms.Steer(-1, 0);
        run.Until(() => player.TransformForward.X < -0.9f, atMostSeconds: 1);
        Assert.Equal(-1, player.GetTurnFloat());
        Assert.Equal(position, player.Transform.Position);
    }

    [Fact]
    public void With_a_target_lock_the_player_strafes()
    {
        using var run = Rooms.OpenYard();
        run.Player.DirectMovementTargetLock = Scenes.Find("Wall")!.Transform;
        Rooms.Steer(1, 0);
        run.Seconds(2);
        Vector3 position = run.Player.Transform.Position;
        Assert.InRange(position.X, 2, 5);
        // The negated position without its height points from the player to the scene's origin,
        // which is where the locked target is expected to be seen. Strafing must keep the player
        // turned that way to within 2 degrees.
        Assert.InRange(Maths.Angle(run.Player.TransformForward, -position with { Y = 0 }), 0, 2);
    }

    [Fact]
    public void In_first_person_free_aim_turns_and_tilts_and_the_stick_strafes()
    {
        using var run = Rooms.OpenYard(settings => settings.movementMethod = MovementMethod.FirstPerson);
        Player player = run.Player;
        Rooms.Steer(1, 0);
        run.Seconds(1);
        Assert.InRange(player.Transform.Position.X, 1.3f, 2.5f);
        Assert.Equal(1, player.TransformForward.Z, 0.001f);

        // Free aim to the right and up gives a positive yaw but a negative tilt, since positive
        // tilts look down.
        KickStarter.playerInput.InputGetFreeAimDelegate = _ => new Vector2(0.1f, 0.1f);
        run.Seconds(0.3f);
        Assert.InRange(Maths.Angles(player.TransformRotation).Y, 5, 45);
        Assert.InRange(player.GetTilt(), -45, -5);

        // The point is one unit ahead of the camera and one below it, so the tilt is 45 degrees
        // downwards.
        player.SetTilt(player.FirstPersonCamera!.Position + new Vector3(0, -1, 1), true);
        Assert.Equal(45, player.GetTilt(), 0.1f);
    }

    /// <summary>
    /// The same upward drag is made under every scheme. The last two cases differ only in the
    /// number of fingers: one finger turns, two walk.
    /// </summary>
    [Theory]
    [InlineData(FirstPersonTouchScreen.TouchControlsTurningOnly, 1, false)]
    [InlineData(FirstPersonTouchScreen.OneTouchToMoveAndTurn, 1, true)]
    [InlineData(FirstPersonTouchScreen.OneTouchToTurnAndTwoTouchesToMove, 1, false)]
    [InlineData(FirstPersonTouchScreen.OneTouchToTurnAndTwoTouchesToMove, 2, true)]
    public void In_first_person_the_touch_scheme_decides_whether_a_drag_walks(
        FirstPersonTouchScreen scheme,
        int fingers,
        bool walks
    )
    {
        using var run = Rooms.OpenYard(settings =>
        {
            settings.movementMethod = MovementMethod.FirstPerson;
            settings.inputMethod = InputMethod.TouchScreen;
            settings.firstPersonTouchScreen = scheme;
        });
        for (int finger = 0; finger < fingers; finger++)
            Input.Touchscreen.Press(finger, new Vector2(600 + finger * 50, 200));
        // These frames let the presses register first, so that the later move counts as a drag.
        run.Frames(3);
        for (int finger = 0; finger < fingers; finger++)
            Input.Touchscreen.MoveTo(finger, new Vector2(600 + finger * 50, 400));
        run.Seconds(1);
        // The player starts at z = -3, so passing -2.8 counts as having walked.
        Assert.Equal(walks, run.Player.Transform.Position.Z > -2.8f);
    }

    [Fact]
    public void A_steered_player_with_an_agent_stops_at_the_border_of_the_baked_mesh()
    {
        // The agent is added to the template, so the player created from it has one from the
        // start.
        using var run = Rooms.OpenYard(_ => Assets.Find<GameObject>("Characters/Hero")!.Add<NavMeshAgentIntegration>());
        Scenes.Find("Guide")!.DestroyNow();
        Rooms.Steer(0, 1);
        run.Seconds(3);
        // The mesh ends one agent radius before the wall. Behind the wall, where the same steering
        // carries on after the teleport, it ends one radius before z = 6.
        Assert.Equal(-0.5f - NavMesh.AgentRadius, run.Player.Transform.Position.Z, 0.01f);

        run.Player.Teleport(new Vector3(0, 0, 3));
        run.Seconds(3);
        Assert.Equal(6 - NavMesh.AgentRadius, run.Player.Transform.Position.Z, 0.01f);
    }

    [Fact]
    public void A_locked_path_is_walked_both_ways_survives_loading_and_gets_its_type_back()
    {
        using var run = Rooms.OpenYard();
        run.Player.SetLockedPath(Rail, true, PathSnapping.SnapToNode, 2);
        // The path is left and right at this node, so steering away from the viewer must leave the
        // player standing at (0, -4).
        Rooms.Steer(0, 1);
        run.Seconds(0.5f);
        Assert.Equal(0, run.Player.DistanceTo(0, -4), 0.01f);

        Rooms.Steer(-1, 0);
        run.Until(() => run.Player.Transform.Position.X < -0.7f, atMostSeconds: 3);
        Rooms.Steer(0, 0);
        run.Seconds(0.5f);
        run.SaveAndReload();
        Assert.True(run.Player.IsLockedToPath());
        Assert.Equal(TLW_PathType.ReverseOnly, Rail.pathType);

        Rooms.Steer(1, 0);
        run.Until(() => run.Player.Transform.Position.X > 1, atMostSeconds: 5);
        // Walking back briefly puts the path into reverse again, so the final check shows that
        // Halt restores the type.
        Rooms.Steer(-1, 0);
        run.Seconds(0.2f);
        run.Player.Halt();
        Assert.False(run.Player.IsLockedToPath());
        Assert.Equal(TLW_PathType.ForwardOnly, Rail.pathType);
    }

    /// <summary>
    /// The path has five nodes, numbered 0 to 4, and is cut down to the given count. Starting at 5
    /// is out of range, starting at 4 without reversing leaves nowhere to go, and a single node
    /// leads nowhere even with reversing.
    /// </summary>
    [Theory]
    [InlineData(MovementMethod.PointAndClick, 5, 0, true, "only available with Direct control")]
    [InlineData(MovementMethod.Direct, 5, 5, true, "invalid node index 5")]
    [InlineData(MovementMethod.Direct, 5, 4, false, "node index 4 is the end of the path")]
    [InlineData(MovementMethod.Direct, 1, 0, true, "node index 0 is the end of the path")]
    public void A_lock_that_leads_nowhere_is_refused(MovementMethod method, int nodes, int start, bool canReverse, string warning)
    {
        using var run = Rooms.OpenYard(settings => settings.movementMethod = method);
        Rail.nodes.RemoveRange(nodes, 5 - nodes);
        run.Player.SetLockedPath(Rail, canReverse, PathSnapping.SnapToNode, start);
        Assert.False(run.Player.IsLockedToPath());
        Assert.Null(run.Player.activePath);
        // A refused lock must leave the path's own type as it was.
        Assert.Equal(TLW_PathType.ForwardOnly, Rail.pathType);
        Assert.Contains(run.Logged(LogKind.Warning), line => line.Contains(warning));
    }
}

/*
 * Tests pathfinding in 3D yards with two kinds of ground: a baked navigation mesh and a mesh
 * collider whose vertices serve as turning points. Some tests let characters walk through running
 * frames, also across a save and reload, while others ask the navigation engine for points and
 * compare them exactly. The skipping tests start a walk as a cutscene and end it at once, so that
 * only the final placement counts. Tests that replace the ground or add obstacles do so in the
 * open scene before asking for a route.
 */
namespace TLW.Tests;

/// <summary>In both yards the player starts at (0.5, -3) and the guide at (-0.5, 3), with a wall between them.</summary>
public class Route3DTests
{
    private static NPC Guide => Get<NPC>("Guide");
    private static NavigationEngine Engine => KickStarter.navigationManager.navigationEngine;

    [Theory]
    [InlineData("BakedYard")]
    [InlineData("MeshYard")]
    public void A_click_leads_round_the_wall_and_the_walk_survives_save_and_load(string scene)
    {
        using var run = Rooms.OpenYard(settings => settings.movementMethod = MovementMethod.PointAndClick, scene);
        Input.Mouse.MoveTo(KickStarter.CameraMain!.WorldToScreen(new Vector3(1, 0, 4.5f)).AsVector2());
        Input.Mouse.Press(0);
        // The button stays down for a frame so that the press is seen before the release.
        run.Frames();
        Input.Mouse.Release(0);
        // One second is too short to arrive, so the save catches the player in the middle of the
        // walk.
        run.Seconds(1);

        run.SaveAndReload();
        Assert.True(run.Player.IsPathfinding());
        run.Until(() => !run.Player.IsPathfinding(), atMostSeconds: 10);
        Assert.InRange(run.Player.DistanceTo(1, 4.5f), 0, 0.4f);
        Assert.True(run.Player.IsGrounded());
        Assert.Empty(run.Logged(LogKind.Warning));
    }

    [Theory]
    [InlineData("BakedYard")] // moved by its agent
    [InlineData("MeshYard")]
    public void A_follower_without_a_collider_keeps_out_of_the_wall_also_after_loading(string scene)
    {
        using var run = Rooms.OpenYard(scene: scene);
        // The guide starts at Z = 3, so below 2 it is certainly on its way when the game is saved.
        run.Until(() => Guide.Transform.Position.Z < 2, atMostSeconds: 5);
        run.SaveAndReload();
        // Had loading put the guide back at its start, Z would be 3 and outside this range.
        Assert.InRange(Guide.Transform.Position.Z, 1, 2.1f);
        run.Until(HasArrived, atMostSeconds: 15);

        // Besides reporting arrival, this checks the guide's position whenever Until calls it.
        // Taking absolute values lets one comparison cover both ends and both faces of the wall,
        // which is treated as reaching 2 units along X and 0.5 along Z from the origin.
        static bool HasArrived()
        {
            Vector3 position = Vector3.Abs(Guide.Transform.Position);
            Assert.True(position.X > 2 || position.Z > 0.5f, $"In the wall at {position}");
            return Guide.DistanceTo(0.5f, -3) < 1.6f;
        }
    }

    [Fact]
    public void The_baked_mesh_moves_ends_onto_itself_or_gives_no_route()
    {
        using var run = Rooms.OpenYard();
        // The target lies inside the crate, so the route's last point is moved 0.7 units back to
        // the mesh, from X = -3.8 to -3.1.
        Vector3 intoCrate = Engine.GetPointsArray(new Vector3(0, 0, 4), new Vector3(-3.8f, 0, 4))[^1];
        Assert.Equal(0, Vector3.Distance(new Vector3(-3.1f, 0, 4), intoCrate), 0.01f);

        // Both ends are too far from the mesh to be moved onto it, so no points come back, and the
        // warning must name both positions.
        Assert.Empty(Engine.GetPointsArray(new Vector3(20, 0, 0), new Vector3(21, 0, 0)));
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.Contains("between (20.00, 0.00, 0.00) and (21.00, 0.00, 0.00)")
        );
        // Repeated because the chosen point may differ between calls. The tolerance of 0.01
        // demands that the point already lies on the mesh.
        for (int i = 0; i < 20; i++)
            Assert.True(NavMesh.Nearest(Engine.GetPointNear(new Vector3(0, 0, -1), 1, 8), 0.01f, out _));
    }

    [Fact]
    public void A_mesh_collider_route_ends_at_a_vertex_or_before_an_obstacle_without_a_way_round()
    {
        using var run = Rooms.OpenYard(scene: "MeshYard");
        Vector3 start = new(0, 0, -4);
        Assert.Equal([new Vector3(4, 0, -4)], Engine.GetPointsArray(start, new Vector3(4, 0, -4)));
        // The target is beyond the ground, so the route ends at a vertex instead, here the corner
        // (5.5, 0, -5.5).
        Assert.Equal([new Vector3(5.5f, 0, -5.5f)], Engine.GetPointsArray(start, new Vector3(9, 0, -4)));
        Assert.Equal(
            [new Vector3(2.6f, 0, -1.1f), new Vector3(2.6f, 0, 1.1f), new Vector3(1, 0, 1.5f)],
            Engine.GetPointsArray(new Vector3(1, 0, -1.5f), new Vector3(1, 0, 1.5f))
        );

        GameObject barrier = new("Barrier");
        // The layer makes the barrier count as an obstacle for the engine's checks.
        barrier.MoveToLayer("NavMesh");
        barrier.Transform.Position = new Vector3(0, 0, -3);
        BoxCollider3D box = barrier.Add<BoxCollider3D>();
        // The barrier spans X from -2 to 2. It adds no turning points of its own, so the route has
        // to use vertices of the ground. The direct line from the start to (-2.6, 0, -1.1) would
        // cross Z = -3 at about X = -0.9, inside the barrier, hence the detour by the outer
        // corner.
        box.Size = new Vector3(4, 1, 0.4f);
        Assert.Equal(
            [new Vector3(-5.5f, 0, -5.5f), new Vector3(-2.6f, 0, -1.1f), new Vector3(0, 0, -2)],
            Engine.GetPointsArray(start, new Vector3(0, 0, -2))
        );
        // Now the barrier is wider than the ground and leaves no way round. The route stops at its
        // near face: -3 - 0.4 / 2 = -3.2.
        box.Size = new Vector3(20, 1, 0.4f);
        Assert.Equal(-3.2f, Engine.GetPointsArray(start, new Vector3(0, 0, -2))[^1].Z, 0.1f);

        Get<MeshCollider3D>("Ground").Mesh = null;
        // Without a mesh the target itself is returned. Asking twice shows that the warning is
        // logged only once.
        for (int i = 0; i < 2; i++)
            Assert.Equal([Vector3.One], Engine.GetPointsArray(start, Vector3.One));
        Assert.Single(run.Logged(LogKind.Warning), line => line.Contains("Active NavMesh has no mesh"));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_skipped_walk_up_a_ramp_ends_on_the_ramp(bool hasRigidbody, bool isNavMeshSegment)
    {
        using var run = Rooms.OpenYard(_ => Rooms.ChooseBody(hasRigidbody));
        run.Player.Teleport(new Vector3(4, 0, -5)); // before the foot of the ramp
        // The ramp stays inactive until its size, angles and segment settings are complete.
        GameObject ramp = new("Ramp") { IsActive = false };
        ramp.Transform.Position = new Vector3(4, 0, -3);
        ramp.Transform.Angles = new Vector3(-20, 0, 0);
        ramp.Add<BoxCollider3D>().Size = new Vector3(2, 0.2f, 8);
        if (isNavMeshSegment)
            ramp.Add<NavMeshSegment>().ignoreCollisions = false;
        ramp.IsActive = true;
        run.Frames();
        GameObject flag = new("Flag");
        flag.Transform.Position = new Vector3(4, 0.7f, -1.5f); // a little above the surface
        ActionCharPathFind walk = ActionCharPathFind.CreateNew(run.Player, flag.Add<Marker>(), usePathfinding: false);

        Cutscenes.Start(walk);
        KickStarter.actionListManager.EndCutscene();
        run.Seconds(0.5f);
        // The marker is 1.5 units past the ramp's centre, where the surface is at 1.5 * tan 20° +
        // 0.1 / cos 20°, about 0.55 + 0.11. The player must end there, not on the ground at 0 or
        // at the marker's 0.7.
        Assert.Equal(0.65f, run.Player.Transform.Position.Y, 0.05f);
    }

    [Theory]
    [InlineData(0, -2f, false)]
    [InlineData(0, 3f, false)]
    [InlineData(2, 0f, true)]
    public void A_skipped_walk_does_not_change_floors(float height, float markerHeight, bool floats)
    {
        using var run = Rooms.OpenYard(_ => Rooms.ChooseBody(hasRigidbody: false));
        GameObject upperFloor = new("Upper floor");
        upperFloor.Transform.Position = new Vector3(0, 2.9f, 0);
        // The top of this floor is at 2.9 + 0.1 = 3, exactly the height of the marker in the
        // second case. The other cases put the marker below the ground, or on the ground under a
        // floating player.
        upperFloor.Add<BoxCollider3D>().Size = new Vector3(20, 0.2f, 20);
        run.Player.ignoreGravity = floats;
        run.Player.Teleport(run.Player.Transform.Position with { Y = height });
        GameObject flag = new("Flag");
        flag.Transform.Position = new Vector3(4, markerHeight, -3);

        Cutscenes.Start(ActionCharPathFind.CreateNew(run.Player, flag.Add<Marker>(), usePathfinding: false));
        KickStarter.actionListManager.EndCutscene();
        run.Seconds(0.5f);
        // The walk may change X and Z, but the height must remain that of the floor, or of the
        // air, where the player began.
        Assert.Equal(height, run.Player.Transform.Position.Y, 0.05f);
    }

    [Fact]
    public void On_a_mesh_of_joined_rectangles_a_route_bends_at_their_inner_corner()
    {
        using var run = Rooms.OpenYard(scene: "MeshYard");
        // A room, and a corridor that begins in the middle of its right side
        Get<MeshCollider3D>("Ground").Mesh = new Mesh
        {
            Vertices =
            [
                new(-5, 0, -5),
                new(0, 0, -5),
                new(0, 0, 5),
                new(-5, 0, 5),
                new(0, 0, 2),
                new(5, 0, 2),
                new(5, 0, 4),
                new(0, 0, 4),
            ],
            Triangles = [0, 2, 1, 0, 3, 2, 4, 6, 5, 4, 7, 6],
        };

        // The two rectangles share no vertices: the corridor's corner (0, 0, 2) lies partway along
        // the room's edge. The straight line would reach X = 0 at Z = -2.6, well outside the
        // opening between 2 and 4, so the route must turn at that corner.
        Assert.Equal(
            [new Vector3(0, 0, 2), new Vector3(4, 0, 3)],
            Engine.GetPointsArray(new Vector3(-1, 0, -4), new Vector3(4, 0, 3))
        );
    }

    [Fact]
    public void On_a_mesh_in_one_piece_a_route_makes_no_detour_by_an_outer_corner()
    {
        using var run = Rooms.OpenYard(scene: "MeshYard");
        // Unit squares round a notch, on a grid of three by five vertices
        (int X, int Z)[] squares = [(0, 0), (1, 0), (1, 1), (1, 2), (0, 2), (0, 3)];
        // Vertex i stands at X = i / 5 and Z = i % 5, so a square's lowest corner has index X * 5
        // + Z. Square (1, 2) starts at 7 and becomes the triangles 7, 8, 13 and 7, 13, 12.
        // Neighbouring squares share vertices, which makes the mesh one piece.
        Get<MeshCollider3D>("Ground").Mesh = new Mesh
        {
            Vertices = [.. Enumerable.Range(0, 15).Select(i => new Vector3(i / 5, 0, i % 5))],
            Triangles = [.. squares.Select(it => it.X * 5 + it.Z).SelectMany(i => new[] { i, i + 1, i + 6, i, i + 6, i + 5 })],
        };

        // The missing square covers X from 0 to 1 and Z from 1 to 2, so the straight line at X =
        // 0.5 is blocked and only the notch's two corners are needed.
        Assert.Equal(
            [new Vector3(1, 0, 1), new Vector3(1, 0, 2), new Vector3(0.5f, 0, 3.5f)],
            Engine.GetPointsArray(new Vector3(0.5f, 0, 0.5f), new Vector3(0.5f, 0, 3.5f))
        );
    }

    [Fact]
    public void In_screen_space_a_walk_ends_on_the_ground_behind_its_target()
    {
        using var run = Rooms.OpenYard(scene: "MeshYard");
        Vector3 onGround = new(4, 0, -4);
        // This point is on the line from the camera to the ground point, so both appear at the
        // same place on screen.
        Vector3 floating = Vector3.Lerp(onGround, KickStarter.CameraMain!.Transform.Position, 0.2f);
        // Until the settings below are changed, projection leaves a point as it is.
        Assert.Equal(floating, TaleGame.ProjectInScreenSpace(floating));

        KickStarter.settingsManager.cameraPerspective = CameraPerspective.TwoD;
        KickStarter.settingsManager.movingTurning = MovingTurning.ScreenSpace;
        Paths path = run.AddPath(new Vector3(0, 0, -4));
        path.RecalculateToCenter(floating);
        Assert.Equal(0, Vector3.Distance(onGround, path.Destination), 0.02f);
    }
}

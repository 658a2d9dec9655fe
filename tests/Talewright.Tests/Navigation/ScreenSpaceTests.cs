namespace TLW.Tests;

/// <summary>Screen-space movement: objects float between the camera and the ground, and count as where they appear to stand.</summary>
public sealed class ScreenSpaceTests : IDisposable
{
    private static readonly Vector3 _onGround = new(4, 0, -4);

    private readonly TestRun _run = Rooms.OpenYard(
        settings =>
        {
            settings.cameraPerspective = CameraPerspective.TwoD;
            settings.movingTurning = MovingTurning.ScreenSpace;
            settings.movementMethod = MovementMethod.PointAndClick;
        },
        "MeshYard"
    );

    public ScreenSpaceTests() => Guide.StopFollowing();

    private static NPC Guide => Get<NPC>("Guide");

    public void Dispose() => _run.Dispose();

    /// <summary>The yard's main camera is authored at the origin, far from the start's camera.</summary>
    [Fact]
    public void A_scenes_start_is_projected_through_its_own_camera() =>
        Assert.InRange(_run.Player.DistanceTo(0.5f, -3), 0, 0.05f);

    [Theory]
    [InlineData("click")]
    [InlineData("action")]
    [InlineData("hotspot")]
    [InlineData("start")]
    public void The_player_ends_on_the_ground_behind_a_marker(string order)
    {
        PlayerStart marker = Floating(_onGround).Add<PlayerStart>();
        switch (order)
        {
            case "click":
                Input.Mouse.MoveTo(KickStarter.CameraMain!.WorldToScreen(marker.Position).AsVector2());
                Input.Mouse.Press(0);
                break;
            case "action":
                Cutscenes.Start(ActionCharPathFind.CreateNew(_run.Player, marker));
                break;
            case "hotspot":
                Hotspot hotspot = new GameObject("Door").Add<Hotspot>();
                hotspot.walkToMarker = marker;
                hotspot.useButtons = [new Button { playerAction = PlayerAction.WalkToMarker }];
                hotspot.RunUseInteraction();
                break;
            case "start":
                marker.PlacePlayerAt();
                break;
        }
        _run.Frames(5);
        _run.Until(() => _run.Player.charState == CharState.Idle, atMostSeconds: 10);
        Assert.InRange(Vector3.Distance(_onGround, _run.Player.Transform.Position), 0, 0.4f);
    }

    [Fact]
    public void A_character_faces_an_object_as_it_appears_on_screen()
    {
        // It is much nearer to the camera than the player, but appears further up the screen.
        GameObject sign = Floating(new Vector3(0.5f, 0, 3));
        Cutscenes.Start(ActionCharFace.CreateNew_BodyFace(_run.Player, sign, isInstant: true));
        _run.Frames();
        Assert.InRange(Maths.Angle(_run.Player.TransformForward, Vector3.UnitZ), 0, 5);
    }

    [Fact]
    public void A_follower_walks_to_the_ground_behind_its_leader()
    {
        NPC bird = Floating(_onGround).Add<NPC>();
        Guide.FollowAssign(bird, false, 1, 0.5f, 100, false, false);
        _run.Until(() => Guide.DistanceTo(_onGround.X, _onGround.Z) < 0.5f, atMostSeconds: 15);
        Assert.Equal(0, Guide.Transform.Position.Y, 0.05f);
    }

    [Fact]
    public void A_floating_bystander_steps_aside_to_the_ground_behind_it()
    {
        Vector3 start = _run.Player.Transform.Position + new Vector3(1, 0.8f, 0);
        Guide.Teleport(start);
        Guide.moveOutOfPlayersWay = true;
        Guide.minPlayerDistance = 3;
        _run.Until(() => Guide.isEvadingPlayer, atMostSeconds: 1);

        // The step itself is level and to the right, so only its projection leads away from the camera.
        Vector3 destination = Guide.GetPath()!.Destination;
        Assert.Equal(0, destination.Y, 0.05f);
        Assert.InRange(destination.Z - start.Z, 0.3f, 1);
        _run.Until(() => Guide.DistanceTo(0.5f, -3) > 2, atMostSeconds: 5);
    }

    /// <summary>An object most of the way from a point of the ground to the camera.</summary>
    private static GameObject Floating(Vector3 onGround)
    {
        GameObject floating = new("Floating");
        floating.Transform.Position = Vector3.Lerp(onGround, KickStarter.CameraMain!.Transform.Position, 0.7f);
        return floating;
    }
}

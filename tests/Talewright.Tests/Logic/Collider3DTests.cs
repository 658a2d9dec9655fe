namespace TLW.Tests;

/// <summary>Hotspots, triggers, moveables and raycasts with 3D colliders.</summary>
public class Collider3DTests : DragTest
{
    private static readonly Vector3 _place = new(0, 2, 0);

    [Fact]
    public void A_hotspot_is_found_under_the_cursor_unless_something_stands_in_front()
    {
        KickStarter.settingsManager.occludeIcons = true;
        BoxCollider3D box = NewBox(_place - Vector3.UnitX);
        box.Center = Vector3.UnitX;
        Hotspot hotspot = box.GameObject.Add<Hotspot>();
        Input.Mouse.MoveTo(OnScreen(_place));
        Run.Frames(2);
        Assert.Equal(hotspot, KickStarter.playerInteraction.GetActiveHotspot());
        Assert.Equal(_place, hotspot.GetIconPosition());
        Assert.True(hotspot.UpdateIcon());

        NewBox(new Vector3(0, 1, -2.5f));
        Run.Frames(2);
        Assert.Null(KickStarter.playerInteraction.GetActiveHotspot());
        Assert.False(hotspot.UpdateIcon());
    }

    [Theory]
    [InlineData(TriggerDetectionMethod.RigidbodyCollision, true, 1)]
    [InlineData(TriggerDetectionMethod.TransformPosition, true, 1)]
    [InlineData(TriggerDetectionMethod.TransformPosition, false, 0)]
    public void A_ball_that_falls_through_a_trigger_fires_it_while_it_is_on(
        TriggerDetectionMethod method,
        bool isOn,
        int expected
    )
    {
        GameObject ball = Scenes.Find("Ball")!;
        BoxCollider3D volume = NewBox(new Vector3(1, -1, 0));
        volume.IsTrigger = true;
        TLW_Trigger trigger = volume.GameObject.Add<TLW_Trigger>();
        trigger.detectionMethod = method;
        trigger.detects = TriggerDetects.SetObject;
        trigger.obToDetect = ball;
        trigger.AddObjectToDetect(ball);
        if (!isOn)
            trigger.TurnOff();
        int runs = 0;
        EventManager.OnRunTrigger += (_, _) => runs++;

        ball.Transform.Position = new Vector3(1, 0.5f, 0);
        Run.Seconds(1.5f);

        Assert.Equal(expected, runs);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 0)]
    public void A_body_refuses_a_move_that_would_collide(float distance, float expectedX)
    {
        NewBox(_place + new Vector3(3, 0, 5));
        GameObject crate = NewBox(_place + Vector3.UnitZ * 5).GameObject;
        crate.Add<Body3D>().IsKinematic = true;
        Moveable moveable = crate.Add<Moveable>();
        moveable.moveWithRigidbody = true;
        moveable.predictCollisions = true;

        moveable.Move(
            _place + new Vector3(distance, 0, 5),
            MoveMethod.Linear,
            true,
            0.2f,
            TransformType.Translate,
            false,
            null,
            true
        );
        Run.Seconds(0.5f);

        Assert.Equal(expectedX, crate.Transform.Position.X, 0.001f);
    }

    [Theory]
    [InlineData(0, 0, -1, true)]
    [InlineData(0, 0, 0, false)]
    [InlineData(0.7f, 0, -1, false)]
    [InlineData(0.7f, 0.3f, -1, true)]
    public void The_raycast_action_honours_layers_and_radius(float sideways, float radius, int layerMask, bool hits)
    {
        List<ActionParameter> parameters =
        [
            new(0) { parameterType = ParameterType.Vector3, vector3Value = new Vector3(sideways, 0, -3) },
            new(1) { parameterType = ParameterType.GameObject },
        ];
        ActionRaycast action = new()
        {
            originParameterID = 0,
            direction = new Vector3(0, 0, 2),
            radius = radius,
            layerMask = layerMask,
            detectedGameObjectParameterID = 1,
        };

        action.AssignValues(parameters);

        Assert.Equal(hits, action.CheckCondition());
        Assert.Equal(hits ? "Globe" : null, parameters[1].gameObject?.Name);
    }

    [Fact]
    public void A_detector_below_a_walker_finds_and_loses_a_hotspot()
    {
        Hotspot hotspot = NewBox(_place).GameObject.Add<Hotspot>();
        Transform walker = new GameObject("Walker").Add<WalkerBody3D>().Transform;
        walker.Position = _place + Vector3.UnitZ * 2;
        SphereCollider3D reach = new GameObject("Reach", walker).Add<SphereCollider3D>();
        reach.IsTrigger = true;
        reach.Radius = 2;
        DetectHotspots detector = reach.GameObject.Add<DetectHotspots>();
        Run.Frames(3);
        Assert.True(detector.IsHotspotInTrigger(hotspot));

        walker.Position += Vector3.UnitZ;
        Run.Frames(3);
        Assert.False(detector.IsHotspotInTrigger(hotspot));
    }

    private static BoxCollider3D NewBox(Vector3 position)
    {
        GameObject box = new("Box");
        box.Transform.Position = position;
        return box.Add<BoxCollider3D>();
    }
}

/*
 * Covers the life of a hold on the globe, the ball and the drawer: what allows a grab, how the
 * object follows the pointer, and what ends the hold. Tests set fields on the scene objects first,
 * then press or drag with the inherited helpers and let physics run before they measure.
 * PlayerInput tells whether something is held, and events of EventManager count drops and throws.
 */
namespace TLW.Tests;

public class GrabTests : DragTest
{
    /// <summary>
    /// Looks the object up by name on each use. A test that destroys or deactivates it must keep
    /// its own reference.
    /// </summary>
    private static Moveable_Drag Globe => Get<Moveable_Drag>("Globe");
    private static Moveable_PickUp Ball => Get<Moveable_PickUp>("Ball");
    private static Vector3 CameraPosition => KickStarter.CameraMain!.Transform.Position;

    [Theory]
    [InlineData("nothing", true)]
    [InlineData("a hotspot without a list", true)]
    [InlineData("a hotspot with a list", false)]
    [InlineData("turned off", false)]
    [InlineData("another camera", false)]
    [InlineData("outside the boundary", false)]
    [InlineData("system off", false)]
    [InlineData("a cutscene", false)]
    [InlineData("a menu that the press closes", false)]
    public void An_object_is_grabbed_unless_something_prevents_it(string circumstance, bool isGrabbed)
    {
        // Each entry changes one thing before the press. An added hotspot competes for the click
        // just when it has an interaction to run. The last entry lays a button over the globe, and
        // the press that closes the menu must not also grab what is behind it.
        Dictionary<string, System.Action> circumstances = new()
        {
            ["nothing"] = () => { },
            ["a hotspot without a list"] = () => Globe.GameObject.Add<Hotspot>(),
            ["a hotspot with a list"] = () =>
                Globe.GameObject.Add<Hotspot>().useButtons.Add(new Button { interaction = NewList<Interaction>() }),
            ["turned off"] = Globe.TurnOff,
            ["another camera"] = () => Globe.limitToCamera = Get<_Camera>("Side"),
            ["outside the boundary"] = () => Globe.interactiveBoundary = new GameObject().Add<InteractiveBoundary>(),
            ["system off"] = () => KickStarter.stateHandler.SetDraggableSystem(false),
            ["a cutscene"] = () => KickStarter.stateHandler.EnforceCutsceneMode = true,
            ["a menu that the press closes"] = () =>
                Run.ShowMenu(MenuSource.Talewright, new MenuButton { buttonClickType = TLW_ButtonClickType.TurnOffMenu }),
        };
        circumstances[circumstance]();

        PressAt(Vector3.Zero);

        Assert.Equal(isGrabbed, PlayerInput.IsDragObjectHeld(Globe));
    }

    [Theory]
    [InlineData("release")]
    [InlineData("system off")]
    [InlineData("out of reach")]
    [InlineData("off screen")]
    [InlineData("deactivated")]
    public void Each_end_of_a_hold_drops_once_and_hands_the_object_to_the_drop_list(string cause)
    {
        Moveable_Drag globe = Globe;
        globe.interactionOnDrop = NewList<Interaction>();
        // The parameter's ID, 7, differs from its position, 0, which is the number that
        // dropParameterID holds. The dropped object has to arrive in the parameter at that
        // position.
        globe.interactionOnDrop.parameters = [new ActionParameter(7) { parameterType = ParameterType.GameObject }];
        globe.dropParameterID = 0;
        int drops = 0;
        EventManager.OnDropMoveable += _ => drops++;
        // Except for "release", the mouse button stays down, so the hold has to end by itself.
        Dictionary<string, System.Action> causes = new()
        {
            ["release"] = Release,
            ["system off"] = () => KickStarter.stateHandler.SetDraggableSystem(false),
            ["out of reach"] = () => globe.Transform.Position = new Vector3(0, 0, 40),
            ["off screen"] = () => globe.Transform.Position = new Vector3(9, 0, 0),
            ["deactivated"] = () => globe.GameObject.IsActive = false,
        };
        PressAt(Vector3.Zero);

        causes[cause]();
        // Several frames pass so that a second drop, or a new grab by the button that is still
        // down, would show up in the checks.
        Run.Frames(5);

        Assert.Equal(1, drops);
        Assert.False(PlayerInput.IsDragObjectHeld());
        Assert.Equal(globe.GameObject, globe.interactionOnDrop.parameters[0].gameObject);
    }

    [Fact]
    public void Extra_gravity_pulls_down()
    {
        Globe.dragMode = DragMode.MoveAlongPlane;
        // Switches off the body's normal gravity, so that a downward speed can come from
        // applyGravity alone.
        Globe.Rigidbody!.HasGravity = false;
        Globe.applyGravity = true;
        Run.Frames(10);
        Assert.True(Globe.Rigidbody.Velocity.Y < 0, $"{Globe.Rigidbody.Velocity}");
    }

    [Fact]
    public void An_object_grabbed_at_its_centre_gets_no_torque()
    {
        Globe.Grab(Globe.Transform.Position);
        // At the centre the lever arm has no length, so the torque is zero whatever the force. The
        // exact comparison would also fail on a NaN from normalising that arm.
        Assert.Equal(Vector3.Zero, Globe.GetTorque(Vector3.UnitX));
    }

    [Theory]
    [InlineData(DragMode.RotateOnly, true)]
    [InlineData(DragMode.RotateOnly, false)]
    [InlineData(DragMode.MoveAlongPlane, true)]
    public void The_grabbed_point_of_a_free_object_follows_the_drag(DragMode mode, bool usesBody)
    {
        Globe.dragMode = mode;
        Globe.moveWithRigidbody = usesBody;

        Drag(Vector3.Zero, Vector3.UnitX * 0.5f, 0.3f);

        Assert.True(Globe.GetGrabPosition().X > 0.03f, $"{Globe.GetGrabPosition()}");
        // Both modes carry the grabbed point to the right, but in different ways: RotateOnly turns
        // the globe on the spot, while MoveAlongPlane shifts its position.
        Assert.Equal(mode == DragMode.MoveAlongPlane, Globe.Transform.Position.X > 0.02f);
    }

    [Fact]
    public void A_finger_drags_and_releases_like_the_mouse()
    {
        Open(settings =>
        {
            settings.inputMethod = InputMethod.TouchScreen;
            settings.offsetTouchCursor = false;
        });
        // Fetched after Open, which has started the scene again.
        Moveable_Drag drawer = Get<Moveable_Drag>("Drawer");
        Vector2 start = OnScreen(drawer.Transform.Position);

        Input.Touchscreen.Press(0, start);
        for (int frame = 0; frame < 30; frame++)
        {
            Run.Frames();
            // Moves the finger by 5 pixels a frame, up to 29 * 5 = 145 pixels from where it
            // touched the drawer.
            Input.Touchscreen.MoveTo(0, start + new Vector2(frame * 5, 0));
        }
        Assert.True(drawer.IsHeld);
        Input.Touchscreen.Release(0);
        Run.Frames(3);

        Assert.False(drawer.IsHeld);
        Assert.InRange(drawer.trackValue, 0.1f, 1);
    }

    [Fact]
    public void A_ball_is_carried_under_the_pointer_without_garbage_and_falls_when_dropped()
    {
        Vector3 aim = new(3, -0.5f, 0);
        Drag(Ball.Transform.Position, aim);
        Run.Seconds(1);
        // The ball does not go to the aim point, which merely gives a direction. It hangs 3 units
        // from the camera on the line through that point, raised by 0.05.
        AssertNear(CameraPosition + Vector3.Normalize(aim - CameraPosition) * 3 + Vector3.UnitY * 0.05f, Ball.Transform.Position);

        // Measured while the ball is still held and has settled, so it covers the steady work of
        // carrying.
        Assert.Equal(0, Allocated.By(() => Run.Seconds(1)));

        Release();
        Run.Seconds(2);
        Assert.Equal(-2.3f, Ball.Transform.Position.Y, 0.05f);
        // The body's drag has to be back at 0 after the drop, or the ball would go on falling as
        // if braked.
        Assert.Equal(0, Ball.Rigidbody!.Drag);
    }

    /// <summary>
    /// A charge of 0.125 seconds gives a speed of 2. At that rate 2 seconds would give 32, so the
    /// expected 8 shows that the charge stops growing at a limit.
    /// </summary>
    [Theory]
    [InlineData(0.125f, 2)]
    [InlineData(2, 8)]
    public void A_throw_is_as_fast_as_it_was_charged(float chargeSeconds, float speed)
    {
        int throws = 0;
        EventManager.OnPickUpThrow += _ => throws++;
        Drag(Ball.Transform.Position, Vector3.Zero);
        Run.Seconds(1);

        PlayerInput.InputGetButtonDelegate = button => button == "ThrowMoveable";
        Run.Seconds(chargeSeconds);
        // Letting go of the throw button is what throws the ball. The mouse button remains down,
        // so the throw itself must end the hold.
        PlayerInput.InputGetButtonDelegate = null;
        Run.Frames(3);

        Assert.Equal(speed, Ball.Rigidbody!.Velocity.Z, 0.3f);
        Assert.Equal(1, throws);
        Assert.False(Ball.IsHeld);
    }

    [Fact]
    public void Rotating_a_ball_leaves_it_where_it_is_carried()
    {
        Drag(Ball.Transform.Position, Vector3.Zero);
        Run.Seconds(1);
        Vector3 position = Ball.Transform.Position;
        Quaternion rotation = Ball.Transform.Rotation;

        Ball.SetRotationMode(true);
        // In rotation mode this mouse path turns the ball. Although the pointer was moved by one
        // unit, the ball must be carried at its old place once the mode ends.
        MoveAlong(share => Vector3.UnitX * share, 0.3f);
        Ball.SetRotationMode(false);
        Run.Seconds(0.5f);

        AssertNear(position, Ball.Transform.Position);
        Assert.True(Maths.Angle(rotation, Ball.Transform.Rotation) > 20);
    }

    [Fact]
    public void Loading_puts_a_flying_ball_back_at_rest()
    {
        Drag(Ball.Transform.Position, new Vector3(-1, -1, 0));
        Run.Seconds(1);
        Release();
        // The ball has to land and come to rest before its position is saved.
        Run.Seconds(2);
        Vector3 saved = Ball.Transform.Position;
        Save();
        // If loading kept this velocity, half a second at 5 units a second would carry the ball
        // far beyond the tolerance of 0.05.
        Ball.Rigidbody!.Velocity = new Vector3(5, 5, 0);
        Run.Frames(5);

        Load();
        Run.Seconds(0.5f);

        AssertNear(saved, Ball.Transform.Position, 0.05f);
    }

    [Fact]
    public void A_pick_up_that_is_destroyed_in_the_hand_is_dropped_and_returns_the_cursor()
    {
        List<DragBase> dropped = [];
        EventManager.OnDropMoveable += dropped.Add;
        // Kept in a local, because the lookup by name cannot be relied on once the ball is
        // destroyed.
        Moveable_PickUp ball = Ball;
        PressAt(ball.Transform.Position);
        // Rotation mode takes over the gameplay cursor. Destroying the ball skips the normal way
        // out of that mode, so the drop has to give the cursor back.
        ball.SetRotationMode(true);

        ball.GameObject.Destroy();
        Run.Frames(2);

        Assert.Equal([ball], dropped);
        Assert.Equal(ForceGameplayCursor.None, PlayerInput.forceGameplayCursor);
    }

    [Fact]
    public void A_breaking_joint_releases_the_pick_up()
    {
        Drag(Ball.Transform.Position, Vector3.Zero);
        Run.Seconds(1);
        // A mass of 100 hangs from the ball by a joint that bears a force of 1, so the joint
        // breaks within a few frames. JointBreaker then has to end the hold and remove the weight.
        GameObject weight = new("Weight");
        weight.Transform.Position = Ball.Transform.Position - Vector3.UnitY;
        weight.Add<Body3D>().Mass = 100;
        FixedJoint3D joint = weight.Add<FixedJoint3D>();
        joint.Other = Ball.Rigidbody;
        joint.BreakForce = 1;
        weight.Add<JointBreaker>();

        Run.Frames(10);

        Assert.True(weight.IsDestroyed);
        Assert.False(PlayerInput.IsDragObjectHeld());
    }

    /// <summary>
    /// E pushes the object away to maxZoom and Q draws it in to minZoom. Three seconds are more
    /// than the way takes, so the result shows that zooming stops at the limit.
    /// </summary>
    [Theory]
    [InlineData("Globe", Key.E, 6)]
    [InlineData("Globe", Key.Q, 4)]
    [InlineData("Ball", Key.E, 6)]
    [InlineData("Ball", Key.Q, 4)]
    public void Zooming_takes_a_held_object_to_its_limit(string name, Key key, float distance)
    {
        DragBase held = Get<DragBase>(name);
        held.allowZooming = true;
        held.minZoom = 4;
        held.maxZoom = 6;
        Drag(held.Transform.Position, held.Transform.Position + new Vector3(0.2f, 1.2f, 0));

        Input.Keyboard.Press(key);
        Run.Seconds(3);

        Assert.Equal(distance, Vector3.Distance(CameraPosition, held.Transform.Position), 0.15f);
    }

    [Fact]
    public void An_object_aligned_to_the_floor_moves_away_when_dragged_upwards()
    {
        Globe.dragMode = DragMode.MoveAlongPlane;
        Globe.alignMovement = AlignDragMovement.AlignToPlane;
        Globe.plane = Scenes.Find("Floor")!.Transform;

        // An upward drag on the screen becomes a movement along the floor, away from the camera. Z
        // therefore grows while the height stays at 0.
        Drag(Vector3.Zero, new Vector3(0, 0.5f, 0));

        Assert.InRange(Globe.Transform.Position.Z, 0.05f, 2);
        Assert.Equal(0, Globe.Transform.Position.Y, 0.001f);
    }

    [Theory]
    [InlineData(DragRotationType.Roll, true)]
    [InlineData(DragRotationType.None, false)]
    public void The_grab_icon_marks_the_held_point_without_rolling_round_and_goes_with_the_release(
        DragRotationType rotation,
        bool rolls
    )
    {
        Open(_ => KickStarter.cursorManager.cursorIcons = [new() { id = 4, texture = new Texture(16, 16) }]);
        Texture? hand = KickStarter.cursorManager.cursorIcons[0].texture;
        // Hides the normal cursor, so that the texture found in the picture can be taken for the
        // grab icon.
        KickStarter.cursorManager.cursorDisplay = CursorDisplay.Never;
        DragTrack_Straight rail = Get<DragTrack_Straight>("Rail");
        rail.rotationType = rotation;
        Moveable_Drag drawer = Get<Moveable_Drag>("Drawer");
        drawer.showIcon = true;
        // The icon belongs to the hold: showIcon alone must not draw it.
        Assert.Null(FindIcon());

        // The handle lies 0.15 above the drawer's centre. A point on the axis would stay where it
        // is when the drawer rolls, and the two rows could not be told apart.
        Vector3 handle = drawer.Transform.Position + new Vector3(0, 0.15f, 0);
        Drag(handle, handle + Vector3.UnitX * 0.8f);
        Vector2 icon = Assert.NotNull(FindIcon());
        Assert.InRange(drawer.trackValue, 0.1f, 1);
        // The icon keeps the offset at which the drawer was grabbed and moves along with its
        // position.
        Assert.InRange(Vector2.Distance(icon, OnScreen(drawer.Transform.Position + drawer.grabPositionRelative)), 0, 1);
        // GetGrabPosition turns with the drawer, so on a rolling drawer it ends more than 3 pixels
        // from the icon. Without rotation the two stay together.
        Assert.Equal(rolls, Vector2.Distance(icon, OnScreen(drawer.GetGrabPosition())) > 3);

        Release();
        Assert.Null(FindIcon());

        // Gives the centre of the area where the last frame drew the texture, or null if it was
        // not drawn.
        Vector2? FindIcon() => LastFrame.AreaOf(hand)?.Centre();
    }
}

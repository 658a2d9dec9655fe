/*
 * Checks the orbiting third-person camera: its distance, swing, limits, look-at override and the
 * action that controls it. The constructor attaches one camera to a target at the origin and
 * replaces the axis input with a delegate that reads _stick. Tests steer by setting that field or
 * by moving the target, advance time and read the spin and pitch angles or the position.
 * WalkSideways supplies the steady movement that makes the camera swing round.
 */
namespace TLW.Tests;

public sealed class ThirdPersonCameraTests : WorkshopTest
{
    private readonly Transform _target;
    private readonly GameCameraThirdPerson _camera;
    /// <summary>
    /// The delegate reads this at each call, so a new value counts from the next frame on.
    /// </summary>
    private Vector2 _stick;

    public ThirdPersonCameraTests()
    {
        _target = new GameObject("Target").Transform;
        _camera = Views.Add<GameCameraThirdPerson>(Vector3.Zero, camera => camera.target = _target);
        _camera.MakeActive();
        KickStarter.playerInput.InputGetAxisDelegate = axis =>
            axis switch
            {
                "CursorHorizontal" => _stick.X,
                "CursorVertical" => _stick.Y,
                _ => 0,
            };
        // One frame puts the camera in its starting place, 2 behind the target and 1.5 above it.
        Run.Frames();
    }

    /// <summary>
    /// The target moves by 1 and the main camera must show it in the same frame; a camera updated
    /// too late would still be at -2.
    /// </summary>
    [Fact]
    public void The_main_camera_shows_this_frames_position_behind_the_target()
    {
        Views.AssertNear(new Vector3(0, 1.5f, -2), Views.Main.Transform.Position);
        _camera.fastDistanceFactor = 0;
        _target.Position = Vector3.UnitZ;
        Run.Frames();
        Views.AssertNear(new Vector3(0, 1.5f, -1), Views.Main.Transform.Position);
    }

    /// <summary>
    /// A hit at 1 leaves a distance of 0.9. At 0.25 the same margin would leave 0.15, but the
    /// distance goes no lower than 0.2. A wall at 3 is beyond the usual distance of 2 and changes
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(1, 0.9f)]
    [InlineData(0.25f, 0.2f)]
    [InlineData(3, 2)]
    public void A_wall_shortens_the_distance(float hitDistance, float distance)
    {
        // A mask of -1 has all bits set, so the wall's layer is included.
        _camera.collisionLayerMask = -1;
        BoxCollider3D wall = new GameObject("Wall").Add<BoxCollider3D>();
        wall.Transform.Position = new Vector3(0, 1.5f, -(hitDistance + 0.2f + 0.5f));
        Run.Seconds(0.5f);
        Assert.Equal(-distance, _camera.Transform.Position.Z, 0.01f);
    }

    [Fact]
    public void The_swing_behind_a_moving_target_does_not_depend_on_the_frame_rate()
    {
        float slow = Swing(60);
        Assert.InRange(slow, 10, 60);
        Assert.Equal(slow, Swing(120), 1f);

        // Snapping first gives both runs the same starting angle, although the target goes on from
        // where the previous run left it.
        float Swing(int framesPerSecond)
        {
            _camera.SnapBehindTarget();
            WalkSideways(1, framesPerSecond);
            return _camera.SpinAngle;
        }
    }

    /// <summary>
    /// Five frames of input turn the camera by about 15 degrees. The delay outlasts the still
    /// second and one second of walking, and the swing must have happened after two more.
    /// </summary>
    [Fact]
    public void After_the_player_has_turned_the_camera_it_waits_before_swinging()
    {
        _stick = new Vector2(-1, 0);
        Run.Frames(5);
        _stick = Vector2.Zero;
        Run.Seconds(1);
        float turned = _camera.SpinAngle;
        Assert.InRange(turned, -16, -14);

        WalkSideways(1);
        Assert.Equal(turned, _camera.SpinAngle, 0.1f);
        WalkSideways(2);
        Assert.True(_camera.SpinAngle > turned + 10);
    }

    /// <summary>
    /// During the cutscene the stick is held but must not turn the camera. After the cutscene is
    /// killed, the same input drives both angles to just under 80, where the top region's distance
    /// of 4 applies.
    /// </summary>
    [Fact]
    public void Input_stops_at_the_limits_and_is_ignored_in_a_cutscene()
    {
        _camera.doLimitSpin = true;
        _camera.topRegion.distance = 4;
        _stick = new Vector2(1, -1);
        Cutscene cutscene = Start(ActionPause.CreateNew(10));
        Run.Seconds(1);
        Assert.Equal(0, _camera.SpinAngle);

        cutscene.Kill();
        Run.Seconds(4);
        Assert.InRange(_camera.SpinAngle, 79, 80);
        Assert.InRange(_camera.PitchAngle, 79, 80);
        Assert.Equal(4, Vector3.Distance(_camera.FocalPosition, _camera.Transform.Position), 0.05f);
    }

    /// <summary>
    /// Spin 30 with pitch 70 is allowed as it is. Spin 60 with pitch 50 loses 10 degrees on each
    /// axis, and the negative row must mirror that result.
    /// </summary>
    [Theory]
    [InlineData(30, 70, 30, 70)]
    [InlineData(60, 50, 50, 40)]
    [InlineData(-60, -50, -50, -40)]
    public void Near_a_spin_limit_too_much_pitch_turns_the_spin_back(float spin, float pitch, float newSpin, float newPitch)
    {
        _camera.doLimitSpin = true;
        _camera.edgeCurvature = 0.5f;
        _camera.edgeCurve = Curve.Linear();
        _camera.SnapToRotation(spin, pitch);
        Views.AssertNear(new Vector3(newSpin, newPitch, 0), new Vector3(_camera.SpinAngle, _camera.PitchAngle, 0));
    }

    /// <summary>
    /// The subject lies at the height of the point the camera looks at, so the full turn is 90
    /// degrees and half the time gives about 45.
    /// </summary>
    [Fact]
    public void The_view_blends_to_a_look_at_override_and_back()
    {
        Transform subject = new GameObject("Subject").Transform;
        subject.Position = new Vector3(20, 1.5f, 0);
        _camera.SetLookAtOverride(subject, 2);
        Run.Seconds(1);
        Assert.InRange(_camera.SpinAngle, 35, 55);
        Assert.False(_camera.IsLookAtInfluenceComplete());
        Run.Seconds(1.1f);
        Assert.True(_camera.IsLookAtInfluenceComplete());
        Views.AssertNear(Vector3.UnitX, _camera.Transform.Forward);

        _camera.ClearLookAtOverride(2);
        Run.Seconds(1.9f);
        // While the view blends back the override is still set; it becomes null once the two
        // seconds are over.
        Assert.Equal(subject, _camera.LookAtOverride);
        Run.Seconds(0.2f);
        Assert.Null(_camera.LookAtOverride);
    }

    /// <summary>
    /// From a spin of 0, 270 degrees is the same direction as -90, which is the shorter turn. The
    /// action holds the game in a cutscene until its two seconds have passed.
    /// </summary>
    [Fact]
    public void The_action_turns_the_short_way_and_waits_for_its_transition_time()
    {
        Start(
            new ActionCameraTP
            {
                thirdPersonCamera = _camera,
                method = ActionCameraTP.NewTPCamMethod.MoveToRotation,
                newRotation = new Vector3(20, 270, 0),
                transitionTime = 2,
                willWait = true,
            }
        );
        Run.Seconds(1.9f);
        Assert.True(KickStarter.stateHandler.IsInCutscene());
        Run.Until(KickStarter.stateHandler.IsInGameplay, 0.2f);
        Assert.Equal(-90, _camera.SpinAngle, 0.1f);
        Assert.Equal(20, _camera.PitchAngle, 0.5f);
    }

    [Fact]
    public void Snapping_to_the_main_camera_keeps_its_direction()
    {
        _Camera other = Views.Add<_Camera>(Vector3.Zero, camera => camera.Transform.Angles = new Vector3(30, -120, 0));
        // The other camera has to be the active one first, since its direction is what the action
        // copies.
        other.MakeActive();
        Start(new ActionCameraTP { thirdPersonCamera = _camera, method = ActionCameraTP.NewTPCamMethod.SnapToMainCamera });
        Run.Frames(2);
        Views.AssertNear(other.Transform.Forward, _camera.Transform.Forward);
    }

    /// <summary>
    /// Holding the key shortens the distance from 2 to 1, and two seconds are enough to show that
    /// it stops there.
    /// </summary>
    [Fact]
    public void Zooming_by_distance_stops_at_the_limit()
    {
        _camera.zoomMethod = GameCameraThirdPerson.ZoomMethod.AxisControlsDistance;
        _camera.zoomAxis = "Vertical";
        Input.Keyboard.Press(Key.UpArrow);
        Run.Seconds(2);
        Assert.Equal(-1, _camera.Transform.Position.Z, 0.01f);
    }

    private void WalkSideways(int seconds, int framesPerSecond = 60)
    {
        for (int i = 0; i < seconds * framesPerSecond; i++)
        {
            // The step is scaled by the frame rate, so the target walks 2 units per second at any
            // rate. It moves before the frame runs, so the camera reacts to the new place at once.
            _target.Position += Vector3.UnitX * 2 / framesPerSecond;
            Run.Frames(1, 1f / framesPerSecond);
        }
    }
}

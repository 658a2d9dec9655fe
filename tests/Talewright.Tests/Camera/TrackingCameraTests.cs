/*
 * Checks how a tracking camera turns its target's movement into position, rotation, zoom and
 * focus. Each table entry configures a camera, names the value to read and gives the result
 * expected once the target has moved from the origin to (3, 1, 4). The camera starts at (0, 0,
 * -10) and runs one frame with the target at rest before the test moves anything. The scene and
 * the target are fields, and xUnit builds a new instance for each case, so no case sees another's
 * movement.
 */
namespace TLW.Tests;

public sealed class TrackingCameraTests : IDisposable
{
    /// <summary>
    /// Set runs before the camera wakes, and Read runs after the target has moved. Expected allows
    /// for a tolerance of 0.01.
    /// </summary>
    private static readonly Dictionary<string, (Action<GameCamera> Set, Func<GameCamera, float> Read, float Expected)> _axes =
        new()
        {
            ["locked"] = (_ => { }, X, 0),
            ["gradient and offset"] = (
                camera =>
                {
                    // The target moves 3 along X, so the camera goes to 3 * 0.5 + 1 = 2.5.
                    camera.lockXLocAxis = false;
                    camera.xGradient = 0.5f;
                    camera.xOffset = 1;
                },
                X,
                2.5f
            ),
            ["limits in either order"] = (
                camera =>
                {
                    camera.lockXLocAxis = false;
                    camera.limitX = true;
                    // The larger limit comes first on purpose. The movement of 3 must still be cut
                    // to 2.
                    camera.constrainX = new Vector2(2, -2);
                },
                X,
                2
            ),
            ["dead zone"] = (
                camera =>
                {
                    camera.lockXLocAxis = false;
                    camera.xLocConstrainType = CameraLocConstrainType.SideScrolling;
                },
                X,
                1
            ),
            ["an upward pitch stays upward"] = (
                camera =>
                {
                    // A pitch of -20 that gains 2 degrees is -18, which reads back as 342.
                    // Treating the start as a plain 340 must not push it to the downward side.
                    camera.Transform.Angles = new Vector3(-20, 0, 0);
                    camera.lockXRotAxis = false;
                },
                camera => camera.Transform.Angles.X,
                342
            ),
            ["the steepest pitch"] = (
                camera =>
                {
                    camera.lockXRotAxis = false;
                    camera.xGradientRot = 200;
                },
                camera => camera.Transform.Angles.X,
                85
            ),
            ["looking at the target"] = (
                camera =>
                {
                    camera.lockYRotAxis = false;
                    camera.yRotConstrainType = CameraRotConstrainType.LookAtTarget;
                    // The point looked at is 3 + 11 = 14 to the right and 4 + 10 = 14 ahead, which
                    // makes a yaw of 45 degrees.
                    camera.targetXOffset = 11;
                },
                camera => camera.Transform.Angles.Y,
                45
            ),
            ["zoom"] = (camera => camera.lockFOV = false, camera => camera.Camera.FieldOfView, 52),
            ["focus"] = (camera => camera.focalPointIsTarget = true, camera => camera.focalDistance, 14),
        };

    private readonly TestRun _run = TestRun.Open("Yard");
    /// <summary>
    /// Initialised after the run, because field initialisers go in written order and the object
    /// needs the open scene.
    /// </summary>
    private readonly Transform _target = new GameObject("Target").Transform;

    public static TheoryData<string> Axes => [.. _axes.Keys];

    public void Dispose() => _run.Dispose();

    [Theory]
    [MemberData(nameof(Axes))]
    public void An_axis_follows_the_targets_movement(string axis)
    {
        GameCamera camera = Add(_axes[axis].Set);
        _target.Position = new Vector3(3, 1, 4);
        _run.Frames(2);
        Assert.Equal(_axes[axis].Expected, _axes[axis].Read(camera), 0.01f);
    }

    [Fact]
    public void The_spin_eases_the_short_way_round()
    {
        GameCamera camera = Add(camera =>
        {
            camera.Transform.Angles = new Vector3(0, 10, 0);
            camera.lockYRotAxis = false;
            camera.dampSpeed = 1;
        });
        // The yaw must go down from 10 through zero. Ending at 356 to 359 means it has turned 11
        // to 14 degrees back, while the upward way would take about 347.
        _target.Position = new Vector3(170, 0, 0);
        _run.Seconds(1);
        Assert.InRange(camera.Transform.Angles.Y, 356, 359);
    }

    [Fact]
    public void A_new_target_is_measured_from_where_it_stands()
    {
        GameCamera camera = Add(camera => camera.lockXLocAxis = false);
        Transform other = new GameObject("Other").Transform;
        other.Position = new Vector3(50, 0, 0);
        // The target is already at 50 when it is switched to, so only its later step of 1 may move
        // the camera, not 51.
        camera.SwitchTarget(other);
        other.Position += Vector3.UnitX;
        _run.Frames();
        Assert.Equal(1, X(camera));
    }

    private static float X(GameCamera camera) => camera.Transform.Position.X;

    private GameCamera Add(Action<GameCamera> set)
    {
        GameCamera added = Views.Add<GameCamera>(new Vector3(0, 0, -10), camera =>
        {
            camera.Camera.IsOrthographic = false;
            camera.target = _target;
            // No damping, so values can be compared after a few frames. The case's own settings
            // come afterwards and can override this.
            camera.dampSpeed = 0;
            set(camera);
        });
        _run.Frames();
        return added;
    }
}

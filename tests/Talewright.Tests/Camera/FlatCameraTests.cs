/*
 * Checks how 2D cameras place the main camera: following, background limits, dead zone, lens
 * shift, cursor drift and dragging. Each test opens its own run, builds a camera through Views.Add
 * with a setup callback, attaches it with Show or a split screen, and advances frames before
 * reading the main camera. Expected numbers come from a 1280 by 720 screen and an orthographic
 * size of 5, which make the view 10 high and about 17.78 wide. FollowWithin holds the setup that
 * the background tests share.
 */
namespace TLW.Tests;

public class FlatCameraTests
{
    /// <summary>
    /// The background is centred on 5 and 40 wide, so it ends at 5 + 20 = 25. With half a view of
    /// 8.89, the camera has to stop near 16.11 although the hero stands at 100.
    /// </summary>
    [Fact]
    public void The_view_follows_its_target_until_the_background_ends()
    {
        using var run = TestRun.Open("Yard");
        Transform hero = new GameObject("Hero").Transform;
        Show(Views.Add<GameCamera2D>(new Vector3(0, 0, -10), camera =>
            {
                FollowWithin(camera, Views.AddBackground(new Vector2(5, 0), new Vector2(40, 10)));
                camera.target = hero;
            }));
        run.Frames(2);

        hero.Position = new Vector3(3, 2, 0);
        run.Seconds(0.1f);
        // A tenth of a second in, the view must have left 0 without having reached 3, which shows
        // that the movement is damped.
        Assert.InRange(Views.Main.Transform.Position.X, 0.1f, 2);
        run.Seconds(20);
        Assert.Equal(3, Views.Main.Transform.Position.X, 0.01f);

        hero.Position = new Vector3(100, 2, 0);
        run.Seconds(20);
        Assert.Equal(25, Views.Main.Camera.ViewportToWorld(Vector3.One).X, 0.01f);
        // The hero is at height 2, but FollowWithin frees the horizontal axis alone, so the height
        // stays put.
        Assert.Equal(0, Views.Main.Transform.Position.Y);
    }

    /// <summary>
    /// The hero stands far past the right edge, so the view rests against its limit, and a limit
    /// kept from the old aspect ratio would show up as a wrong position.
    /// </summary>
    [Fact]
    public void A_new_aspect_ratio_updates_the_limits()
    {
        using var run = TestRun.Open("Yard", settings => settings.aspectRatioEnforcement = AspectRatioEnforcement.NoneEnforced);
        Transform hero = new GameObject("Hero").Transform;
        hero.Position = new Vector3(100, 0, 0);
        Show(Views.Add<GameCamera2D>(new Vector3(0, 0, -10), camera =>
            {
                FollowWithin(camera, Views.AddBackground(Vector2.Zero, new Vector2(40, 10)));
                camera.target = hero;
            }));
        run.Frames(2);
        float before = Views.Main.Transform.Position.X;

        KickStarter.settingsManager.aspectRatioEnforcement = AspectRatioEnforcement.Fixed;
        KickStarter.settingsManager.wantedAspectRatio = 1;
        run.Frames(2);
        // Half the width shrinks from 5 * 16 / 9 = 8.89 to 5, so the camera can go 3.89 further
        // right, from 11.11 to 15, with its edge still at 20.
        Assert.Equal(before + 5 * (16 / 9f - 1), Views.Main.Transform.Position.X, 0.01f);
        Assert.Equal(20, Views.Main.Camera.ViewportToWorld(Vector3.One).X, 0.01f);
    }

    /// <summary>
    /// Each camera covers a part of the screen, so its view is narrower and its centre may go
    /// further right than with a full screen. Limits worked out for the full width would leave the
    /// right edge short of 20.
    /// </summary>
    [Fact]
    public void Cameras_that_share_the_screen_show_nothing_beside_their_background()
    {
        using var run = TestRun.Open("Yard");
        SpriteRenderer background = Views.AddBackground(Vector2.Zero, new Vector2(40, 10));
        Transform hero = new GameObject("Hero").Transform;
        hero.Position = new Vector3(100, 0, 0);
        GameCamera2D[] cameras =
        [
            .. Enumerable
                .Range(0, 2)
                .Select(_ => Views.Add<GameCamera2D>(new Vector3(0, 0, -10), camera =>
                    {
                        FollowWithin(camera, background);
                        camera.target = hero;
                    })),
        ];
        float RightEdge(Camera camera) => camera.ViewportToWorld(Vector3.One).X;

        Views.Main.SetSplitScreen(cameras[0], cameras[1], CameraSplitOrientation.Vertical, true, 0.7f, 0.3f);
        run.Frames(2);
        Assert.Equal(20, RightEdge(Views.Main.Camera), 0.01f);
        Assert.Equal(20, RightEdge(cameras[1].Camera), 0.01f);

        Views.Main.RemoveSplitScreen();
        run.Frames();
        // The main camera is wide again, so one frame must be enough to pull its centre back;
        // otherwise it would show what lies beside the background.
        Assert.Equal(20, RightEdge(Views.Main.Camera), 0.01f);
    }

    /// <summary>
    /// The view is 17.78 wide and the background 16. Zooming in gives a size of 8 / (16 / 9) = 4.5,
    /// which just fits; without it the size stays 5 and a warning is logged. Either way the view is
    /// centred on the background at 3.
    /// </summary>
    [Theory]
    [InlineData(true, 4.5f)]
    [InlineData(false, 5)]
    public void A_view_larger_than_the_background_zooms_in_or_warns(bool zooms, float size)
    {
        using var run = TestRun.Open("Yard");
        GameCamera2D camera = Views.Add<GameCamera2D>(new Vector3(0, 0, -10), camera =>
        {
            FollowWithin(camera, Views.AddBackground(new Vector2(3, 0), new Vector2(16, 12)));
            camera.autoScaleToFitBackgroundConstraint = zooms;
        });
        Show(camera);
        run.Frames(2);
        Assert.Equal(3, Views.Main.Transform.Position.X, 0.001f);
        Assert.Equal(size, Views.Main.Camera.OrthographicSize, 0.001f);
        Assert.Equal(
            !zooms,
            run.Logged(LogKind.Warning).Any(line => line.StartsWith("Cannot properly set Horizontal constraint for GameCamera2D"))
        );
    }

    /// <summary>
    /// With a freedom of 2, a hero at 1.9 leaves the view at 0, and a hero at 5 pulls it to 5 - 2 =
    /// 3. Zero damping lets one frame give the exact result.
    /// </summary>
    [Fact]
    public void A_target_moves_freely_within_the_dead_zone()
    {
        using var run = TestRun.Open("Yard");
        Transform hero = new GameObject("Hero").Transform;
        Show(Views.Add<GameCamera2D>(new Vector3(0, 0, -10), camera =>
            {
                camera.target = hero;
                camera.lockHorizontal = false;
                camera.dampSpeed = 0;
                camera.freedom = new Vector2(2, 0);
            }));
        hero.Position = new Vector3(1.9f, 0, 0);
        run.Frames();
        Assert.Equal(0, Views.Main.Transform.Position.X);
        hero.Position = new Vector3(5, 0, 0);
        run.Frames();
        Assert.Equal(3, Views.Main.Transform.Position.X);
    }

    /// <summary>
    /// The hero must appear at the middle of the screen, pixel (640, 360), while the camera keeps
    /// its position. Following by moving the camera would pass the pixel checks but fail the last
    /// one.
    /// </summary>
    [Fact]
    public void A_view_with_perspective_shifts_its_lens_to_the_target()
    {
        using var run = TestRun.Open("Yard");
        Transform hero = new GameObject("Hero").Transform;
        hero.Position = new Vector3(3, -1, 2);
        Show(Views.Add<GameCamera2D>(new Vector3(0, 0, -10), camera =>
            {
                camera.Camera.IsOrthographic = false;
                camera.target = hero;
                camera.lockHorizontal = camera.lockVertical = false;
                camera.dampSpeed = 0;
            }));
        run.Frames(2);
        Vector3 pixel = Views.Main.Camera.WorldToScreen(hero.Position);
        Assert.Equal(640, pixel.X, 2f);
        Assert.Equal(360, pixel.Y, 2f);
        Assert.Equal(new Vector3(0, 0, -10), Views.Main.Transform.Position);
    }

    /// <summary>
    /// The camera looks straight down, so its two screen axes lie along world X and Z. It takes 3
    /// and -2 from the hero and keeps its own height of 10, whatever the hero's height.
    /// </summary>
    [Fact]
    public void A_view_from_above_follows_over_the_ground()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.cameraPerspective = CameraPerspective.TwoD;
            settings.movingTurning = MovingTurning.TopDown;
        });
        Transform hero = new GameObject("Hero").Transform;
        hero.Position = new Vector3(3, 1, -2);
        Show(Views.Add<GameCamera2D>(new Vector3(0, 10, 0), camera =>
            {
                camera.Transform.Angles = new Vector3(90, 0, 0);
                camera.target = hero;
                camera.lockHorizontal = camera.lockVertical = false;
            }));
        run.Frames(10);
        Assert.Equal(0, Vector3.Distance(new Vector3(3, 10, -2), Views.Main.Transform.Position), 0.001f);
    }

    /// <summary>
    /// Both positions, 2 and -4, lie within the background's limits of about -11.11 and 11.11, so
    /// the limits give no reason to move the camera.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_camera_without_a_target_stays_where_it_is_put(bool hasBackground)
    {
        using var run = TestRun.Open("Yard");
        GameCamera2D camera = Views.Add<GameCamera2D>(new Vector3(2, 0, -10), camera =>
        {
            if (hasBackground)
                FollowWithin(camera, Views.AddBackground(Vector2.Zero, new Vector2(40, 10)));
        });
        Show(camera);
        run.Frames(10);
        Assert.Equal(2, Views.Main.Transform.Position.X, 0.001f);

        camera.Transform.Position = new Vector3(-4, 0, -10);
        // The teleport event announces the new place; the camera then has to stay there rather
        // than return to 2.
        EventManager.Call_OnTeleport(camera.GameObject);
        run.Frames(10);
        Assert.Equal(-4, Views.Main.Transform.Position.X, 0.001f);
    }

    /// <summary>
    /// The limits count from the camera's starting place at 20, not from the world's origin: -0.1
    /// stands for 19.9. The cursor halfway to the right edge moves the view by 0.15, and at the
    /// left edge the drift is cut off at 19.9.
    /// </summary>
    [Fact]
    public void The_view_drifts_towards_the_cursor()
    {
        using var run = TestRun.Open("Yard");
        // The last step shows that the cursor has no effect in a cutscene, so the test must not
        // begin before gameplay does.
        run.Until(() => KickStarter.stateHandler.IsInGameplay(), atMostSeconds: 1);
        Show(Views.Add<GameCamera2D>(new Vector3(20, 0, -10), camera =>
            {
                camera.followCursor = true;
                camera.lockHorizontal = false;
                camera.limitHorizontal = true;
                camera.constrainHorizontal = new Vector2(-0.1f, 1);
            }));
        Input.Mouse.MoveTo(new Vector2(960, 360));
        run.Seconds(0.1f);
        Assert.InRange(Views.Main.Transform.Position.X, 20.01f, 20.1f);
        run.Seconds(5);
        Assert.Equal(20.15f, Views.Main.Transform.Position.X, 0.001f);

        Input.Mouse.MoveTo(new Vector2(0, 360));
        run.Seconds(5);
        Assert.Equal(19.9f, Views.Main.Transform.Position.X, 0.001f);

        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Input.Mouse.MoveTo(new Vector2(1280, 360));
        run.Seconds(1);
        // The cursor is now at the right edge, yet the view keeps its last place because the game
        // is in a cutscene.
        Assert.Equal(19.9f, Views.Main.Transform.Position.X, 0.001f);
    }

    /// <summary>
    /// Dragging left moves the view right. The first loop checks a moderate drag, which must stay
    /// short of the limit at 20 - 8.89 = 11.11; the second goes on until the limit is certain to be
    /// reached.
    /// </summary>
    [Fact]
    public void The_player_drags_the_view_as_far_as_the_background_goes()
    {
        using var run = TestRun.Open("Yard");
        run.Until(() => KickStarter.stateHandler.IsInGameplay(), atMostSeconds: 1);
        Show(Views.Add<GameCamera2DDrag>(new Vector3(2, 0, -10), camera =>
            {
                camera.xLock = GameCamera2DDrag.RotationLock.Limited;
                camera.yLock = GameCamera2DDrag.RotationLock.Locked;
                camera.xSpeed = 60;
                camera.backgroundConstraint = Views.AddBackground(Vector2.Zero, new Vector2(40, 10));
            }));

        Input.Mouse.MoveTo(new Vector2(1200, 360));
        Input.Mouse.Press(0);
        // The press gets frames of its own before the cursor moves, so the drag starts from a
        // known point.
        run.Frames(2);
        for (int x = 1190; x > 900; x -= 10)
        {
            Input.Mouse.MoveTo(new Vector2(x, 360));
            run.Frames();
        }
        Assert.InRange(Views.Main.Transform.Position.X, 3, 11);
        // The cursor runs far off the screen in 418 steps, so that the background and not the
        // screen's edge ends the drag.
        for (int x = 900; x > -20000; x -= 50)
        {
            Input.Mouse.MoveTo(new Vector2(x, 360));
            run.Frames();
        }
        Assert.Equal(20, Views.Main.Camera.ViewportToWorld(Vector3.One).X, 0.05f);
    }

    /// <summary>
    /// The same drag is made in 60 and in 120 steps, and both must end within the same tolerance.
    /// Speed applied per frame instead of per second would make the two results differ widely.
    /// </summary>
    [Theory]
    [InlineData(60)]
    [InlineData(120)]
    public void At_the_default_speeds_a_drag_moves_the_view_alike_at_any_frame_rate(int framesPerSecond)
    {
        using var run = TestRun.Open("Yard");
        Show(Views.Add<GameCamera2DDrag>(Vector3.Zero));
        DragAcross(run, framesPerSecond);
        Assert.Equal(1.9f, Views.Main.Transform.Position.X, 0.1f);

        GameCameraThirdPerson orbit = Views.Add<GameCameraThirdPerson>(Vector3.Zero, camera => camera.isDragControlled = true);
        orbit.SetTarget(new GameObject("Target").Transform);
        Show(orbit);
        DragAcross(run, framesPerSecond);
        // The size of the turn matters here, not its direction, hence the absolute value.
        Assert.Equal(192, MathF.Abs(orbit.SpinAngle), 20f);
    }

    /// <summary>Drags to the left by half the screen, in a second.</summary>
    private static void DragAcross(TestRun run, int framesPerSecond)
    {
        Input.Mouse.MoveTo(new Vector2(960, 360));
        run.Frames(2);
        Input.Mouse.Press(0);
        run.Frames(3);
        for (int frame = 1; frame <= framesPerSecond; frame++)
        {
            // The position depends on the share of the second that has passed: steps of 10.67
            // pixels at 60 frames per second, 5.33 at 120, and 640 in all for both.
            Input.Mouse.MoveTo(new Vector2(960 - 640f * frame / framesPerSecond, 360));
            run.Frames(1, 1f / framesPerSecond);
        }
        // The button stays down for another still second, so movement that lags behind the cursor
        // can settle before the release.
        run.Frames(framesPerSecond, 1f / framesPerSecond);
        Input.Mouse.Release(0);
        run.Frames(2);
    }

    private static void Show(_Camera camera) => Views.Main.SetGameCamera(camera);

    /// <summary>
    /// Only the horizontal axis is set up; callers that check the height rely on the vertical
    /// settings staying as they are.
    /// </summary>
    private static void FollowWithin(GameCamera2D camera, SpriteRenderer background)
    {
        camera.lockHorizontal = false;
        camera.limitHorizontal = true;
        camera.backgroundConstraint = background;
    }
}

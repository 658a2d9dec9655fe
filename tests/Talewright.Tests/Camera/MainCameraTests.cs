/*
 * Checks what the main camera does by itself: timed transitions, shakes, the memory of the last
 * gameplay camera and steady-state allocation. Each test opens the yard, adds plain cameras at
 * known places and switches between them with SetGameCamera, where leaving out the time makes a
 * cut. Frames then advance at 60 per second, so frame counts translate directly into shares of a
 * transition or shake.
 */
namespace TLW.Tests;

public class MainCameraTests
{
    /// <summary>
    /// The two places are 12 apart and symmetric, so halfway between them is X = 0.
    /// </summary>
    private static readonly Vector3 _left = new(-6, 0, -10),
        _right = new(6, 0, -10);

    /// <summary>
    /// Thirty frames are a quarter of two seconds. Linear covers 0.25 of the 12 units and gives -3;
    /// Smooth covers (1 - cos 45°) / 2 = 0.146 and gives -4.24; EaseOut covers sin 22.5° = 0.383
    /// and gives -1.41.
    /// </summary>
    [Theory]
    [InlineData(MoveMethod.Linear, -3)]
    [InlineData(MoveMethod.Smooth, -4.24f)]
    [InlineData(MoveMethod.EaseOut, -1.41f)]
    public void A_camera_transition_takes_the_given_time(MoveMethod moveMethod, float afterQuarter)
    {
        using var run = TestRun.Open("Yard");
        _Camera left = Views.Add<_Camera>(_left),
            right = Views.Add<_Camera>(_right, camera => camera.Camera.OrthographicSize = 3);
        Views.Main.SetGameCamera(left);
        Assert.Equal(_left, Views.Main.Transform.Position);

        Views.Main.SetGameCamera(right, 2, moveMethod);
        run.Frames(30);
        Assert.Equal(afterQuarter, Views.Main.Transform.Position.X, 0.01f);
        Assert.Equal(left, Views.Main.GetTransitionFromCamera());

        // That makes 122 frames, two more than the 120 of the transition, so rounding in the
        // summed time cannot leave it unfinished.
        run.Frames(92);
        Assert.False(Views.Main.IsInTransition());
        Assert.Equal(_right, Views.Main.Transform.Position);
        Assert.Equal(3, Views.Main.Camera.OrthographicSize);
    }

    /// <summary>
    /// The time is far below one frame, so the first step already overshoots the end and must land
    /// exactly on the target.
    /// </summary>
    [Fact]
    public void A_scenes_first_transition_may_be_shorter_than_a_frame()
    {
        using var run = TestRun.Open("Yard");
        Views.Main.SetGameCamera(Views.Add<_Camera>(_right), 0.001f);
        run.Frames();
        Assert.Equal(_right, Views.Main.Transform.Position);
    }

    [Fact]
    public void A_switch_during_a_transition_starts_from_the_current_view()
    {
        using var run = TestRun.Open("Yard");
        _Camera left = Views.Add<_Camera>(_left),
            right = Views.Add<_Camera>(_right);
        Views.Main.SetGameCamera(left);
        Views.Main.SetGameCamera(right, 1);
        run.Frames(30);
        float before = Views.Main.Transform.Position.X;

        Views.Main.SetGameCamera(left, 1);
        run.Frames();
        // A restart from the right camera would jump to 6, whereas the view was near 0 when the
        // second switch came.
        Assert.Equal(before, Views.Main.Transform.Position.X, 0.2f);
        run.Seconds(1.1f);
        Assert.Equal(_left, Views.Main.Transform.Position);
    }

    /// <summary>
    /// The old camera moves from -6 to -2 during the transition. Halfway to 6, the view is at 2 if
    /// it follows that move, and at 0 if it starts from the place the camera had at the switch.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void The_old_view_goes_on_moving_only_when_it_retains_its_speed(bool retainPreviousSpeed, float afterHalf)
    {
        using var run = TestRun.Open("Yard");
        _Camera moving = Views.Add<_Camera>(_left),
            right = Views.Add<_Camera>(_right);
        Views.Main.SetGameCamera(moving);
        Views.Main.SetGameCamera(right, 1, retainPreviousSpeed: retainPreviousSpeed);
        moving.Transform.Position += new Vector3(4, 0, 0);
        run.Frames(30);
        Assert.Equal(afterHalf, Views.Main.Transform.Position.X, 0.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shake_grows_weaker_and_leaves_the_view_where_it_was(bool hasGameCamera)
    {
        using var run = TestRun.Open("Yard");
        if (hasGameCamera)
            Views.Main.SetGameCamera(Views.Add<_Camera>(_right));
        Vector3 place = Views.Main.Transform.Position;
        float early = 0,
            late = 0;

        Views.Main.Shake(4, 2);
        // Each pass measures before it advances a frame. The two loops cover the first and last 30
        // of the shake's 120 frames, and taking the maximum keeps a single small offset from
        // deciding the result.
        for (int i = 0; i < 30; i++, run.Frames())
            early = Math.Max(early, Vector3.Distance(place, Views.Main.Transform.Position));
        run.Frames(60);
        for (int i = 0; i < 30; i++, run.Frames())
            late = Math.Max(late, Vector3.Distance(place, Views.Main.Transform.Position));
        Assert.InRange(early, 1, 2);
        Assert.InRange(late, 0.01f, 0.5f);

        run.Frames(3);
        Assert.False(Views.Main.IsShaking());
        Assert.Equal(0, Vector3.Distance(place, Views.Main.Transform.Position), 0.0001f);
        Assert.Equal(0, Maths.Angle(Quaternion.Identity, Views.Main.Transform.Rotation), 0.1f);
    }

    /// <summary>
    /// A zero duration must end the shake and leave a valid position, the one the view had before.
    /// </summary>
    [Fact]
    public void A_shake_of_no_length_is_over_at_once()
    {
        using var run = TestRun.Open("Yard");
        Views.Main.Shake(1, 0);
        run.Frames(2);
        Assert.False(Views.Main.IsShaking());
        Assert.Equal(new Vector3(0, 0, -10), Views.Main.Transform.Position);
    }

    /// <summary>
    /// In gameplay the answer is the camera before the current one, here first. Once a cutscene has
    /// switched to its close-up, it is second, the one that gameplay was using.
    /// </summary>
    [Fact]
    public void A_cutscenes_camera_never_becomes_the_last_gameplay_camera()
    {
        using var run = TestRun.Open("Yard");
        run.Until(() => KickStarter.stateHandler.IsInGameplay(), atMostSeconds: 1);
        _Camera first = Views.Add<_Camera>(_left),
            second = Views.Add<_Camera>(_right),
            closeUp = Views.Add<_Camera>(default);
        Views.Main.SetGameCamera(first);
        Views.Main.SetGameCamera(second);
        Assert.Equal(first, Views.Main.GetLastGameplayCamera());

        KickStarter.stateHandler.EnforceCutsceneMode = true;
        // The cutscene state needs a frame to take effect before the switch, or the close-up would
        // count as a gameplay camera.
        run.Frames();
        Views.Main.SetGameCamera(closeUp);
        run.Frames(3);
        Assert.Equal(second, Views.Main.GetLastGameplayCamera());
    }

    [Fact]
    public void Following_a_target_allocates_nothing()
    {
        using var run = TestRun.Open("Yard");
        Transform hero = new GameObject("Hero").Transform;
        Views.Main.SetGameCamera(Views.Add<GameCamera2D>(_left, camera =>
            {
                camera.target = hero;
                camera.lockHorizontal = false;
                camera.followCursor = true;
            }));
        Views.Main.Shake(1, 100);
        // Warming up keeps one-time allocations out of the measurement. The shake lasts 100
        // seconds, so it is still running during the measured frames.
        run.Frames(100);

        Assert.Equal(
            0,
            Allocated.By(() =>
            {
                for (int i = 0; i < 100; i++)
                {
                    hero.Position += new Vector3(0.1f, 0, 0);
                    run.Frames();
                }
            })
        );
    }
}

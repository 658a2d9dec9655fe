/*
 * Plays through the 3D room with simulated mouse and keyboard input, then saves, disturbs and
 * loads it to see whether drawer, lever and ball come back. Each Drag leaves the button down, so
 * Release has to follow before the next one; Release also lets the scene run on for a while. Both
 * act on the scene that _run holds open until Dispose.
 */
namespace TLW.Tests;

/// <summary>The desk and the ball of the 3D room.</summary>
public sealed class RoomDraggableTests : IDisposable
{
    private readonly TestRun _run = TestRun.OpenRoom3D();

    private static Moveable_Drag Drawer => Get<Moveable_Drag>("Drawer");
    private static Moveable_Drag Lever => Get<Moveable_Drag>("Lever");
    private static Transform Ball => Scenes.Find("Ball")!.Transform;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_opened_drawer_the_turned_lever_and_the_thrown_ball_survive_saving_and_loading()
    {
        _run.Seconds(0.5f);
        Drag(new Vector3(4.1f, 0.75f, -3.3f), -Vector3.UnitX);
        Release();
        Assert.Equal(1, Drawer.trackValue, 0.01f);

        Drag(Lever.track!.GetGizmoPosition(0), Vector3.UnitX * -1.5f);
        Release();
        Assert.Equal(1, Lever.trackValue, 0.01f);

        Drag(Ball.Position, new Vector3(1, 2, 0));
        Input.Keyboard.Press(Key.T);
        _run.Seconds(0.6f);
        Input.Keyboard.Release(Key.T);
        _run.Frames(2);
        Release();
        _run.Until(() => Ball.GameObject.Get<Body3D>()!.Velocity.Length() < 0.01f, 20);
        Vector3 landing = Ball.Position;
        Assert.True(landing.Z > -1, $"{landing}");

        // One flag serves both events, so it is cleared before loading; otherwise the second wait
        // would end at once on the value left by saving.
        bool isDone = false;
        EventManager.OnFinishSaving += _ => isDone = true;
        EventManager.OnFinishLoading += _ => isDone = true;
        SaveSystem.SaveGame(1);
        _run.Await(() => isDone);
        Drawer.AutoMoveAlongTrack(0, 0, false);
        Lever.AutoMoveAlongTrack(0, 0, false);
        Ball.Position = Vector3.UnitY * 2;
        isDone = false;
        SaveSystem.LoadGame(1);
        _run.Await(() => isDone);
        _run.Seconds(0.5f);

        Assert.Equal(3.75f, Drawer.Transform.Position.X, 0.01f);
        Assert.Equal(135, Lever.Transform.Angles.Z, 0.5f);
        Assert.InRange(Vector3.Distance(landing, Ball.Position), 0, 0.05f);
    }

    private void Drag(Vector3 from, Vector3 way)
    {
        // Frames 0 to 3 keep the pointer at the start, with the press in frame 1; the other 37
        // steps carry it along the way, so that at frame 40 the factor is (40 - 3) / 37 = 1.
        for (int frame = 0; frame <= 40; frame++)
        {
            Input.Mouse.MoveTo(KickStarter.CameraMain!.WorldToScreen(from + way * Math.Max(frame - 3, 0) / 37f).AsVector2());
            if (frame == 1)
                Input.Mouse.Press(0);
            _run.Frames();
        }
        Assert.True(KickStarter.playerInput.IsDragObjectHeld());
    }

    private void Release()
    {
        Input.Mouse.Release(0);
        _run.Seconds(1.5f);
    }
}

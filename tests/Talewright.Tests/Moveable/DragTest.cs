/*
 * Opens the scene in the constructor, so a test starts with it loaded, and turns points in the
 * world into mouse positions through the main camera. Drag leaves the button down, and the object
 * stays held until Release or until something else ends the hold.
 */
namespace TLW.Tests;

/// <summary>Plays at the workbench, a 3D scene with one draggable of each kind, by moving a simulated mouse.</summary>
public abstract class DragTest : SaveTest
{
    protected DragTest() => Open();

    protected static PlayerInput PlayerInput => KickStarter.playerInput;

    protected static Vector2 OnScreen(Vector3 point) => KickStarter.CameraMain!.WorldToScreen(point).AsVector2();

    protected static T NewList<T>(params Action[] actions)
        where T : ActionList, new()
    {
        T list = new GameObject("List").Add<T>();
        list.actionListType = ActionListType.RunInBackground;
        list.actions = [.. actions];
        return list;
    }

    protected void Open(Action<SettingsManager>? set = null)
    {
        Start(
            settings =>
            {
                settings.cameraPerspective = CameraPerspective.ThreeD;
                settings.movementMethod = MovementMethod.None;
                // Runs after the defaults, so a test can override them. A test that needs other
                // settings calls Open again and must then look up its objects anew.
                set?.Invoke(settings);
            },
            "Workbench"
        );
        Run.Seconds(0.3f);
    }

    protected void PressAt(Vector3 point)
    {
        Input.Mouse.MoveTo(OnScreen(point));
        // The pointer rests on the object for a frame before the button goes down.
        Run.Frames();
        Input.Mouse.Press(0);
        Run.Frames(3);
    }

    /// <summary>Moves the mouse along a path in the world, which is a function of 0 to 1.</summary>
    protected void MoveAlong(Func<float, Vector3> path, float seconds)
    {
        // Counts 60 frames to a second: 0.5 seconds gives 30 moves, the first to 1/30 of the path
        // and the last exactly to its end.
        int frames = (int)(seconds * 60);
        for (int frame = 1; frame <= frames; frame++)
        {
            Input.Mouse.MoveTo(OnScreen(path(frame / (float)frames)));
            Run.Frames();
        }
    }

    protected void Drag(Vector3 from, Vector3 to, float seconds = 0.5f)
    {
        PressAt(from);
        MoveAlong(share => Vector3.Lerp(from, to, share), seconds);
    }

    protected void Release()
    {
        Input.Mouse.Release(0);
        Run.Frames(2);
    }

    protected static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.02f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"Expected {expected}, found {actual}");
}

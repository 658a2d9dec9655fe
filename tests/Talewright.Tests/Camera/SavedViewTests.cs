/*
 * Saves the main camera's state into a PlayerData record, changes the live state and loads the
 * record back. Cameras get a ConstantID through AddNumbered, which gives the saved data a number
 * to find them by. The tests cover the current and previous camera, a running shake, an unfinished
 * transition and a split screen.
 */
namespace TLW.Tests;

public class SavedViewTests
{
    [Fact]
    public void Loading_restores_the_current_and_the_previous_camera()
    {
        using var run = TestRun.Open("Yard");
        _Camera first = AddNumbered(1, -6),
            second = AddNumbered(2, 6);
        Views.Main.SetGameCamera(first);
        Views.Main.SetGameCamera(second);
        Views.Main.lastNavCamera = second;
        Views.Main.lastNavCamera2 = first;
        Views.Main.Shake(2, 5, CameraShakeEffect.Rotate);
        PlayerData record = Views.Main.SaveData(new PlayerData());

        // Stopping the shake and switching away makes the live state differ from the record, so
        // the checks cannot pass without a real load.
        Views.Main.StopShaking();
        Views.Main.SetGameCamera(first);
        Views.Main.LoadData(record);
        run.Frames();
        Assert.Equal(second, Views.Main.attachedCamera);
        Assert.Equal(6, Views.Main.Transform.Position.X);
        Assert.Equal(first, Views.Main.GetLastGameplayCamera());
        Assert.True(Views.Main.IsShaking());
    }

    /// <summary>
    /// The transition is saved halfway, near X = 0. If it goes on, one more frame leaves the view
    /// below 1; if it snaps, the view is at 6 at once.
    /// </summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_saved_camera_transition_continues_unless_the_view_is_set_to_snap(bool snapCamera, bool goesOn)
    {
        using var run = TestRun.Open("Yard");
        _Camera first = AddNumbered(1, -6),
            second = AddNumbered(2, 6);
        Views.Main.SetGameCamera(first);
        Views.Main.SetGameCamera(second, 1);
        run.Frames(30);

        Views.Main.LoadData(Views.Main.SaveData(new PlayerData()), snapCamera);
        run.Frames();
        Assert.Equal(goesOn, Views.Main.IsInTransition());
        Assert.Equal(goesOn, Views.Main.Transform.Position.X < 1);
    }

    [Fact]
    public void A_split_screen_comes_back_unless_its_other_camera_is_gone()
    {
        using var run = TestRun.Open("Yard");
        _Camera main = AddNumbered(1, -6),
            other = AddNumbered(2, 6);
        Views.Main.SetSplitScreen(main, other, CameraSplitOrientation.Vertical, true, 0.5f, 0.5f);
        PlayerData record = Views.Main.SaveData(new PlayerData());
        Views.Main.RemoveSplitScreen();
        Assert.False(other.Camera.Enabled);

        Views.Main.LoadData(record);
        // These checks run before any frame, so loading itself must restore both viewports and
        // switch the other camera on.
        Assert.Equal(new Rect(0, 0, 0.5f, 1), Views.Main.Camera.Viewport);
        Assert.Equal(new Rect(0.5f, 0, 0.5f, 1), other.Camera.Viewport);
        Assert.True(other.Camera.Enabled);

        // The record still names the destroyed camera. Loading must then fall back to the full
        // screen and log a warning.
        other.GameObject.DestroyNow();
        Views.Main.LoadData(record);
        run.Frames();
        Assert.Equal(new Rect(0, 0, 1, 1), Views.Main.Camera.Viewport);
        Assert.Contains(run.Logged(LogKind.Warning), line => line.StartsWith("Cannot restore the split screen"));
    }

    private static _Camera AddNumbered(int number, float x) =>
        Views.Add<_Camera>(new Vector3(x, 0, -10), camera => camera.GameObject.Add<ConstantID>().constantID = number);
}

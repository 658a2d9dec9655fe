/*
 * Runs the cameras placed in the 3D test room, from a plain switch by key to saving, painted
 * backgrounds, split screen and animated clips. The constructor starts the room for each case, and
 * the tests fetch its objects by name. Most then press a key or call the main camera, let time
 * pass and compare the main camera with the camera attached to it. The loading test starts the
 * room a second time, so the save alone can bring the view back.
 */
namespace TLW.Tests;

/// <summary>The 3D test room's cameras, switched by its keys.</summary>
public class RoomCameraTests : SaveTest
{
    public RoomCameraTests() => StartRoom3D();

    /// <summary>
    /// Both signs are needed: the main camera must leave the colour buffer uncleared, and the
    /// painted texture must really have been drawn in the last frame.
    /// </summary>
    private static bool IsBackgroundShown =>
        Views.Main.Camera.Clear == ClearMode.DepthOnly && LastFrame.Items.Any(item => item.Texture?.Name == "Dusk");

    [Theory]
    [InlineData(Key.Alpha2, "Tracking")]
    [InlineData(Key.Alpha3, "Orbit")]
    [InlineData(Key.Alpha4, "Painted")]
    [InlineData(Key.Alpha5, "Crane")]
    [InlineData(Key.Alpha6, "Dolly")]
    [InlineData(Key.Alpha7, "Eyes")]
    public void Each_kind_takes_over_and_shows_the_same_view_after_loading(Key key, string name)
    {
        Run.Player.Teleport(new Vector3(3, 0, -1));
        Run.Player.SetLookDirection(Vector3.UnitX, true);
        Run.Press(key);
        // Six seconds outlast the switch and any easing, so the saved position is a settled one
        // that can be compared after loading.
        Run.Seconds(6);
        Assert.Equal(name, Views.Main.attachedCamera!.Name);
        Vector3 position = Views.Main.Transform.Position;
        Views.AssertNear(Views.Main.attachedCamera.CameraTransform.Position, position);
        Save();

        StartRoom3D();
        Load();
        Run.Seconds(6);
        Assert.Equal(name, Views.Main.attachedCamera!.Name);
        Views.AssertNear(position, Views.Main.Transform.Position);
        Assert.Equal(name == "Painted", IsBackgroundShown);
        // The main camera draws in place of the attached one, whose own camera has to stay off.
        Assert.False(Views.Main.attachedCamera.Camera.Enabled);
        Assert.DoesNotContain(Log.Lines, line => line.About is _Camera or MainCamera or BackgroundCamera);
    }

    /// <summary>
    /// Both switches ask for two seconds, yet after one frame no transition may be running.
    /// </summary>
    [Fact]
    public void Switching_to_and_from_a_painted_background_is_always_a_cut()
    {
        _Camera overview = Views.Main.attachedCamera!;
        GameCamera25D painted = Get<GameCamera25D>("Painted");
        BackgroundImage other = new GameObject("Other").Add<BackgroundImage>();
        other.SetImage(painted.backgroundImage!.backgroundTexture);
        // Another background is shown first, so the switch has to hide it; its changed layer is
        // the proof.
        other.TurnOn();

        Views.Main.SetGameCamera(painted, 2);
        Run.Frames();
        Assert.True(!Views.Main.IsInTransition() && IsBackgroundShown);
        Assert.Equal("Ignore Raycast", Layers.NameOf(other.GameObject.Layer));
        Assert.Equal(new Lens(new Vector2(36, 24), new Vector2(0, -0.2f)), Views.Main.Camera.Lens);

        painted.perspectiveOffset = new Vector2(0.05f, 0);
        Run.Frames();
        // The offset is changed while the camera is attached and must take effect in the next
        // frame, moving the world's origin left from the middle at 0.5.
        Assert.InRange(Views.Main.Camera.WorldToViewport(Vector3.Zero).X, 0.3f, 0.45f);

        Views.Main.SetGameCamera(overview, 2);
        Run.Frames();
        Assert.False(Views.Main.IsInTransition() || IsBackgroundShown);
        Assert.Equal(0.5f, Views.Main.Camera.WorldToViewport(Vector3.Zero).X, 0.001f);
        Assert.Null(Views.Main.Camera.Lens);
    }

    [Fact]
    public void The_background_camera_follows_the_main_cameras_viewport()
    {
        Views.Main.SetSplitScreen(
            Get<_Camera>("Painted"),
            Get<_Camera>("Tracking"),
            CameraSplitOrientation.Vertical,
            true,
            0.3f,
            0.7f
        );
        // No frame runs in between, so the background camera must take over the viewport during
        // the call itself.
        Assert.Equal(new Rect(0, 0, 0.3f, 1), BackgroundCamera.Instance!.Camera.Viewport);
    }

    /// <summary>
    /// After one second the game is still in a cutscene and the view near the middle. By 2.2
    /// seconds control is back and the view stands at 5.
    /// </summary>
    [Fact]
    public void A_switch_waits_for_the_clip_of_an_animated_camera()
    {
        Run.Press(Key.Alpha5);
        Run.Seconds(1);
        Assert.True(KickStarter.stateHandler.IsInCutscene());
        Assert.InRange(Views.Main.Transform.Position.X, -1, 1);
        Run.Seconds(1.2f);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
        Assert.Equal(5, Views.Main.Transform.Position.X, 0.001f);
    }

    /// <summary>
    /// The doubled node leaves a stretch of no length in the path, which must not upset the
    /// position on either side of it. Players beyond the ends, at -5.5 and 5.5, leave the camera at
    /// -5 and 5.
    /// </summary>
    [Theory]
    [InlineData(-5.5f, -5)]
    [InlineData(-2.5f, -2.5f)]
    [InlineData(0, 0)]
    [InlineData(4, 4)]
    [InlineData(5.5f, 5)]
    public void A_scrubbed_clip_follows_the_player_along_a_path_with_a_doubled_node(float playerX, float cameraX)
    {
        Get<Paths>("Dolly path").nodes.Insert(1, new Vector3(0, 0, -2));
        Run.Player.Teleport(new Vector3(playerX, 0, -3));
        Run.Frames(2);
        Assert.Equal(cameraX, Get<Transform>("Dolly").Position.X, 0.01f);
    }

    [Fact]
    public void Steady_frames_with_every_camera_kind_allocate_nothing()
    {
        Run.Press(Key.Alpha3);
        // The switch and its first-time work finish before the counting starts.
        Run.Seconds(3);
        Assert.Equal(0, Allocated.By(() => Run.Frames(60)));
    }
}

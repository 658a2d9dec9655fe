/*
 * Drives the player's first-person camera in the 3D room and checks tilt, head bob, conversation
 * cuts and wheel zoom. xUnit builds a new instance for each case, so the run opened by the field
 * initialiser is fresh and Dispose ends it. A test sets settings or input, advances frames, then
 * reads the camera through the player.
 */
namespace TLW.Tests;

public sealed class FirstPersonCameraTests : IDisposable
{
    private readonly TestRun _run = TestRun.OpenRoom3D();

    private FirstPersonCamera Eyes => _run.Player.FirstPersonCameraComponent!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_tilt_eases_to_its_target_and_stays_within_the_limits()
    {
        KickStarter.settingsManager.movementMethod = MovementMethod.FirstPerson;
        Eyes.SetPitch(30, isInstant: false);
        _run.Frames(5);
        // The range excludes both 0 and 30, so a tilt that stood still or jumped would fail.
        Assert.InRange(Eyes.Transform.LocalAngles.X, 5, 25);
        _run.Seconds(0.3f);
        Assert.Equal(30, Eyes.Transform.LocalAngles.X, 0.01f);
        Eyes.IncreasePitch(10);
        _run.Frames();
        // The result is 60, not 30 + 10 = 40: the step reaches the upper limit and is held there.
        Assert.Equal(60, Eyes.Transform.LocalAngles.X, 0.01f);
    }

    [Fact]
    public void The_head_bobs_only_while_the_player_walks()
    {
        float rest = Eyes.Transform.LocalPosition.Y;
        _run.Seconds(0.5f);
        Assert.Equal(rest, Eyes.Transform.LocalPosition.Y);

        Input.Keyboard.Press(Key.RightArrow);
        _run.Until(() => Eyes.Transform.LocalPosition.Y > rest + 0.03f, 2);
        _run.Until(() => Eyes.Transform.LocalPosition.Y < rest - 0.03f, 2);
        Input.Keyboard.Release(Key.RightArrow);
        // Exact equality demands a full return to the rest height, not just a fading bob.
        _run.Until(() => Eyes.Transform.LocalPosition.Y == rest, 2);
    }

    [Fact]
    public void A_conversation_cuts_to_the_first_person_camera_once()
    {
        KickStarter.settingsManager.movementMethod = MovementMethod.FirstPerson;
        KickStarter.settingsManager.useFPCamDuringConversations = true;
        int cuts = 0;
        EventManager.OnSwitchCamera += (_, _, _) => cuts++;
        Conversation talk = new GameObject("Talk").Add<Conversation>();
        talk.options = [new() { ID = 1, label = "Hello" }, new() { ID = 2, label = "Bye" }];
        talk.Interact();
        // Twenty frames leave time for a repeated switch to show up in the count.
        _run.Frames(20);
        Assert.Equal(GameState.DialogOptions, KickStarter.stateHandler.gameState);
        Assert.True(Eyes.IsActive());
        Assert.Equal(1, cuts);
    }

    [Theory]
    [InlineData(true, 1, 13)]
    [InlineData(true, -1, 65)]
    [InlineData(false, 1, 60)]
    public void The_wheel_zooms_the_attached_camera_within_its_range(bool isAttached, float wheel, float fieldOfView)
    {
        Eyes.allowMouseWheelZooming = true;
        if (isAttached)
            Eyes.MakeActive();
        // The wheel reads the same value for a whole second, long enough to drive the field of
        // view to 13 or 65; unattached, it stays at 60.
        KickStarter.playerInput.InputGetAxisDelegate = axis => axis == "Mouse ScrollWheel" ? wheel : 0;
        _run.Seconds(1);
        Assert.Equal(fieldOfView, Eyes.Camera.FieldOfView);
    }
}

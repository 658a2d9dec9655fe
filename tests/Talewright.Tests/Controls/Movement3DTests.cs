/*
 * Checks movement and looking in a 3D scene, where a stick, a click or an object to face has to be
 * turned into a direction in the world. Each test opens the yard with its own settings, gives one
 * input or action, and lets time pass. It then compares the player's heading, path target or tilt
 * with values worked out from the positions in the scene.
 */
namespace TLW.Tests;

/// <summary>The yard's camera stands at (0, 10, -9) and looks down along z.</summary>
public class Movement3DTests
{
    [Theory]
    [InlineData(false, 0, 1, 0, 1)]
    [InlineData(true, 0, 1, 0.55f, 0.83f)] // away from the camera's position
    [InlineData(true, 1, 0, 0.98f, -0.22f)]
    public void A_stick_steers_along_the_view_or_along_the_line_of_sight(
        bool usesPerspective,
        float x,
        float y,
        float toX,
        float toZ
    )
    {
        using var run = Rooms.OpenYard(settings =>
        {
            settings.directMovementPerspective = usesPerspective;
            settings.directTurnMode = DirectTurnMode.Snap;
        });
        // Seen from the camera, this start is 4 to the right and 6 ahead. Dividing (4, 6) by its
        // length of 7.2 gives (0.55, 0.83), the direction expected when the stick is pushed up
        // with perspective.
        Vector3 start = new(4, 0, -3);
        run.Player.Teleport(start);
        Rooms.Steer(x, y);
        run.Seconds(0.4f);

        Vector3 walked = (run.Player.Transform.Position - start) with { Y = 0 };
        // The angle of a walk of almost no length would mean nothing, so the player must first
        // have covered some ground.
        Assert.True(walked.Length() > 0.1f);
        Assert.InRange(Maths.Angle(walked, new Vector3(toX, 0, toZ)), 0, 4);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_that_misses_finds_ground_below_the_screen_unless_that_is_ignored(bool ignoresOffScreen)
    {
        using var run = Rooms.OpenYard(
            settings =>
            {
                settings.movementMethod = MovementMethod.PointAndClick;
                settings.ignoreOffScreenNavMesh = ignoresOffScreen;
            },
            "MeshYard"
        );

        // Tilted up until the far edge of the ground is just below the screen.
        Views.Main.attachedCamera!.Transform.Angles = new Vector3(4, 0, 0);
        Input.Mouse.MoveTo(new Vector2(640, 10));
        run.Frames();
        Input.Mouse.Press(0);
        run.Frames();

        Assert.Equal(!ignoresOffScreen, run.Player.IsPathfinding());
        // The target is on the far edge of the ground, which the tilted camera leaves just out of
        // view.
        if (!ignoresOffScreen)
            Assert.InRange(run.Player.GetTargetPosition(true).Z, 4.5f, 5.5f);
    }

    [Theory]
    [InlineData(true, false, -45)]
    [InlineData(true, true, -45)]
    [InlineData(false, false, 0)]
    public void A_first_person_player_faces_an_object_and_can_look_up_at_it(bool lookUpDown, bool isInstant, float tilt)
    {
        using var run = Rooms.OpenYard(settings => settings.movementMethod = MovementMethod.FirstPerson);
        FirstPersonCamera eyes = run.Player.FirstPersonCameraComponent!;
        GameObject lamp = new("Lamp");
        // The lamp is 20 to the side and 21.6 up. With the eyes about 1.6 above the player's
        // position, that leaves 20 up for 20 across: a tilt of 45 degrees, negative because it is
        // upwards, and a turn of 90 degrees towards X.
        lamp.Transform.Position = run.Player.Transform.Position + new Vector3(20, 21.6f, 0);
        ActionCharFace face = ActionCharFace.CreateNew_BodyFace(run.Player, lamp, isInstant: isInstant, waitUntilFinish: true);
        face.lookUpDown = lookUpDown;
        Cutscenes.Start(face);
        // The action waits until the turn is finished, so the return to gameplay marks its end.
        run.Until(KickStarter.stateHandler.IsInGameplay, atMostSeconds: 5);

        // Free aim, which takes over again, must not undo it.
        run.Seconds(0.5f);
        Assert.Equal(tilt, eyes.GetTilt(), 1f);
        Assert.Equal(90, Views.Main.Transform.Angles.Y, 4f);
    }
}

/*
 * Plays with a simulated gamepad. Menus are worked by moving the selection and pushing south,
 * while places in the scene and item slots go through PushAt, which sets the simulated cursor and
 * then pushes a button. Both end in Push, whose waits come from Hold.
 */
namespace Veskar.Tests;

public sealed class ControllerHands(Play play) : Hands(play)
{
    private const string East = "buttonEast";
    private const string South = "buttonSouth";

    /// <summary>In the order in which they take a hotspot's verbs, from the highest icon down.</summary>
    private static readonly string[] _faceButtons = [East, South, "buttonWest", "buttonNorth"];

    /// <summary>Menus are navigated by selection.</summary>
    public override void Activate(GameObject widget)
    {
        for (int tries = 0; EventSystem.Current!.Selected != widget; tries++)
        {
            Assert.True(
                tries < 12,
                $"{widget.Name} cannot be selected; {EventSystem.Current.Selected?.Name} is. {Play.Describe()}"
            );
            // With nothing selected the way is zero, which falls through to a push down and so can
            // bring a selection about. Otherwise the longer axis decides: (40, -120) goes down.
            Vector2 way = PointOf(widget) - PointOf(EventSystem.Current.Selected ?? widget);
            if (MathF.Abs(way.X) > MathF.Abs(way.Y))
                Push(way.X > 0 ? "dpad/right" : "dpad/left");
            else
                Push(way.Y > 0 ? "dpad/up" : "dpad/down");
        }
        Push(South);
    }

    public override void CloseMenu(MenuName menu) => Push("buttonWest");

    public override void Pause() => Push("start");

    /// <summary>
    /// Counts from the first answer, so that one must be selected on entry.
    /// </summary>
    public override void Choose(int index)
    {
        for (int i = 0; i < index; i++)
            Push("dpad/down");
        Push(South);
        Play.Settle();
    }

    public override void Click(Vector2 point) => PushAt(point, East);

    protected override void ExamineAt(Vector2 slot) => PushAt(slot, South);

    protected override void RunVerb(string verb, Hotspot hotspot)
    {
        // Icons 3, 7 and 5 become 7, 5, 3, so the verb with icon 5 is on the second button, south.
        // The verb must be enabled and among the first four, or the index fails.
        int[] icons =
        [
            .. hotspot.useButtons.Where(button => !button.isDisabled).Select(button => button.iconID).OrderDescending(),
        ];
        int wanted = KickStarter.cursorManager.cursorIcons.Single(icon => InkUtils.GetCursorIconInkName(icon) == verb).id;
        PushAt(hotspot.GetIconScreenPosition(), _faceButtons[icons.IndexOf(wanted)]);
    }

    public override void Walk(bool toTheRight) =>
        Hold(
            () => Input.Gamepad.Set("leftStick/x", toTheRight ? 1 : -1),
            () => Input.Gamepad.Set("leftStick/x", 0),
            seconds: 1.5f
        );

    private void PushAt(Vector2 point, string button)
    {
        // A push of the right stick brings on cursor mode, which has to be there before the cursor
        // is placed.
        if (!GamepadInputHandler.IsCursorMode)
            Push("rightStick/x");
        KickStarter.playerInput.SetSimulatedCursorPosition(point);
        Play.Frames(5);
        Push(button);
    }

    public void Push(string control) => Hold(() => Input.Gamepad.Set(control, 1), () => Input.Gamepad.Set(control, 0));
}

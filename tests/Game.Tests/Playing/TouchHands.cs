/*
 * Plays with one finger: a tap serves both for acting and for examining, and an item is moved by a
 * drag that passes the middle of the screen.
 */
namespace Veskar.Tests;

public sealed class TouchHands(Play play) : Hands(play)
{
    private const int Finger = 0;

    public override void Click(Vector2 point) => Hold(() => Input.Touchscreen.Press(Finger, point), Lift);

    protected override void ExamineAt(Vector2 slot) => Click(slot);

    protected override void MoveItem(Vector2 slot, Func<Vector2> target)
    {
        // The end point is worked out once, before the finger goes down, so the drag does not
        // follow a target that moves later.
        Vector2 end = target();
        Input.Touchscreen.Press(Finger, slot);
        Play.Seconds(0.2f);
        Input.Touchscreen.MoveTo(Finger, new Vector2(Screen.Width, Screen.Height) / 2);
        Play.Seconds(0.2f);
        Hold(() => Input.Touchscreen.MoveTo(Finger, end), Lift, seconds: 0.3f);
    }

    private static void Lift() => Input.Touchscreen.Release(Finger);
}

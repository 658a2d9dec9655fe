/*
 * Plays with the mouse: the left button acts and the right one examines, both through one routine
 * that moves the pointer four frames before it presses.
 */
namespace Veskar.Tests;

public sealed class MouseHands(Play play) : Hands(play)
{
    public override void Click(Vector2 point) => Click(point, button: 0);

    protected override void ExamineAt(Vector2 slot) => Click(slot, button: 1);

    private void Click(Vector2 point, int button)
    {
        Input.Mouse.MoveTo(point);
        Play.Frames(4);
        Hold(() => Input.Mouse.Press(button), () => Input.Mouse.Release(button));
    }
}

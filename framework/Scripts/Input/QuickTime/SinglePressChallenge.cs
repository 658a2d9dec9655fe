/*
 * Reads one press or touch and wins at once; optionally, another key loses.
 */
namespace TLW;

/// <summary>Won by one press of the button, or by a touch.</summary>
internal sealed class SinglePressChallenge : QTEChallenge
{
    public override QTEType Type => QTEType.SingleKeypress;

    public override QTEState Update()
    {
        if (IsTap)
            return PlayerInput.InputTouchCount() > 0 ? QTEState.Win : QTEState.Running;
        // Tested before the wrong key, because the right button can also register as any key.
        if (PlayerInput.InputGetButtonDown(InputName))
            return QTEState.Win;
        // The pointer must be idle, so that a mouse click does not count as a wrong key.
        bool isWrongKey = PlayerInput.InputAnyKeyDown() && PlayerInput.GetMouseState() == MouseState.Normal;
        return WrongKeyFails && isWrongKey ? QTEState.Lose : QTEState.Running;
    }
}

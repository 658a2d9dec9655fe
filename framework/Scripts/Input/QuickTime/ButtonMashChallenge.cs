/*
 * Counts presses of one button, or multi-finger touches in tap mode, until the target is reached.
 * Each Update first rules out a wrong key, then either adds a press or lets one decay, and finally
 * compares the count with the target.
 */
namespace TLW;

/// <summary>Won by a number of presses, which can decay while the player pauses.</summary>
internal sealed class ButtonMashChallenge(int targetPresses, bool doCooldown, float cooldownTime) : QTEChallenge
{
    private int _numPresses;
    private float _lastPressTime;
    /// <summary>
    /// Set only after a frame without input, so a touch that lasts several frames counts once.
    /// </summary>
    private bool _canMash = true;

    public override QTEType Type => QTEType.ButtonMash;
    /// <summary>
    /// The cast keeps the fraction: 3 of 4 presses give 0.75 where integer division would give 0.
    /// </summary>
    public override float Progress => targetPresses > 0 ? (float)_numPresses / targetPresses : 0;

    public override QTEState Update()
    {
        bool isPressed = IsTap ? PlayerInput.InputTouchCount() > 1 : PlayerInput.InputGetButtonDown(InputName);
        if (!isPressed && !IsTap && WrongKeyFails && PlayerInput.InputAnyKeyDown())
            return QTEState.Lose;

        if (isPressed && _canMash)
        {
            _numPresses++;
            _lastPressTime = Time.Now;
            Animator?.Play("Hit", 0, 0);
        }
        else if (!isPressed && doCooldown && _numPresses > 0 && Time.Now > _lastPressTime + cooldownTime)
        {
            _numPresses--;
            // Restarting the timer makes the decay gradual: with a cooldown of 0.5 seconds, one
            // press is lost about every half second, not the whole count at once.
            _lastPressTime = Time.Now;
        }
        _canMash = !isPressed;
        return _numPresses >= targetPresses ? QTEState.Win : QTEState.Running;
    }
}

/*
 * Runs one quick-time event at a time. A Start method builds the challenge that knows the input
 * rule, and Setup stores it with the time limit and announces the beginning. UpdateQTE must then
 * be called repeatedly: it asks the challenge for a result and passes a win or loss to End, which
 * records it, plays the animation and announces the end. Other code can poll the state, the
 * progress and the time left.
 */
namespace TLW;

public enum QTEState
{
    None,
    Win,
    Lose,
    Running,
}

public enum QTEType
{
    SingleKeypress,
    HoldKey,
    ButtonMash,
    SingleAxis,
    ThumbstickRotation,
}

/// <summary>
/// Runs a quick-time event: the player must give an input within a time limit. A negative duration means no limit.
/// Each <c>Start</c> method returns false and leaves the state as it was when the event has no input name or no duration.
/// </summary>
public class PlayerQTE : Component
{
    /// <summary>The input name that stands for a tap on a touch screen.</summary>
    public const string touchScreenTap = "TOUCHSCREENTAP";

    /// <summary>
    /// Kept after the event ends, so _qteState and not this field tells whether one is running.
    /// </summary>
    private QTEChallenge? _challenge;
    private QTEState _qteState;
    private float _startTime;
    private float _duration;

    /// <summary>
    /// Reads the field; inside the Start methods the parameter of the same name hides it.
    /// </summary>
    private bool IsIndefinite => _duration < 0;

    public bool StartSinglePressQTE(
        string _inputName,
        float _duration,
        Animator? _animator = null,
        bool _wrongKeyFails = false
    ) => Setup(new SinglePressChallenge(), OrTap(_inputName), _duration, _animator, _wrongKeyFails);

    /// <summary>
    /// The name is passed without OrTap, so an empty one is refused on a touch screen too: a tap
    /// has no axis value.
    /// </summary>
    public bool StartSingleAxisQTE(
        string _inputName,
        float _duration,
        float _axisThreshold,
        Animator? _animator = null,
        bool _wrongKeyFails = false
    ) => Setup(new SingleAxisChallenge(_axisThreshold), _inputName, _duration, _animator, _wrongKeyFails);

    public bool StartHoldKeyQTE(
        string _inputName,
        float _duration,
        float _holdDuration,
        QTEHoldReleaseBehaviour _qteHoldReleaseBehaviour,
        Animator? _animator = null,
        bool _wrongKeyFails = false
    )
    {
        // A hold cannot be longer than the limit: 5 seconds within a limit of 3 becomes 3. That
        // hold completes just as time runs out, which HoldKeyChallenge settles in
        // GetResultAtTimeLimit.
        float holdDuration = _duration < 0 ? _holdDuration : Math.Min(_holdDuration, _duration);
        return Setup(
            new HoldKeyChallenge(holdDuration, _qteHoldReleaseBehaviour),
            OrTap(_inputName),
            _duration,
            _animator,
            _wrongKeyFails
        );
    }

    public bool StartButtonMashQTE(
        string _inputName,
        float _duration,
        int _targetPresses,
        bool _doCooldown,
        float _cooldownTime,
        Animator? _animator = null,
        bool _wrongKeyFails = false
    ) =>
        Setup(
            new ButtonMashChallenge(_targetPresses, _doCooldown, _cooldownTime),
            OrTap(_inputName),
            _duration,
            _animator,
            _wrongKeyFails
        );

    public bool StartThumbstickRotationQTE(
        string _horizontalInputName,
        string _verticalInputName,
        float _duration,
        float _targetRotations,
        bool _rotationIsClockwise,
        Animator? _animator = null,
        bool _wrongDirectionFails = false
    )
    {
        // Setup checks only one input name, so the second is checked here. A target above zero
        // also keeps the challenge from dividing by zero in its progress.
        if (string.IsNullOrEmpty(_verticalInputName) || _targetRotations <= 0)
            return false;
        var challenge = new ThumbstickRotationChallenge(_verticalInputName, _targetRotations, _rotationIsClockwise);
        return Setup(challenge, _horizontalInputName, _duration, _animator, _wrongDirectionFails);
    }

    public void UpdateQTE()
    {
        if (_challenge == null || !QTEIsActive())
            return;

        // Game time is compared, so the limit follows the time scale.
        bool isTimeUp = !IsIndefinite && Time.Now > _startTime + _duration;
        // In the frame in which time is up the challenge gets no normal update; its answer for the
        // limit decides, which is a loss unless the kind overrides it.
        QTEState result = isTimeUp ? _challenge.GetResultAtTimeLimit() : _challenge.Update();
        if (result == QTEState.Win)
            Win();
        else if (result == QTEState.Lose)
            Lose();
    }

    public QTEState GetState() => _qteState;

    public bool QTEIsActive() => _qteState == QTEState.Running;

    /// <summary>
    /// Sets the state alone: Win is not called, so no animation plays and no end event is sent.
    /// </summary>
    public void SkipQTE() => _qteState = QTEState.Win;

    /// <summary>
    /// Back to the state before any event, again without an animation or end event.
    /// </summary>
    public void KillQTE() => _qteState = QTEState.None;

    /// <summary>The fraction of the time limit that is left; 1 without a running event or a limit.</summary>
    public float GetRemainingTimeFactor() =>
        QTEIsActive() && !IsIndefinite ? Math.Clamp(1 - (Time.Now - _startTime) / _duration, 0, 1) : 1;

    /// <summary>
    /// A finished event reports 1 whether it was won or lost. Running is set only in Setup, after
    /// the challenge is stored, hence the null-forgiving access.
    /// </summary>
    public float GetProgress() =>
        _qteState switch
        {
            QTEState.None => 0,
            QTEState.Running => Math.Clamp(_challenge!.Progress, 0, 1),
            _ => 1,
        };

    protected virtual void Win() => End(QTEState.Win, "Win");

    protected virtual void Lose() => End(QTEState.Lose, "Lose");

    /// <summary>
    /// An empty name means a tap only with touch-screen input; otherwise it stays empty and Setup
    /// refuses it.
    /// </summary>
    private static string OrTap(string inputName) =>
        string.IsNullOrEmpty(inputName) && KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen
            ? touchScreenTap
            : inputName;

    private bool Setup(QTEChallenge challenge, string inputName, float duration, Animator? animator, bool wrongKeyFails)
    {
        // Checked before any field is written, so a refused start leaves a running event
        // untouched.
        if (string.IsNullOrEmpty(inputName) || duration == 0)
            return false;
        challenge.InputName = inputName;
        challenge.Animator = animator;
        challenge.WrongKeyFails = wrongKeyFails;
        _challenge = challenge;
        _qteState = QTEState.Running;
        _startTime = Time.Now;
        _duration = duration;
        // Sent last, when state and times are in place, so listeners can already query the new
        // event.
        EventManager.Call_OnQTEBegin(challenge.Type, inputName, duration);
        return true;
    }

    private void End(QTEState result, string animatorState)
    {
        if (_challenge == null)
            return;
        // The state changes before the end event goes out. As that call comes last, a listener may
        // start the next event without its state being overwritten here.
        _qteState = result;
        _challenge.Animator?.Play(animatorState);
        EventManager.Call_OnQTEEnd(_challenge.Type, result == QTEState.Win);
    }
}

namespace TLW;

/// <summary>What releasing the key does to the time held so far.</summary>
public enum QTEHoldReleaseBehaviour
{
    Reset,
    Preserve,
    Cooldown,
    Fail,
}

/// <summary>Won by holding the button, or a touch, for a given time.</summary>
internal sealed class HoldKeyChallenge(float holdDuration, QTEHoldReleaseBehaviour releaseBehaviour) : QTEChallenge
{
    private const float RoundingTolerance = 0.001f;

    private float _heldTime;

    public override QTEType Type => QTEType.HoldKey;
    public override float Progress => holdDuration > 0 ? _heldTime / holdDuration : 0;

    public override QTEState Update()
    {
        QTEState result = IsHeld() ? Hold() : Release();
        if (Animator?.Find("Held") is { } parameter)
            parameter.Bool = _heldTime > 0;
        return result;
    }

    /// <summary>A hold as long as the time limit is complete only in the frame in which the time runs out.</summary>
    public override QTEState GetResultAtTimeLimit() =>
        IsHeld() && _heldTime + Time.Delta >= holdDuration - RoundingTolerance ? QTEState.Win : QTEState.Lose;

    private bool IsHeld() => IsTap ? PlayerInput.InputTouchCount() > 0 : PlayerInput.InputGetButton(InputName);

    private QTEState Hold()
    {
        _heldTime += Time.Delta;
        return _heldTime > holdDuration ? QTEState.Win : QTEState.Running;
    }

    private QTEState Release()
    {
        if (WrongKeyFails && PlayerInput.InputAnyKey())
            return QTEState.Lose;
        if (_heldTime > 0 && releaseBehaviour == QTEHoldReleaseBehaviour.Fail)
            return QTEState.Lose;
        _heldTime = releaseBehaviour switch
        {
            QTEHoldReleaseBehaviour.Preserve => _heldTime,
            QTEHoldReleaseBehaviour.Cooldown => Math.Max(_heldTime - Time.Delta, 0),
            _ => 0,
        };
        return QTEState.Running;
    }
}

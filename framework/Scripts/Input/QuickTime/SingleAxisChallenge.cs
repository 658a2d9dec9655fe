namespace TLW;

/// <summary>Won by pushing an axis past a threshold, whose sign gives the direction.</summary>
internal sealed class SingleAxisChallenge(float axisThreshold) : QTEChallenge
{
    public override QTEType Type => QTEType.SingleAxis;

    public override QTEState Update()
    {
        float push = PlayerInput.InputGetAxis(InputName) * Math.Sign(axisThreshold);
        if (push > Math.Abs(axisThreshold))
            return QTEState.Win;
        return WrongKeyFails && push < -Math.Abs(axisThreshold) ? QTEState.Lose : QTEState.Running;
    }
}

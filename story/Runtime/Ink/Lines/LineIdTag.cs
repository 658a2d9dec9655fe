namespace Corvel;

/// <summary><c>#id 123</c> links a speech line or a choice to its translations and its voice file.</summary>
public sealed class LineIdTag : InkTag
{
    public int lineId;

    public override string ToString() => $"id: {lineId}";

    protected override void BindInk() => lineId = NextInt();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        inkAction.lineID = lineId;
        return defaultPauseTime;
    }
}

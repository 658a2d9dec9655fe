namespace TLW;

/// <summary>A blank to begin a new kind of action with several outputs with: it takes any of them.</summary>
public class ActionCheckMultipleTemplate : ActionCheckMultiple
{
    public ActionCheckMultipleTemplate() => numSockets = 3;

    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "Check multiple template";
    public override string Description => "This is a blank 'Check multiple' Action template.";

    public override int GetNextOutputIndex() => Chance.Int(0, numSockets);
}

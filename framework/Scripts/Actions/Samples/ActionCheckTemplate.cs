namespace TLW;

/// <summary>A blank to begin a new kind of question with.</summary>
public class ActionCheckTemplate : ActionCheck
{
    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "Check template";
    public override string Description => "This is a blank 'Check' Action template.";

    public override bool CheckCondition() => false;
}

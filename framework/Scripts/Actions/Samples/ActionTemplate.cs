namespace TLW;

/// <summary>A blank to begin a new kind of action with: it works for one frame.</summary>
public class ActionTemplate : Action
{
    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "Template";
    public override string Description => "This is a blank Action template.";

    public override float Run()
    {
        isRunning = !isRunning;
        return isRunning ? defaultPauseTime : 0;
    }
}

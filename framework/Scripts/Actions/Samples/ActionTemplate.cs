namespace TLW;

/// <summary>A template for a new action; it runs for one frame.</summary>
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

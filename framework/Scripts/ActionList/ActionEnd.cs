namespace TLW;

/// <summary>One output of an action: what happens after it.</summary>
public class ActionEnd
{
    public ResultAction resultAction;
    public int skipAction = -1;
    public Cutscene? linkedCutscene;
    public ActionListAsset? linkedAsset;

    public ActionEnd() { }

    public ActionEnd(bool stopAfter) => resultAction = stopAfter ? ResultAction.Stop : ResultAction.Continue;

    public ActionEnd(int skipAction)
    {
        resultAction = ResultAction.Skip;
        this.skipAction = skipAction;
    }

    public ActionEnd(Action skipAction)
    {
        resultAction = ResultAction.Skip;
        skipActionActual = skipAction;
    }

    public ActionEnd(Cutscene cutscene)
    {
        resultAction = ResultAction.RunCutscene;
        linkedCutscene = cutscene;
    }

    public ActionEnd(ActionListAsset asset)
    {
        resultAction = ResultAction.RunCutscene;
        linkedAsset = asset;
    }

    public ActionEnd(ActionEnd other)
    {
        resultAction = other.resultAction;
        skipAction = other.skipAction;
        skipActionActual = other.skipActionActual;
        linkedCutscene = other.linkedCutscene;
        linkedAsset = other.linkedAsset;
    }

    /// <summary>The jump target when it is set from code. Content gives an index instead.</summary>
    public Action? skipActionActual { get; set; }

    /// <summary>The index in these actions that a <see cref="ResultAction.Skip"/> jumps to.</summary>
    public int TargetIn(List<Action> actions)
    {
        int position = skipActionActual is null ? -1 : actions.IndexOf(skipActionActual);
        return position >= 0 ? position : skipAction;
    }
}

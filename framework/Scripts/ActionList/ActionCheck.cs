namespace TLW;

/// <summary>
/// A conditional action: output 0 is followed when <see cref="CheckCondition"/> is true, output 1 when it is false.
/// </summary>
public class ActionCheck : Action
{
    // If the action has no outputs, its two are built from these fields.
    public ResultAction resultActionTrue;
    public int skipActionTrue = -1;
    public Cutscene? linkedCutsceneTrue;
    public ActionListAsset? linkedAssetTrue;
    public ResultAction resultActionFail = ResultAction.Stop;
    public int skipActionFail = -1;
    public Cutscene? linkedCutsceneFail;
    public ActionListAsset? linkedAssetFail;

    public override int NumSockets => 2;

    public virtual bool CheckCondition() => false;

    public override int GetNextOutputIndex() => CheckCondition() ? 0 : 1;

    public override void Upgrade()
    {
        if (skipActionTrue == Upgraded || endings.Count > 0)
            return;
        endings.Add(NewEnd(resultActionTrue, skipActionTrue, linkedCutsceneTrue, linkedAssetTrue));
        endings.Add(NewEnd(resultActionFail, skipActionFail, linkedCutsceneFail, linkedAssetFail));
        skipActionTrue = Upgraded;
    }

    public void SetOutputs(ActionEnd actionEndOnPass, ActionEnd actionEndOnFail) =>
        endings = [new ActionEnd(actionEndOnPass), new ActionEnd(actionEndOnFail)];
}

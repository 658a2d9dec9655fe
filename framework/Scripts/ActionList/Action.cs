namespace TLW;

/// <summary>
/// One step of an action list. A running list gives it its values (<see cref="AssignParentList"/>,
/// <see cref="AssignValues(List{ActionParameter})"/>), calls <see cref="Run"/> until it has finished, or <see cref="Skip"/>
/// once, and goes on at the output that <see cref="GetNextOutputIndex"/> names.
/// A new kind of action is one class in a file of its own that overrides what it needs.
/// </summary>
public partial class Action
{
    private const int NoOutputYet = -10;
    protected const int Converted = -99;

    public int id;
    public ActionCategory category = ActionCategory.Custom;
    public string title = "Untitled";
    public string description = "";
    public bool showComment;
    public string comment = "";
    public bool isEnabled = true;
    /// <summary>For kinds that can either wait for their effect or go on at once.</summary>
    public bool willWait;

    /// <summary>The outputs, one for each socket. An action without any gets one from the five fields below.</summary>
    public List<ActionEnd> endings = [];
    public ResultAction endAction;
    public int skipAction = -1;
    public Cutscene? linkedCutscene;
    public ActionListAsset? linkedAsset;
    public Action? skipActionActual { get; set; }

    /// <summary>Set by an action that wants to be called again, until the call that finishes it.</summary>
    public bool isRunning;
    public int lastRunOutput = NoOutputYet;
    /// <summary>Whether it runs from an asset, where objects of a scene can only be named by their constant IDs.</summary>
    public bool isAssetFile;

    public virtual ActionCategory Category => category;
    public virtual string Title => title;
    public virtual string Description => description;
    public virtual int NumSockets => 1;
    /// <summary>Whether a list that is being skipped must still run this action in full.</summary>
    public virtual bool RunNormallyWhenSkip => false;

    /// <summary>Brings fields of older layouts up to date; called before every run.</summary>
    public virtual void Upgrade()
    {
        if (skipAction == Converted || endings.Count > 0) return;
        endings.Add(GenerateEnd(endAction, skipAction, skipActionActual, linkedCutscene, linkedAsset));
        skipAction = Converted;
    }

    /// <summary>
    /// Does the work. 0: finished. Otherwise, while <see cref="isRunning"/> is set, it is called again after so many
    /// seconds, or in the next frame when negative.
    /// </summary>
    public virtual float Run() => 0;

    /// <summary>Reaches at once the state in which the action would have ended.</summary>
    public virtual void Skip() => Run();

    /// <summary>Whether all outputs are followed at once, side by side.</summary>
    public virtual bool RunAllOutputs => false;

    /// <summary>The output to follow; -1 for none.</summary>
    public virtual int GetNextOutputIndex() => endings.Count == 0 ? -1 : 0;

    public virtual void AssignParentList(ActionList? actionList) { }
    /// <summary>Replaces the values of fields by those of the list's parameters.</summary>
    public virtual void AssignValues(List<ActionParameter>? parameters) => AssignValues();
    public virtual void AssignValues() { }
    public virtual void Reset(ActionList? actionList) => isRunning = false;
    public virtual void SetLastResult(int output) => lastRunOutput = output;
    public virtual void ResetAssetValues() { }

    /// <summary>The wait that asks for another call in the next frame.</summary>
    public float defaultPauseTime => -1;
    public int LastRunOutput => lastRunOutput;
    public void ResetLastResult() => lastRunOutput = NoOutputYet;

    public void SetOutput(ActionEnd actionEnd) => SetOutputs([actionEnd]);

    public void SetOutputs(ActionEnd[] actionEnds)
    {
        if (actionEnds.Length > NumSockets)
            LogWarning($"Ending mismatch - setting {actionEnds.Length} outputs for Action, but only {NumSockets} are supported");
        endings = [.. actionEnds.Select(end => new ActionEnd(end))];
    }

    public static ActionEnd GenerateStopActionEnd() => new(stopAfter: true);

    public static T CreateNew<T>() where T : Action, new() => new();

    protected static ActionEnd GenerateEnd(ResultAction result, int skipAction, Action? skipActionActual, Cutscene? cutscene, ActionListAsset? asset) => new()
    {
        resultAction = result,
        skipAction = skipAction,
        skipActionActual = skipActionActual,
        linkedCutscene = cutscene,
        linkedAsset = asset,
    };

    protected void Log(string message, FerrowObject? context = null) => throw new NotImplementedException();
    protected void LogWarning(string message, FerrowObject? context = null) => throw new NotImplementedException();
    protected void LogError(string message, FerrowObject? context = null) => throw new NotImplementedException();
}

namespace TLW;

/// <summary>
/// One step of an action list. The running list assigns its values (<see cref="AssignParentList"/>,
/// <see cref="AssignValues(List{ActionParameter})"/>), calls <see cref="Run"/> until it has finished, or <see cref="Skip"/> once,
/// and then follows the output that <see cref="GetNextOutputIndex"/> returns. A new action type is one class in its own file that
/// overrides what it needs.
/// </summary>
public partial class Action
{
    protected const int Upgraded = -99;
    private const int NoOutputYet = -10;

    public int id;
    public ActionCategory category = ActionCategory.Custom;
    public string title = "Untitled";
    public string description = "";
    public bool showComment;
    public string comment = "";
    public bool isEnabled = true;

    /// <summary>Whether to wait for the effect to finish, for actions that offer the choice.</summary>
    public bool willWait;

    /// <summary>The outputs, one per socket. If empty, one is built from the four fields below.</summary>
    public List<ActionEnd> endings = [];
    public ResultAction endAction;
    public int skipAction = -1;
    public Cutscene? linkedCutscene;
    public ActionListAsset? linkedAsset;

    /// <summary>Set while the action needs further calls of <see cref="Run"/>.</summary>
    public bool isRunning;

    /// <summary>The output taken last, so that a skipped cutscene takes the same branches again.</summary>
    public int lastRunOutput = NoOutputYet;

    /// <summary>Whether it runs from an asset, which can refer to scene objects only by constant ID.</summary>
    public bool isAssetFile;

    private Action? _original;

    public virtual ActionCategory Category => category;
    public virtual string Title => title;
    public virtual string Description => description;
    public virtual int NumSockets => 1;

    /// <summary>Whether the action runs in full even while its list is being skipped.</summary>
    public virtual bool RunNormallyWhenSkip => false;

    /// <summary>
    /// A skip runs the list again from its start. A kind whose effect adds up, such as giving an item, answers false, and is then
    /// passed over when it has played already.
    /// </summary>
    public virtual bool RepeatsWhenSkipped => true;

    /// <summary>Migrates legacy fields; called before every run.</summary>
    public virtual void Upgrade()
    {
        if (skipAction == Upgraded || endings.Count > 0)
            return;
        endings.Add(NewEnd(endAction, skipAction, linkedCutscene, linkedAsset));
        skipAction = Upgraded;
    }

    /// <summary>
    /// Runs the action and returns 0 when it has finished. Otherwise, while <see cref="isRunning"/> is set, it is called again
    /// after the returned number of seconds, or in the next frame for a negative result.
    /// </summary>
    public virtual float Run() => 0;

    /// <summary>Applies the action's end state instantly.</summary>
    public virtual void Skip() => Run();

    /// <summary>Whether all outputs are followed in parallel.</summary>
    public virtual bool RunAllOutputs => false;

    /// <summary>The output to follow; -1 for none.</summary>
    public virtual int GetNextOutputIndex() => endings.Count == 0 ? -1 : 0;

    public virtual void AssignParentList(ActionList? actionList) { }

    public virtual void AssignValues(List<ActionParameter>? parameters) => AssignValues();

    public virtual void AssignValues() { }

    public virtual void Reset(ActionList? actionList) => isRunning = false;

    public virtual void SetLastResult(int output) => lastRunOutput = output;

    public virtual void ResetAssetValues() { }

    /// <summary>The result of <see cref="Run"/> that asks for another call in the next frame.</summary>
    public float defaultPauseTime => -1;
    public int LastRunOutput => lastRunOutput;

    public void ResetLastResult() => lastRunOutput = NoOutputYet;

    /// <summary>
    /// The outcome of a relative change that has been made on this visit, or null. A skip runs the list again from its start and
    /// must restore this value instead of applying the change twice.
    /// </summary>
    protected object? ResultOfRun
    {
        get => Visit?.Result;
        set => Visit?.Result = value;
    }

    /// <summary>Whether the action has played already on this visit, so that a skip is repeating it.</summary>
    protected internal bool HasPlayed => Visit is { HasPlayed: true };

    /// <summary>Lets a skip replace an object that the action has spawned, unless its list is not run again.</summary>
    protected void RegisterSpawnedObject(GameObject spawned)
    {
        if (ParentList?.IsSkippable() != false)
            KickStarter.actionListManager.RegisterCutsceneSpawnedObject(spawned);
    }

    /// <summary>
    /// True for an object that the cutscene spawns. While the cutscene is skipped, a new one has taken the place of that to which
    /// the actions have been applied.
    /// </summary>
    protected static bool IsSpawnedByCutscene(Component? target) =>
        target.Alive() && KickStarter.actionListManager.IsSpawnedByCutscene(target.GameObject);

    private ActionVisit? Visit => ParentList?.History[this];

    /// <summary>The list that has run the action last.</summary>
    internal ActionList? ParentList { get; set; }

    /// <summary>The branch step in which the action last began; see <see cref="LoopDetector"/>.</summary>
    internal long LastStepID { get; set; }

    /// <summary>The action that this one was copied from for a run; otherwise itself.</summary>
    internal Action Original => _original ?? this;

    public static T CreateNew<T>()
        where T : Action, new() => new();

    /// <summary>Creates an action by class name; null if there is no such class.</summary>
    public static Action? CreateNew(string className) => (Action?)Types.Create(className);

    /// <summary>Copies a list of actions and remaps their outputs to the copies.</summary>
    internal static void CopyAll(List<Action> from, List<Action> to)
    {
        foreach (Action action in from)
        {
            if (action is null)
            {
                to.Add(action!); // an empty entry keeps its position
                continue;
            }
            Action copy = Types.Clone(action);
            copy._original = action.Original;
            for (int i = 0; i < copy.endings.Count; i++)
                copy.endings[i].skipAction = action.endings[i].TargetIn(from);
            to.Add(copy);
        }
    }

    /// <summary>Logs the author's comment.</summary>
    public void PrintComment(ActionList? actionList, ActionListAsset? actionListAsset = null)
    {
        if (!actionList.Alive() || comment.Length == 0)
            return;
        string text = TaleGame.ConvertTokens(comment, 0, null, actionList.parameters);
        string place = actionListAsset.Alive()
            ? $"ActionList asset '{actionListAsset.Name}"
            : $"ActionList '{actionList.GameObject.Name}";
        TLWDebug.Log(
            $"{text}\n(From Action '({actionList.actions.IndexOf(this)}) {ActionsManager.GetActionTypeLabel(this)}' in {place}')",
            actionListAsset.OrNull() ?? (FerrowObject)actionList
        );
    }

    protected void Log(object message, FerrowObject? context = null) => TLWDebug.Log(message, ParentList, this, context);

    protected void LogWarning(object message, FerrowObject? context = null) =>
        TLWDebug.LogWarning(message, ParentList, this, context);

    /// <summary>Lets the animation engine that carries an action out warn in that action's name.</summary>
    internal void ReportWarning(string message, FerrowObject? context = null) => LogWarning(message, context);

    protected void LogError(object message, FerrowObject? context = null) =>
        TLWDebug.LogError(message, ParentList, this, context);
}

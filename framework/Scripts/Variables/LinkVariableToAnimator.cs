/*
 * Connects one variable, global or from a Variables component, to an animator parameter.
 * AssignVariable finds the variable on demand and performs the starting transfer. After that the
 * direction depends on the link: without a script link, OnUpdate pushes the value; with one,
 * download events pull the parameter into the variable and upload events push it back. During a
 * save, _saveDataBackup stands in for the live parameter, from OnPrepareSaveThread until saving
 * finishes or fails.
 */
namespace TLW;

/// <summary>
/// Keeps a variable in sync with the animator parameter of the same name. The variable is copied to the parameter every frame;
/// with a script link, the parameter supplies the value on every read and receives it on every write.
/// </summary>
public class LinkVariableToAnimator : Component
{
    /// <summary>The name of both the variable and the parameter.</summary>
    public string sharedVariableName = "";
    public LinkableVariableLocation variableLocation = LinkableVariableLocation.Component;
    public Variables? variables;
    public Animator? _animator;

    /// <summary>
    /// Kept once found, so a later change of name or location has no effect on it.
    /// </summary>
    private GVar? _linkedVariable;

    /// <summary>The parameter's value when a save began, because the game keeps running while the save is written.</summary>
    private string _saveDataBackup = "";

    /// <summary>
    /// Looked up by name on each use; null without an animator or a matching parameter, in which
    /// case transfers are skipped.
    /// </summary>
    private AnimatorParameter? Parameter => _animator.OrNull()?.Find(sharedVariableName);

    public override void OnEnable()
    {
        _animator = _animator.OrNull() ?? GameObject.Get<Animator>();
        if (_animator is null)
            Report("No Animator component found for Link Variable To Animator on ");
        if (variableLocation == LinkableVariableLocation.Component)
            variables = variables.OrNull() ?? GameObject.Get<Variables>();
        // May fail this early; OnReady and the event handlers try again.
        AssignVariable();

        EventManager.OnDownloadVariable += OnDownload;
        EventManager.OnUploadVariable += OnUpload;
        EventManager.OnPrepareSaveThread += OnPrepareSaveThread;
        EventManager.OnFinishSaving += OnFinishSaving;
        EventManager.OnFailSaving += OnFailSaving;
    }

    public override void OnDisable()
    {
        EventManager.OnDownloadVariable -= OnDownload;
        EventManager.OnUploadVariable -= OnUpload;
        EventManager.OnPrepareSaveThread -= OnPrepareSaveThread;
        EventManager.OnFinishSaving -= OnFinishSaving;
        EventManager.OnFailSaving -= OnFailSaving;
    }

    /// <summary>By now the framework has started, so anything still missing is reported.</summary>
    public override void OnReady()
    {
        if (variableLocation == LinkableVariableLocation.Component && variables is null)
            Report("No Variables component found for Link Variable To Animator on ");
        else if (sharedVariableName.Length == 0)
            Report("No shared variable name set for Link Variable To Animator on ");
        else if (!AssignVariable() && KickStarter.Optional.runtimeVariables != null)
            Report($"Variable '{sharedVariableName}' was not found for Link Variable To Animator on ");
    }

    public override void OnUpdate()
    {
        // A script link is left out because a push each frame would overwrite the parameter, which
        // is the source of the value on a download.
        if (_linkedVariable is { } variable && variable.link != VarLink.CustomScript)
            SetParameter(variable);
    }

    private bool AssignVariable()
    {
        if (_linkedVariable != null)
            return true;

        // Not the holder's own look-up, which would first ask every script link for the value, including this one.
        _linkedVariable =
            variableLocation == LinkableVariableLocation.Global
                ? GlobalVariables.GetVariable(sharedVariableName)
                : variables.OrNull()?.vars.WithLabel(sharedVariableName);
        if (_linkedVariable is null)
            return false;

        // _linkedVariable must be set before this: both handlers call AssignVariable again through
        // IsLinkedByScript, and the early return there ends the recursion. Both also ignore a
        // variable without a script link.
        if (_linkedVariable.updateLinkOnStart)
            OnDownload(_linkedVariable, variables);
        else
            OnUpload(_linkedVariable, variables);
        return true;
    }

    private void OnDownload(GVar variable, Variables? holder)
    {
        if (!IsLinkedByScript(variable))
            return;
        // A download during a save gets the value from when it began, even if the animator has
        // moved on.
        string value = _saveDataBackup.Length > 0 ? _saveDataBackup : ParameterAsText(variable);
        // Empty text means no parameter or a type that parameters don't cover here, so the
        // variable keeps its value.
        if (value.Length == 0)
            return;
        switch (variable.type)
        {
            case VariableType.Boolean:
                variable.BooleanValue = value == "1";
                break;
            case VariableType.Integer or VariableType.PopUp:
                // The setter clamps a pop-up to its labels: with three, a parameter of 7 gives 2,
                // while the parameter itself stays 7.
                variable.IntegerValue = SaveText.Int(value);
                break;
            case VariableType.Float:
                variable.FloatValue = SaveText.Float(value);
                break;
        }
    }

    private void OnUpload(GVar variable, Variables? holder)
    {
        if (IsLinkedByScript(variable))
            SetParameter(variable);
    }

    private void OnPrepareSaveThread(SaveFile? saveFile)
    {
        // Captured as text so that one field serves the supported types; an integer 3 becomes "3"
        // and is parsed back in OnDownload.
        if (AssignVariable())
            _saveDataBackup = ParameterAsText(_linkedVariable!);
    }

    private void OnFinishSaving(SaveFile? saveFile) => _saveDataBackup = "";

    private void OnFailSaving(int saveID) => _saveDataBackup = "";

    /// <summary>
    /// The events carry the variable concerned, so others are filtered out by instance, not by
    /// name.
    /// </summary>
    private bool IsLinkedByScript(GVar variable) =>
        AssignVariable() && variable == _linkedVariable && variable.link == VarLink.CustomScript;

    private void SetParameter(GVar variable)
    {
        if (Parameter is not { } parameter)
            return;
        switch (variable.type)
        {
            case VariableType.Boolean:
                parameter.Bool = variable.BooleanValue;
                break;
            case VariableType.Integer or VariableType.PopUp:
                parameter.Int = variable.val;
                break;
            case VariableType.Float:
                parameter.Float = variable.floatVal;
                break;
        }
    }

    /// <summary>
    /// Covers the same types as SetParameter and must match the parsing in OnDownload, where a
    /// Boolean is true only for "1".
    /// </summary>
    private string ParameterAsText(GVar variable)
    {
        if (Parameter is not { } parameter)
            return "";
        return variable.type switch
        {
            VariableType.Boolean => parameter.Bool ? "1" : "0",
            VariableType.Integer or VariableType.PopUp => SaveText.Of(parameter.Int),
            VariableType.Float => SaveText.Of(parameter.Float),
            _ => "",
        };
    }

    private void Report(string problem) => TLWDebug.LogWarning(problem + GameObject.Name, this);
}

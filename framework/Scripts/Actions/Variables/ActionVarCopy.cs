namespace TLW;

/// <summary>Copies one variable into another, converting the value to the target's type.</summary>
public class ActionVarCopy : Action
{
    public VariableLocation oldLocation;
    public int oldVariableID;
    public int oldParameterID = -1;
    public Variables? oldVariables;
    public int oldVariablesConstantID;

    public VariableLocation newLocation;
    public int newVariableID;
    public int newParameterID = -1;
    public Variables? newVariables;
    public int newVariablesConstantID;

    private GVar? _source;
    private GVar? _target;
    private Variables? _targetComponent;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Copy";
    public override string Description => "Copies the value of one variable to another.";

    public static ActionVarCopy CreateNew(
        VariableLocation fromLocation,
        Variables? fromVariables,
        int fromVariableID,
        VariableLocation toLocation,
        Variables? toVariables,
        int toVariableID
    ) =>
        new()
        {
            oldLocation = fromLocation,
            oldVariables = fromVariables,
            oldVariableID = fromVariableID,
            newLocation = toLocation,
            newVariables = toVariables,
            newVariableID = toVariableID,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        Variables? sourceComponent = AssignFile(oldVariablesConstantID, oldVariables);
        _source =
            oldLocation == VariableLocation.Global
                ? GlobalVariables.GetVariable(AssignVariableID(parameters, oldParameterID, oldVariableID)) // copying downloads it
                : AssignVariable(parameters, oldParameterID, oldLocation, oldVariableID, ref sourceComponent);
        _targetComponent = AssignFile(newVariablesConstantID, newVariables);
        _target = AssignVariable(parameters, newParameterID, newLocation, newVariableID, ref _targetComponent);
    }

    public override float Run()
    {
        Copy(_source, oldLocation);
        return 0;
    }

    /// <summary>The source may have changed since this action played. A later increase starts from the backup.</summary>
    public override void Skip()
    {
        if (ResultOfRun is GVar played)
            Copy(played, VariableLocation.Local);
        else
            Run();
        _target?.BackupValue();
    }

    private void Copy(GVar? source, VariableLocation sourceLocation)
    {
        if (source is null || _target is null)
            return;
        _target.CopyFromVariable(source, sourceLocation);
        ResultOfRun = new GVar(source);
        KickStarter.actionListManager.VariableChanged();
        _target.Upload(newLocation, _targetComponent);
    }
}

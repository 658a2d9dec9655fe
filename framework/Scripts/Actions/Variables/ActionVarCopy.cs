/*
 * Copies a value between two variables that may live in different locations. AssignValues looks up
 * the source and the target, and Run then copies, announces the change and uploads the target. The
 * target's component is kept between the two calls, because the upload and the test for repeating
 * after a skip both need it.
 */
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

    /// <inheritdoc cref="ActionVarSet.RepeatsWhenSkipped"/>
    public override bool RepeatsWhenSkipped =>
        _target is { type: VariableType.GameObject }
        || (newLocation == VariableLocation.Component && IsSpawnedByCutscene(_targetComponent));

    /// <summary>
    /// The names from and to correspond to the old and new fields. A component is needed just for a
    /// side whose location is Component; the other side can pass null.
    /// </summary>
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
        // The source's component serves the lookup alone, so it stays a local variable, unlike the
        // target's.
        Variables? sourceComponent = AssignFile(oldVariablesConstantID, oldVariables);
        _source =
            oldLocation == VariableLocation.Global
                ? GlobalVariables.GetVariable(AssignVariableID(parameters, oldParameterID, oldVariableID)) // copying downloads it
                : AssignVariable(parameters, oldParameterID, oldLocation, oldVariableID, ref sourceComponent);
        _targetComponent = AssignFile(newVariablesConstantID, newVariables);
        // The component is passed by reference, so the lookup can replace it. Run uploads with
        // whatever component this call leaves in the field.
        _target = AssignVariable(parameters, newParameterID, newLocation, newVariableID, ref _targetComponent);
    }

    public override float Run()
    {
        // If either side is missing, the target keeps its value, no change is announced and the
        // list goes on.
        if (_source is null || _target is null)
            return 0;
        _target.CopyFromVariable(_source, oldLocation);
        KickStarter.actionListManager.VariableChanged();
        // Comes after the copy, so that the new value is the one uploaded.
        _target.Upload(newLocation, _targetComponent);
        return 0;
    }
}

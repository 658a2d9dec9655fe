/*
 * Copies one vector from an object's transform into a variable in a single call, without waiting.
 * AssignValues finds the object, the variable and the component that goes with it, and must come
 * first. Run takes the value from Read and writes it only if both object and variable were found;
 * otherwise the variable keeps its old value.
 */
namespace TLW;

/// <summary>Stores an object's position, rotation or scale in a vector variable.</summary>
public class ActionTransformRecord : Action
{
    /// <summary>
    /// With this set, obToRead and its ID are ignored and obToReadParameterID is read as a player
    /// parameter.
    /// </summary>
    public bool isPlayer;
    public int playerID = -1;
    public GameObject? obToRead;
    public int obToReadConstantID;
    public int obToReadParameterID = -1;

    public TransformRecordType transformRecordType;
    public GlobalLocal transformLocation;

    public VariableLocation variableLocation;
    public int variableID;
    public int variableParameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    private GameObject? _object;
    private GVar? _variable;
    /// <summary>
    /// Kept as a field because Run passes it to Upload after AssignValues has resolved it.
    /// </summary>
    private Variables? _component;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Record transform";
    public override string Description => "Stores an object's position, rotation or scale in a variable.";

    public static ActionTransformRecord CreateNew(
        GameObject objectToRecord,
        TransformRecordType recordType,
        bool inWorldSpace,
        VariableLocation variableLocation,
        int variableID,
        Variables? variables = null
    ) =>
        new()
        {
            obToRead = objectToRecord,
            transformRecordType = recordType,
            transformLocation = inWorldSpace ? GlobalLocal.Global : GlobalLocal.Local,
            variableLocation = variableLocation,
            variableID = variableID,
            variables = variables,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _object = isPlayer
            ? AssignPlayer(playerID, parameters, obToReadParameterID)?.GameObject
            : AssignFile(parameters, obToReadParameterID, obToReadConstantID, obToRead);
        _component = AssignFile(variablesConstantID, variables);
        _variable = AssignVariable(parameters, variableParameterID, variableLocation, variableID, ref _component);
    }

    /// <summary>The object may have moved on since.</summary>
    public override bool RepeatsWhenSkipped => false;

    public override float Run()
    {
        if (_variable is null || Read() is not { } value)
            return 0;
        _variable.Vector3Value = value;
        // Upload comes last so that it deals with the new value, not the old one.
        _variable.Upload(variableLocation, _component);
        return 0;
    }

    /// <summary>
    /// Null means there is no object to read, which keeps that case apart from a real value of (0,
    /// 0, 0).
    /// </summary>
    private Vector3? Read()
    {
        if (_object.OrNull()?.Transform is not { } transform)
            return null;
        bool inWorldSpace = transformLocation == GlobalLocal.Global;
        // For a child at local (1, 0, 0) under an unrotated, unscaled parent at (5, 0, 0), Global
        // gives (6, 0, 0) and Local gives (1, 0, 0). Rotations are stored as angles.
        return transformRecordType switch
        {
            TransformRecordType.Position => inWorldSpace ? transform.Position : transform.LocalPosition,
            TransformRecordType.Rotation => inWorldSpace ? transform.Angles : transform.LocalAngles,
            _ => inWorldSpace ? transform.Scale : transform.LocalScale,
        };
    }
}

public enum TransformRecordType
{
    Position,
    Rotation,
    Scale,
}

/// <summary>World space or local space.</summary>
public enum GlobalLocal
{
    Global,
    Local,
}

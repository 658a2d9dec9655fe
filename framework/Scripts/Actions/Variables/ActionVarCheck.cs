namespace TLW;

/// <summary>Compares a variable with an entered value or with another variable.</summary>
public partial class ActionVarCheck : ActionCheck
{
    public VariableLocation location;
    public int variableID;
    public int parameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    public GetVarMethod getVarMethod;
    public int checkParameterID = -1;
    public int compareVariableID;
    public Variables? compareVariables;
    public int compareVariablesConstantID;

    // The value to compare with, by the variable's type
    public IntCondition intCondition;
    public BoolCondition boolCondition;
    public VectorCondition vectorCondition;
    public int intValue;
    public float floatValue;
    public BoolValue boolValue = BoolValue.True;
    public string stringValue = "";
    public bool checkCase = true;
    public Vector3 vector3Value;
    public GameObject? gameObjectValue;
    public FerrowObject? ferrowObjectValue;

    private GVar? _variable;
    private GVar? _compareVariable;
    private GameObject? _object;
    private FerrowObject? _asset;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Check";
    public override string Description => "Queries the value of a global, local or component variable.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        intValue = AssignInteger(parameters, checkParameterID, intValue);
        boolValue = AssignBoolean(parameters, checkParameterID, boolValue);
        floatValue = AssignFloat(parameters, checkParameterID, floatValue);
        vector3Value = AssignVector3(parameters, checkParameterID, vector3Value);
        stringValue = AssignString(parameters, checkParameterID, stringValue);
        _object = AssignFile(parameters, checkParameterID, intValue, gameObjectValue);
        _asset = AssignObject(parameters, checkParameterID, ferrowObjectValue);

        Variables? component = AssignFile(variablesConstantID, variables);
        _variable = AssignVariable(parameters, parameterID, location, variableID, ref component);

        int compareID = AssignVariableID(parameters, checkParameterID, compareVariableID);
        _compareVariable = getVarMethod switch
        {
            GetVarMethod.GlobalVariable => GlobalVariables.GetVariable(compareID, synchronise: true),
            GetVarMethod.LocalVariable => LocalVariables.GetVariable(compareID, SceneVariables),
            GetVarMethod.ComponentVariable => AssignVariable(
                parameters,
                checkParameterID,
                AssignFile(compareVariablesConstantID, compareVariables).OrNull()?.GetVariable(compareVariableID)
            ),
            _ => null,
        };
    }

    /// <summary>If a variable is missing, the branch ends.</summary>
    public override int GetNextOutputIndex()
    {
        if (getVarMethod != GetVarMethod.EnteredValue && _compareVariable is null)
        {
            LogWarning(
                $"The 'Variable: Check' Action halted the ActionList because it cannot find the {getVarMethod} to compare with."
            );
            return -1;
        }
        if (_variable is null)
        {
            LogWarning(
                $"The 'Variable: Check' Action halted the ActionList because it cannot find the {location} Variable with an ID of {variableID}"
            );
            return -1;
        }
        return base.GetNextOutputIndex();
    }

    public override bool CheckCondition()
    {
        if (_variable is not { } variable)
        {
            LogWarning("Cannot check state of variable since it cannot be found!");
            return false;
        }
        if (_compareVariable is { } other && other.type != variable.type && variable.type != VariableType.String)
        {
            LogWarning($"Cannot compare {variable.label} and {other.label} as they are not the same type!");
            return false;
        }
        return variable.type switch
        {
            VariableType.Boolean => boolCondition.Holds(variable.val == (_compareVariable?.val ?? (int)boolValue)),
            VariableType.Float => intCondition.Holds(variable.floatVal, _compareVariable?.floatVal ?? floatValue),
            VariableType.String => boolCondition.Holds(Comparisons.IsSameText(variable.textVal, GetOtherText(), checkCase)),
            VariableType.Vector3 => vectorCondition.Holds(
                variable.vector3Val,
                _compareVariable?.vector3Val ?? vector3Value,
                _compareVariable?.vector3Val.Length() ?? floatValue
            ),
            VariableType.GameObject => boolCondition.Holds(
                Comparisons.IsSameObject(
                    variable.gameObjectVal,
                    _compareVariable is null ? _object : _compareVariable.gameObjectVal
                )
            ),
            VariableType.FerrowObject => boolCondition.Holds(
                variable.objectVal.OrNull() == (_compareVariable is null ? _asset : _compareVariable.objectVal).OrNull()
            ),
            _ => intCondition.Holds(variable.val, _compareVariable?.val ?? intValue),
        };
    }

    private string GetOtherText()
    {
        int language = Options.GetLanguage();
        return _compareVariable?.GetValue(language) ?? TaleGame.ConvertTokens(stringValue, language);
    }
}

/// <summary>What a variable is compared with.</summary>
public enum GetVarMethod
{
    EnteredValue,
    GlobalVariable,
    LocalVariable,
    ComponentVariable,
}

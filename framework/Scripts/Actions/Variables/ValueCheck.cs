namespace TLW;

/// <summary>A check that compares a variable with a value. The variable's type decides which condition and value fields count.</summary>
public abstract class ValueCheck : ActionCheck
{
    /// <summary>A parameter that supplies the value.</summary>
    public int checkParameterID = -1;

    public IntCondition intCondition;
    public BoolCondition boolCondition;
    public VectorCondition vectorCondition;

    /// <summary>For an object variable, the constant ID of the object.</summary>
    public int intValue;
    public float floatValue;
    public BoolValue boolValue = BoolValue.True;
    public string stringValue = "";
    public bool checkCase;
    public Vector3 vector3Value;
    public GameObject? gameObjectValue;
    public FerrowObject? ferrowObjectValue;

    private GameObject? _object;
    private FerrowObject? _asset;

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        boolValue = AssignBoolean(parameters, checkParameterID, boolValue);
        intValue = AssignInteger(parameters, checkParameterID, intValue);
        floatValue = AssignFloat(parameters, checkParameterID, floatValue);
        vector3Value = AssignVector3(parameters, checkParameterID, vector3Value);
        stringValue = AssignString(parameters, checkParameterID, stringValue);
        _object = AssignFile(parameters, checkParameterID, intValue, gameObjectValue);
        _asset = AssignObject(parameters, checkParameterID, ferrowObjectValue);
    }

    /// <param name="other">A variable that takes the place of the entered value.</param>
    protected bool Compare(GVar variable, GVar? other = null) =>
        variable.type switch
        {
            VariableType.Boolean => boolCondition.Holds(variable.val == (other?.val ?? (int)boolValue)),
            VariableType.Float => intCondition.Holds(variable.floatVal, other?.floatVal ?? floatValue),
            VariableType.String => boolCondition.Holds(IsSameText(variable.textVal, other)),
            VariableType.Vector3 => vectorCondition.Holds(
                variable.vector3Val,
                other?.vector3Val ?? vector3Value,
                other?.vector3Val.Length() ?? floatValue
            ),
            VariableType.GameObject => boolCondition.Holds(
                IsSameObject(variable.gameObjectVal, other is null ? _object : other.gameObjectVal)
            ),
            VariableType.FerrowObject => boolCondition.Holds(
                variable.objectVal.OrNull() == (other is null ? _asset : other.objectVal).OrNull()
            ),
            _ => intCondition.Holds(variable.val, other?.val ?? intValue),
        };

    /// <summary>Objects that share a constant ID count as the same, such as a template and its copy in the scene.</summary>
    private static bool IsSameObject(GameObject? value, GameObject? other)
    {
        if (value.OrNull() == other.OrNull())
            return true;
        int constantID = Serializer.GetConstantID(value, reportMissing: false);
        return constantID != 0 && constantID == Serializer.GetConstantID(other, reportMissing: false);
    }

    private bool IsSameText(string text, GVar? other)
    {
        int language = Options.GetLanguage();
        string otherText = other?.GetValue(language) ?? TaleGame.ConvertTokens(stringValue, language);
        return text.Equals(otherText, checkCase ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase);
    }
}

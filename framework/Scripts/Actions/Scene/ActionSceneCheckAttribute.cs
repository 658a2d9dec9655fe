namespace TLW;

/// <summary>Compares one of the scene's attributes with a value. The attribute's type decides which of the value fields counts.</summary>
public class ActionSceneCheckAttribute : ActionCheck
{
    public int attributeID;
    public int checkParameterID = -1;

    public IntCondition intCondition;
    public BoolCondition boolCondition;
    public VectorCondition vectorCondition;

    /// <summary>For an object attribute, the constant ID of the object.</summary>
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

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Check attribute";
    public override string Description => "Checks the value of a scene attribute.";

    public static ActionSceneCheckAttribute CreateNew(int attributeID, bool value) =>
        new() { attributeID = attributeID, boolValue = value ? BoolValue.True : BoolValue.False };

    public static ActionSceneCheckAttribute CreateNew(
        int attributeID,
        int value,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            attributeID = attributeID,
            intValue = value,
            intCondition = condition,
        };

    public static ActionSceneCheckAttribute CreateNew(
        int attributeID,
        float value,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            attributeID = attributeID,
            floatValue = value,
            intCondition = condition,
        };

    public static ActionSceneCheckAttribute CreateNew(int attributeID, string value, bool isCaseSensitive = false) =>
        new()
        {
            attributeID = attributeID,
            stringValue = value,
            checkCase = isCaseSensitive,
        };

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

    /// <summary>Without the attribute there is no answer, and the branch ends.</summary>
    public override int GetNextOutputIndex()
    {
        if (attributeID == -1)
            return -1;
        if (ListSceneSettings.GetAttribute(attributeID) is not null)
            return base.GetNextOutputIndex();
        LogWarning($"Cannot find the scene attribute with an ID of {attributeID}");
        return -1;
    }

    public override bool CheckCondition()
    {
        if (ListSceneSettings.GetAttribute(attributeID) is not { } attribute)
        {
            LogWarning("Cannot check state of attribute since it cannot be found!");
            return false;
        }
        return attribute.type switch
        {
            VariableType.Boolean => boolCondition.Holds(attribute.val == (int)boolValue),
            VariableType.Float => intCondition.Holds(attribute.floatVal, floatValue),
            VariableType.String => boolCondition.Holds(
                Comparisons.IsSameText(attribute.textVal, TaleGame.ConvertTokens(stringValue), checkCase)
            ),
            VariableType.Vector3 => vectorCondition.Holds(attribute.vector3Val, vector3Value, floatValue),
            VariableType.GameObject => boolCondition.Holds(Comparisons.IsSameObject(attribute.gameObjectVal, _object)),
            VariableType.FerrowObject => boolCondition.Holds(attribute.objectVal.OrNull() == _asset.OrNull()),
            _ => intCondition.Holds(attribute.val, intValue),
        };
    }
}

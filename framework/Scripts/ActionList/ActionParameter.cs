namespace TLW;

/// <summary>
/// A named, typed slot of an action list that callers fill before it runs, so that one list can serve many objects.
/// Actions refer to it by its ID.
/// </summary>
public partial class ActionParameter
{
    public string label = "";
    public string description = "";
    public int ID;
    public ParameterType parameterType;

    // The value is in the field for its type. For a scene object or component, the constant ID is stored too.
    public int intValue = -1;
    public int constantID;
    public int popUpID;
    public float floatValue;
    public string stringValue = "";
    public GameObject? gameObject;
    public FerrowObject? objectValue;
    public Vector3 vector3Value;
    public GameObjectParameterReferences gameObjectParameterReferences;
    public Variables? variables;

    public ActionParameter() { }

    /// <summary>A new parameter for a list whose parameters have the given IDs.</summary>
    public ActionParameter(int[] idArray)
        : this(NewID.For(idArray)) { }

    public ActionParameter(int id)
    {
        ID = id;
        label = $"Parameter {id + 1}";
    }

    public ActionParameter(ActionParameter other, bool alsoCopyValues = false)
    {
        label = other.label;
        description = other.description;
        ID = other.ID;
        parameterType = other.parameterType;
        if (alsoCopyValues)
            CopyValues(other);
    }

    public void CopyValues(ActionParameter other)
    {
        intValue = other.intValue;
        floatValue = other.floatValue;
        stringValue = other.stringValue;
        gameObject = other.gameObject;
        objectValue = other.objectValue;
        vector3Value = other.vector3Value;
        gameObjectParameterReferences = other.gameObjectParameterReferences;
        variables = other.variables;
        constantID = other.constantID;
        popUpID = other.popUpID;
    }

    public void Reset()
    {
        Clear();
        gameObjectParameterReferences = GameObjectParameterReferences.ReferencePrefab;
        constantID = 0;
        popUpID = 0;
    }

    public void SetValue(int value)
    {
        Clear();
        intValue = value;
        if (
            parameterType == ParameterType.GameObject
            && gameObjectParameterReferences == GameObjectParameterReferences.ReferenceSceneInstance
        )
            gameObject = ConstantID.GetComponent(value)?.GameObject;
    }

    public void SetValue(float value)
    {
        Clear();
        floatValue = value;
    }

    /// <summary>Sets a string. Its text tokens are replaced now, with their current values.</summary>
    public void SetValue(string value)
    {
        Clear();
        stringValue = TaleGame.ConvertTokens(value);
    }

    public void SetValue(Vector3 value)
    {
        Clear();
        vector3Value = value;
    }

    public void SetValue(GameObject? value) => SetValue(value, -1);

    public void SetValue(FerrowObject? value)
    {
        Clear();
        objectValue = value;
    }

    public void SetValue(GameObject? value, int constantID)
    {
        Clear();
        gameObject = value;
        intValue = constantID;
    }

    public void SetValue(Variables? component, int variableID)
    {
        Clear();
        variables = component;
        intValue = variableID;
    }

    public bool IsIntegerBased() =>
        parameterType is not (ParameterType.String or ParameterType.Float or ParameterType.FerrowObject or ParameterType.Vector3);

    /// <summary>The variable that a variable parameter stands for.</summary>
    public GVar? GetVariable() =>
        parameterType switch
        {
            ParameterType.GlobalVariable => GlobalVariables.GetVariable(intValue, true),
            ParameterType.LocalVariable => LocalVariables.GetVariable(intValue),
            ParameterType.ComponentVariable => variables.OrNull()?.GetVariable(intValue),
            _ => null,
        };

    public override string ToString() =>
        label.Length > 0 ? $"ID {ID}; {label}; {parameterType} Parameter" : $"ID {ID}; {parameterType} Parameter";

    private void Clear()
    {
        intValue = -1;
        floatValue = 0;
        stringValue = "";
        gameObject = null;
        objectValue = null;
        vector3Value = default;
        variables = null;
    }
}

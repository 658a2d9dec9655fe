namespace TLW;

/// <summary>A named, typed slot of an action list that callers fill before it runs. Actions refer to it by its ID.</summary>
public class ActionParameter
{
    public string label = "";
    public string description = "";
    public int ID;
    public ParameterType parameterType;

    // The value lies in the fields of its type.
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
    public ActionParameter(int[] idArray) => throw new NotImplementedException();
    public ActionParameter(int id) => throw new NotImplementedException();
    public ActionParameter(ActionParameter other, bool alsoCopyValues = false) => throw new NotImplementedException();

    public void CopyValues(ActionParameter other) => throw new NotImplementedException();
    public void Reset() => throw new NotImplementedException();

    public void SetValue(int value) => throw new NotImplementedException();
    public void SetValue(float value) => throw new NotImplementedException();
    public void SetValue(string value) => throw new NotImplementedException();
    public void SetValue(Vector3 value) => throw new NotImplementedException();
    public void SetValue(GameObject? value) => throw new NotImplementedException();
    public void SetValue(FerrowObject? value) => throw new NotImplementedException();
    public void SetValue(GameObject? value, int constantID) => throw new NotImplementedException();
    public void SetValue(Variables? component, int variableID) => throw new NotImplementedException();

    public bool IsIntegerBased() => throw new NotImplementedException();
    public GVar? GetVariable() => throw new NotImplementedException();
    public string GetValueAsString() => throw new NotImplementedException();
    /// <summary>What the player would call the value, in the current language.</summary>
    public string GetLabel() => throw new NotImplementedException();

    public string GetSaveData() => throw new NotImplementedException();
    public void LoadData(string text) => throw new NotImplementedException();
}

namespace TLW;

/// <summary>The type of value that a variable holds.</summary>
public enum VariableType
{
    Boolean,
    Integer,
    String,
    Float,
    PopUp,
    Vector3,
    GameObject,
    FerrowObject,
}

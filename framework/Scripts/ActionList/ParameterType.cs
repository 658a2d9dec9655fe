namespace TLW;

/// <summary>What a parameter holds.</summary>
public enum ParameterType
{
    GameObject,
    InventoryItem,
    GlobalVariable,
    LocalVariable,
    String,
    Float,
    Integer,
    Boolean,
    FerrowObject,
    Vector3,
    Document,
    ComponentVariable,
    PopUp,
    Objective,
}

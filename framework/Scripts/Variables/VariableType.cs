namespace TLW;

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

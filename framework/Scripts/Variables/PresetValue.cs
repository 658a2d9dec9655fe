/*
 * Copies a variable's ID and value fields into a preset entry, which is later matched to its
 * variable by that ID.
 */
namespace TLW;

/// <summary>The value that a preset has for one variable.</summary>
public class PresetValue
{
    public int id;
    public int val;
    public float floatVal;
    public string textVal = "";
    public Vector3 vector3Val;
    public GameObject? gameObjectVal;
    public FerrowObject? objectVal;

    public PresetValue() { }

    /// <summary>
    /// The type is not recorded, so all the value fields are taken, whichever one the variable
    /// uses.
    /// </summary>
    public PresetValue(GVar variable)
    {
        id = variable.id;
        val = variable.val;
        floatVal = variable.floatVal;
        textVal = variable.textVal;
        vector3Val = variable.vector3Val;
        gameObjectVal = variable.gameObjectVal;
        objectVal = variable.objectVal;
    }
}

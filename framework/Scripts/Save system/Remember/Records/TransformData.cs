/*
 * RememberTransform fills and applies this record directly, so it declares its own ID and
 * prevention flag instead of inheriting them.
 */
namespace TLW;

/// <summary>An object's saved position, rotation, scale, parent and presence.</summary>
public class TransformData
{
    public int objectID;
    public bool savePrevented;
    public int loadOrder;
    public string addressableName = "";

    public float LocX;
    public float LocY;
    public float LocZ;
    public float RotX;
    public float RotY;
    public float RotZ;
    public float ScaleX;
    public float ScaleY;
    public float ScaleZ;

    public bool bringBack;
    public int linkedPrefabID;

    public int parentID;
    public bool parentIsNPC;
    public bool parentIsPlayer;
    public Hand heldHand;
    /// <summary>
    /// Stays -1 for the active player; only an inactive player's ID is stored.
    /// </summary>
    public int parentPlayerID = -1;
}

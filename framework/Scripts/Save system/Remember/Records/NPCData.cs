/*
 * Carries a character's state as flat fields between the game and the save text. RememberNPC
 * creates the record, fills in the hotspot state and the transform, and passes it through the
 * NPC's own SaveData before encoding it. On load it applies those same fields itself and then
 * hands the whole record to the NPC's LoadData. The constant ID and the prevention flag come from
 * RememberData.
 */
namespace TLW;

/// <summary>A character's transform, appearance, path, follow target and head turning.</summary>
public class NPCData : RememberData
{
    /// <summary>
    /// The state of the character's own hotspot, also false when it has none.
    /// </summary>
    public bool isOn;
    public float LocX;
    public float LocY;
    public float LocZ;
    /// <summary>
    /// World angles, which RememberNPC turns back into a rotation with Maths.Rotation.
    /// </summary>
    public float RotX;
    public float RotY;
    public float RotZ;
    public float ScaleX;
    public float ScaleY;
    public float ScaleZ;

    public string idleAnim = "";
    public string walkAnim = "";
    public string talkAnim = "";
    public string runAnim = "";
    public string walkSound = "";
    public string runSound = "";
    public string portraitGraphic = "";
    public float walkSpeed;
    public float runSpeed;

    public bool lockDirection;
    public string spriteDirection = "";
    public bool lockScale;
    public float spriteScale;
    public bool lockSorting;
    public int sortingOrder;
    public string sortingLayer = "";

    public int pathID;
    public int targetNode;
    public int prevNode;
    public string pathData = "";
    public bool isRunning;
    public bool pathAffectY;
    public int lastPathID;
    public int lastTargetNode;
    public int lastPrevNode;

    public int followTargetID;
    public bool followTargetIsPlayer;
    public float followFrequency;
    public float followDistance;
    public float followDistanceMax;
    public bool followFaceWhenIdle;
    public bool followRandomDirection;

    public bool inCustomCharState;
    public bool isHeadTurning;
    public int headTargetID;
    public float headTargetX;
    public float headTargetY;
    public float headTargetZ;

    public bool followSortingMap;
    public int customSortingMapID;
    public string speechLabel = "";
    public int displayLineID;
    public string? leftHandIKState;
    public string? rightHandIKState;
    public string? spriteDirectionData;
}

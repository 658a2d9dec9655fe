/*
 * Holds one character's place, looks, locks, paths, follow target and gaze as plain values, with
 * no logic of its own. Vectors are broken up into one number per axis, and other objects are
 * referred to by number.
 */
namespace TLW;

/// <summary>What a saved game knows about a character whom the player doesn't control.</summary>
public class NPCData : RememberData
{
    public bool isOn;
    public float LocX,
        LocY,
        LocZ;
    public float RotX,
        RotY,
        RotZ;
    /// <summary>
    /// A new record has a scale of 0 on each axis, so these must be filled before they are applied
    /// to a character.
    /// </summary>
    public float ScaleX,
        ScaleY,
        ScaleZ;

    // Looks and sounds
    public string idleAnim = "",
        walkAnim = "",
        talkAnim = "",
        runAnim = "";
    public string walkSound = "",
        runSound = "";
    public string portraitGraphic = "";
    public float walkSpeed,
        runSpeed;
    public string speechLabel = "";
    public int displayLineID;

    // Locks
    public bool lockDirection;
    public string spriteDirection = "";
    public bool lockScale;
    public float spriteScale;
    public bool lockSorting;
    public int sortingOrder;
    public string sortingLayer = "";

    // On the way
    public int pathID,
        targetNode,
        prevNode;
    public string pathData = "";
    public bool isRunning,
        pathAffectY;
    /// <summary>
    /// Kept beside the present path and its nodes, so that both can be held at once.
    /// </summary>
    public int lastPathID,
        lastTargetNode,
        lastPrevNode;

    // Whom he follows
    public int followTargetID;
    public bool followTargetIsPlayer;
    public float followFrequency,
        followDistance,
        followDistanceMax;
    public bool followFaceWhenIdle,
        followRandomDirection;

    public bool inCustomCharState;

    // Where he looks
    public bool isHeadTurning;
    public int headTargetID;
    public float headTargetX,
        headTargetY,
        headTargetZ;

    public bool followSortingMap;
    public int customSortingMapID;
    /// <summary>
    /// Unlike the other texts, these may be null, so a reader has to allow for that.
    /// </summary>
    public string? leftHandIKState,
        rightHandIKState;
    public string? spriteDirectionData;
}

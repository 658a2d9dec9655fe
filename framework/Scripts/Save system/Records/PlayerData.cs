/*
 * Keeps one character's state in flat fields of simple types, with longer structures packed into
 * texts and scene objects given by integer IDs. The position methods of this class rewrite the
 * scene, place, camera and path fields, and Copy takes a snapshot of the whole record. A new
 * record belongs to no scene: its scene numbers are -1, its scene names are empty and no player
 * start is pending.
 */
namespace TLW;

/// <summary>The saved state of one playable character: place, movement, appearance, belongings and camera.</summary>
public partial class PlayerData
{
    public int playerID;

    // Scene and position
    public int currentScene = -1;
    /// <summary>
    /// Number and name describe the same scene, and which of them counts depends on the
    /// referenceScenesInSave setting, so a move should go through the position methods and not set
    /// one field alone.
    /// </summary>
    public string currentSceneName = "";
    /// <summary>
    /// Takes the old value of currentScene, and only when the scene really changes.
    /// </summary>
    public int previousScene = -1;
    public string previousSceneName = "";
    public string openSubScenes = "";
    public string openSubSceneNames = "";
    public float playerLocX;
    public float playerLocY;
    public float playerLocZ;
    /// <summary>
    /// The angle about the vertical axis from which PlayerRotation is built; Place writes it
    /// together with the three coordinates.
    /// </summary>
    public float playerRotY;

    // Appearance
    public float playerWalkSpeed;
    public float playerRunSpeed;
    public string playerIdleAnim = "";
    public string playerWalkAnim = "";
    public string playerTalkAnim = "";
    public string playerRunAnim = "";
    public string playerWalkSound = "";
    public string playerRunSound = "";
    public string playerPortraitGraphic = "";
    public string playerSpeechLabel = "";
    public int playerDisplayLineID;

    // Path
    public int playerTargetNode;
    public int playerPrevNode;
    public string playerPathData = "";
    public bool playerIsRunning;
    public bool playerLockedPath;
    public bool playerLockedPathReversing;
    public int playerLockedPathType;
    /// <summary>
    /// ClearPathData sets this to 0 together with lastPlayerActivePath and empties playerPathData.
    /// </summary>
    public int playerActivePath;
    public bool playerPathAffectY;
    public int lastPlayerTargetNode;
    public int lastPlayerPrevNode;
    public int lastPlayerActivePath;

    // Locks
    public bool playerUpLock;
    public bool playerDownLock;
    public bool playerLeftlock;
    public bool playerRightLock;
    public int playerRunLock;
    public bool playerFreeAimLock;
    public bool? playerJumpLock; // null in older saves
    public bool playerIgnoreGravity;
    public bool playerLockDirection;
    public string playerSpriteDirection = "";
    public bool playerLockScale;
    public float playerSpriteScale;
    public bool playerLockSorting;
    public int playerSortingOrder;
    public string playerSortingLayer = "";

    public string inventoryData = "";
    public bool inCustomCharState;

    // Head turning
    public bool playerLockHotspotHeadTurning;
    public bool isHeadTurning;
    public int headTargetID;
    public float headTargetX;
    public float headTargetY;
    public float headTargetZ;

    // Camera
    public int gameCamera;
    public int lastNavCamera;
    public int lastNavCamera2;
    public float mainCameraLocX;
    public float mainCameraLocY;
    public float mainCameraLocZ;
    public float mainCameraRotX;
    public float mainCameraRotY;
    public float mainCameraRotZ;
    public bool isSplitScreen;
    public bool isTopLeftSplit;
    public bool splitIsVertical;
    public int splitCameraID;
    public float splitAmountMain;
    public float splitAmountOther;
    public float shakeIntensity;
    public float shakeDuration;
    public int shakeEffect;
    public float overlayRectX;
    public float overlayRectY;
    public float overlayRectWidth;
    public float overlayRectHeight;

    public bool followSortingMap;
    public int customSortingMapID;

    // Documents and objectives
    public int activeDocumentID = -1;
    public string collectedDocumentData = "";
    public string lastOpenDocumentPagesData = "";
    public string playerObjectivesData = "";

    // Following
    public int followTargetID;
    public bool followTargetIsPlayer;
    public float followFrequency;
    public float followDistance;
    public float followDistanceMax;
    public bool followFaceWhenIdle;
    public bool followRandomDirection;
    public bool followAcrossScenes;

    /// <summary>
    /// This text and the next two start as null and not as empty text, so code that reads them must
    /// accept null.
    /// </summary>
    public string? leftHandIKState;
    public string? rightHandIKState;
    public string? spriteDirectionData;
    public List<ScriptData> playerScriptData = [];

    /// <summary>A player start to apply at the next restore: 0 none, -1 chosen by the method alone, else its constant ID.</summary>
    public int tempPlayerStart;
    /// <summary>
    /// Has a meaning only while tempPlayerStart is not 0. Its default is SceneDefault, so the value
    /// alone does not show that a start is pending.
    /// </summary>
    public TeleportPlayerStartMethod tempTeleportPlayerStartMethod;

    /// <summary>
    /// The clone takes over numbers and texts as they are, and texts cannot change, so only the
    /// list needs a copy of its own. A new field of a mutable type would need the same care.
    /// </summary>
    internal PlayerData Copy()
    {
        var copy = (PlayerData)MemberwiseClone();
        // Without this both records would share one list. The entries are still shared: adding or
        // replacing one stays private to its list, but changing the data of an existing ScriptData
        // shows in both.
        copy.playerScriptData = [.. playerScriptData];
        return copy;
    }
}

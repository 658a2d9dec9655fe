/*
 * Holds one character's state as plain values, so that it can be saved and also changed while he
 * is in no open scene. The methods that move him are in the other half of the class and work on
 * the scene, position, camera and temporary start fields here. LevelStorage fills and reads the
 * list of component texts.
 */
namespace TLW;

/// <summary>What a saved game knows about one playable character.</summary>
public partial class PlayerData
{
    public int playerID;

    // Where
    public int currentScene = -1;
    public string currentSceneName = "";
    public int previousScene = -1;
    public string previousSceneName = "";
    public string openSubScenes = "";
    public string openSubSceneNames = "";
    /// <summary>
    /// Read together through PlayerPosition. They may be out of date while tempPlayerStart isn't 0,
    /// since that start has yet to be applied.
    /// </summary>
    public float playerLocX,
        playerLocY,
        playerLocZ;
    public float playerRotY;

    // Looks and sounds
    public float playerWalkSpeed,
        playerRunSpeed;
    public string playerIdleAnim = "",
        playerWalkAnim = "",
        playerTalkAnim = "",
        playerRunAnim = "";
    public string playerWalkSound = "",
        playerRunSound = "";
    public string playerPortraitGraphic = "";
    public string playerSpeechLabel = "";
    public int playerDisplayLineID;

    // On the way
    public int playerTargetNode,
        playerPrevNode;
    public string playerPathData = "";
    public bool playerIsRunning;
    public bool playerLockedPath,
        playerLockedPathReversing;
    public int playerLockedPathType;
    /// <summary>
    /// Set to 0 by ClearPathData, together with the last path and the path text; the node numbers
    /// are left as they are.
    /// </summary>
    public int playerActivePath;
    public bool playerPathAffectY;
    public int lastPlayerTargetNode,
        lastPlayerPrevNode,
        lastPlayerActivePath;

    // Locks
    public bool playerUpLock,
        playerDownLock,
        playerLeftlock,
        playerRightLock;
    public int playerRunLock;
    public bool playerFreeAimLock;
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

    // Where he looks
    public bool playerLockHotspotHeadTurning;
    public bool isHeadTurning;
    public int headTargetID;
    public float headTargetX,
        headTargetY,
        headTargetZ;

    // The camera
    public int gameCamera;
    public int lastNavCamera,
        lastNavCamera2;
    /// <summary>
    /// The camera's own place and turn, kept apart from the character's, which moving him doesn't
    /// change.
    /// </summary>
    public float mainCameraLocX,
        mainCameraLocY,
        mainCameraLocZ,
        mainCameraRotX,
        mainCameraRotY,
        mainCameraRotZ;
    public bool isSplitScreen,
        isTopLeftSplit,
        splitIsVertical;
    public int splitCameraID;
    public float splitAmountMain,
        splitAmountOther;
    public float shakeIntensity,
        shakeDuration;
    public int shakeEffect;
    public float overlayRectX,
        overlayRectY,
        overlayRectWidth,
        overlayRectHeight;

    public bool followSortingMap;
    public int customSortingMapID;

    // Documents and objectives
    public int activeDocumentID = -1;
    public string collectedDocumentData = "",
        lastOpenDocumentPagesData = "";
    public string playerObjectivesData = "";

    // Whom he follows
    public int followTargetID;
    public bool followTargetIsPlayer;
    public float followFrequency,
        followDistance,
        followDistanceMax;
    public bool followFaceWhenIdle,
        followRandomDirection,
        followAcrossScenes;

    /// <summary>
    /// May be null, unlike the texts above, which start empty.
    /// </summary>
    public string? leftHandIKState,
        rightHandIKState;
    public string? spriteDirectionData;
    /// <summary>
    /// Replaced as a whole at each save. An empty list makes LoadPlayerData end at once.
    /// </summary>
    public List<ScriptData> playerScriptData = [];

    /// <summary>A start to be taken when he is next in his scene: 0 none, -1 chosen by the method alone, else its constant ID.</summary>
    public int tempPlayerStart;
    /// <summary>
    /// Has a meaning only while tempPlayerStart isn't 0; what it holds otherwise is left over or
    /// the default.
    /// </summary>
    public TeleportPlayerStartMethod tempTeleportPlayerStartMethod;
}

namespace TLW;

/// <summary>Input and movement settings.</summary>
public partial class SettingsManager
{
    // Devices
    public MovementMethod movementMethod;
    public InputMethod inputMethod;
    public float simulatedCursorMoveSpeed = 4; // of a cursor that keys or a controller move
    public bool scaleCursorSpeedWithScreen = true;
    public bool lockCursorOnStart;
    public bool hideLockedCursor;
    public bool disableFreeAimWhenDragging;
    public bool disableFreeAimWhenDraggingPickUp;
    public bool assumeInputsDefined; // no warning for a button that the input map lacks
    public List<ActiveInput> activeInputs = [];
    public float freeAimTouchSpeed = 0.01f;
    public float dragWalkThreshold = 5; // shorter drags do not move the player
    public float dragRunThreshold = 20;
    public bool drawDragLine;
    public float dragLineWidth = 3;
    public Color dragLineColor = new(1, 1, 1);
    public bool offsetTouchCursor; // touches drag the cursor instead of placing it
    public TouchScreenHotspotInput touchScreenHotspotInput = TouchScreenHotspotInput.TouchTwice;
    public FirstPersonTouchScreen firstPersonTouchScreen = FirstPersonTouchScreen.OneTouchToMoveAndTurn;
    public DirectTouchScreen directTouchScreen;
    public bool touchUpWhenPaused; // menus react when the finger is lifted
    public bool touchUpInteractScene; // the scene reacts when the finger is lifted

    // Walking
    public Transform? clickPrefab; // shows where the player has clicked
    public ClickMarkerPosition clickMarkerPosition;
    public float walkableClickRange = 0.5f; // the search radius for a walkable point, as a fraction of the screen
    public NavMeshSearchDirection navMeshSearchDirection = NavMeshSearchDirection.RadiallyOutwardsFromCursor;
    public bool ignoreOffScreenNavMesh = true;
    public DoubleClickMovement doubleClickMovement;
    public bool magnitudeAffectsDirect; // a stick pushed half way walks slowly
    public bool directTurnsInstantly; // not read: use directTurnMode
    public DirectTurnMode directTurnMode;
    public bool stopTurningWhenReleaseInput;
    public bool disableMovementWhenInterationMenusAreOpen;
    public DirectMovementType directMovementType;
    public LimitDirectMovement limitDirectMovement;
    public float cameraLockSnapAngleThreshold = 5; // how far, in degrees, the input turns before it follows a new camera
    public bool directMovementPerspective; // input accounts for the camera's perspective
    public float destinationAccuracy = 0.8f; // 1: exact
    public bool experimentalAccuracy; // characters adjust their last steps to arrive exactly
    public bool ferrowUIClicksAlwaysBlocks; // clicks on the interface never reach the scene
    public float pathfindUpdateFrequency; // seconds between path recalculations while walking; 0: never
    public float verticalReductionFactor = 0.7f; // how much slower characters of 2D scenes move up and down
    public bool rotationsAffectedByVerticalReduction = true; // facing directions account for that factor too
    public bool alwaysPathfindInSpriteDirection; // characters walk where their sprite faces
    public float jumpSpeed = 4;
    public bool singleTapStraight;
    public bool singleTapStraightPathfind; // a tap uses pathfinding
    public float clickHoldSeparationStraight = 0.3f; // seconds after which a tap is a hold
    public bool useFPCamDuringConversations = true;
    public bool onlyInteractWhenCursorUnlocked;
    public float freeAimSmoothSpeed = 50;
    public bool firstPersonMovementSmoothing = true;

    /// <summary>True when touches act directly as the pointer, so there is no hover and no cursor.</summary>
    private bool IsTouchWithoutCursor =>
        inputMethod == InputMethod.TouchScreen && (!offsetTouchCursor || movementMethod == MovementMethod.FirstPerson);

    public bool CanUseCursor() => !IsTouchWithoutCursor;

    public bool CanDragCursor() =>
        inputMethod == InputMethod.TouchScreen && offsetTouchCursor && movementMethod != MovementMethod.FirstPerson;

    public bool CanDragPlayer =>
        movementMethod switch
        {
            MovementMethod.Drag or MovementMethod.StraightToCursor => true,
            MovementMethod.PointAndClick or MovementMethod.None => false,
            _ => inputMethod == InputMethod.TouchScreen,
        };

    public bool PlayerCanReverse() =>
        movementMethod == MovementMethod.FirstPerson
        || (movementMethod == MovementMethod.Direct && directMovementType == DirectMovementType.TankControls);

    /// <summary>Whether the game is seen through the player's eyes.</summary>
    public bool IsInFirstPerson()
    {
        if (movementMethod == MovementMethod.FirstPerson)
            return true;
        return KickStarter.player?.FirstPersonCamera is { } eyes && KickStarter.mainCamera?.attachedCamera?.Transform == eyes;
    }

    public bool IsFirstPersonDragRotation() => IsFirstPersonTouch(FirstPersonTouchScreen.TouchControlsTurningOnly);

    public bool IsFirstPersonDragMovement() => IsFirstPersonTouch(FirstPersonTouchScreen.OneTouchToMoveAndTurn);

    public bool IsFirstPersonDragComplex() => IsFirstPersonTouch(FirstPersonTouchScreen.OneTouchToTurnAndTwoTouchesToMove);

    private bool IsFirstPersonTouch(FirstPersonTouchScreen scheme) =>
        movementMethod == MovementMethod.FirstPerson
        && inputMethod == InputMethod.TouchScreen
        && firstPersonTouchScreen == scheme;

    /// <summary>The distance within which a character counts as having arrived.</summary>
    public float GetDestinationThreshold(float offset = 0.1f) => offset + 1 - destinationAccuracy;
}

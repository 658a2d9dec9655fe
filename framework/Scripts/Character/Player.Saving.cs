using System.Collections;

namespace TLW;

/// <summary>
/// His record, which also tells where he is while he is not in any open scene. It names things in its own way,
/// but what it knows of him as a character is the same as for everybody else.
/// </summary>
public partial class Player
{
    protected override string RecordOwner => "Player";

    public PlayerData SaveData(PlayerData playerData)
    {
        playerData.playerID = id;
        Vector3 position = Transform.Position;
        (playerData.playerLocX, playerData.playerLocY, playerData.playerLocZ) = (position.X, position.Y, position.Z);
        (playerData.playerUpLock, playerData.playerDownLock) = (upMovementLocked, downMovementLocked);
        (playerData.playerLeftlock, playerData.playerRightLock) = (leftMovementLocked, rightMovementLocked);
        (playerData.playerRunLock, playerData.playerFreeAimLock) = ((int)runningLocked, freeAimLocked);
        playerData.playerIgnoreGravity = ignoreGravity;
        if (GetAnimEngine() is { } engine) playerData = engine.SavePlayerData(playerData, this);

        NPCData character = new();
        SaveState(character);
        Write(character, playerData);
        playerData.followAcrossScenes = character.followTargetIsPlayer && followAcrossScenes;

        bool isInScene = id >= -1 && GameObject.IsActiveInScene;
        return isInScene ? KickStarter.levelStorage.SavePlayerData(this, playerData) : playerData;
    }

    /// <summary>May be done again and again: whoever is spawned gets his record twice.</summary>
    public IEnumerator LoadData(PlayerData playerData)
    {
        (upMovementLocked, downMovementLocked) = (playerData.playerUpLock, playerData.playerDownLock);
        (leftMovementLocked, rightMovementLocked) = (playerData.playerLeftlock, playerData.playerRightLock);
        (runningLocked, freeAimLocked) = ((PlayerMoveLock)playerData.playerRunLock, playerData.playerFreeAimLock);
        ignoreGravity = playerData.playerIgnoreGravity;

        playerData.UpdateFromTempPosition(this);
        Teleport(playerData.PlayerPosition);
        SetRotation(playerData.playerRotY);
        SetMoveDirectionAsForward();

        GetAnimEngine()?.LoadPlayerData(playerData, this);
        LoadState(Read(playerData), playerData.followAcrossScenes);

        if (IsLocalPlayer()) GetAnimator()?.Advance(0);
        else yield return KickStarter.levelStorage.LoadPlayerData(this, playerData);
    }

    private static void Write(NPCData character, PlayerData playerData)
    {
        playerData.playerRotY = character.RotY;
        playerData.inCustomCharState = character.inCustomCharState;

        (playerData.playerWalkSpeed, playerData.playerRunSpeed) = (character.walkSpeed, character.runSpeed);
        (playerData.playerWalkSound, playerData.playerRunSound) = (character.walkSound, character.runSound);
        playerData.playerPortraitGraphic = character.portraitGraphic;
        (playerData.playerSpeechLabel, playerData.playerDisplayLineID) = (character.speechLabel, character.displayLineID);

        (playerData.playerLockDirection, playerData.playerSpriteDirection) = (character.lockDirection, character.spriteDirection);
        (playerData.playerLockScale, playerData.playerSpriteScale) = (character.lockScale, character.spriteScale);
        playerData.playerLockSorting = character.lockSorting;
        (playerData.playerSortingOrder, playerData.playerSortingLayer) = (character.sortingOrder, character.sortingLayer);

        (playerData.playerActivePath, playerData.playerPathData) = (character.pathID, character.pathData);
        (playerData.playerTargetNode, playerData.playerPrevNode) = (character.targetNode, character.prevNode);
        (playerData.playerIsRunning, playerData.playerPathAffectY) = (character.isRunning, character.pathAffectY);
        playerData.lastPlayerActivePath = character.lastPathID;
        (playerData.lastPlayerTargetNode, playerData.lastPlayerPrevNode) = (character.lastTargetNode, character.lastPrevNode);

        (playerData.followTargetID, playerData.followTargetIsPlayer) = (character.followTargetID, character.followTargetIsPlayer);
        (playerData.followFrequency, playerData.followDistance) = (character.followFrequency, character.followDistance);
        playerData.followDistanceMax = character.followDistanceMax;
        (playerData.followFaceWhenIdle, playerData.followRandomDirection) = (character.followFaceWhenIdle, character.followRandomDirection);

        (playerData.isHeadTurning, playerData.headTargetID) = (character.isHeadTurning, character.headTargetID);
        (playerData.headTargetX, playerData.headTargetY, playerData.headTargetZ) = (character.headTargetX, character.headTargetY, character.headTargetZ);
        (playerData.followSortingMap, playerData.customSortingMapID) = (character.followSortingMap, character.customSortingMapID);
        (playerData.leftHandIKState, playerData.rightHandIKState) = (character.leftHandIKState, character.rightHandIKState);
        playerData.spriteDirectionData = character.spriteDirectionData;
    }

    private static NPCData Read(PlayerData playerData) => new()
    {
        inCustomCharState = playerData.inCustomCharState,
        walkSpeed = playerData.playerWalkSpeed,
        runSpeed = playerData.playerRunSpeed,
        walkSound = playerData.playerWalkSound,
        runSound = playerData.playerRunSound,
        portraitGraphic = playerData.playerPortraitGraphic,
        speechLabel = playerData.playerSpeechLabel,
        displayLineID = playerData.playerDisplayLineID,
        lockDirection = playerData.playerLockDirection,
        spriteDirection = playerData.playerSpriteDirection,
        lockScale = playerData.playerLockScale,
        spriteScale = playerData.playerSpriteScale,
        lockSorting = playerData.playerLockSorting,
        sortingOrder = playerData.playerSortingOrder,
        sortingLayer = playerData.playerSortingLayer,
        pathID = playerData.playerActivePath,
        pathData = playerData.playerPathData,
        targetNode = playerData.playerTargetNode,
        prevNode = playerData.playerPrevNode,
        isRunning = playerData.playerIsRunning,
        pathAffectY = playerData.playerPathAffectY,
        lastPathID = playerData.lastPlayerActivePath,
        lastTargetNode = playerData.lastPlayerTargetNode,
        lastPrevNode = playerData.lastPlayerPrevNode,
        followTargetID = playerData.followTargetID,
        followTargetIsPlayer = playerData.followTargetIsPlayer,
        followFrequency = playerData.followFrequency,
        followDistance = playerData.followDistance,
        followDistanceMax = playerData.followDistanceMax,
        followFaceWhenIdle = playerData.followFaceWhenIdle,
        followRandomDirection = playerData.followRandomDirection,
        isHeadTurning = playerData.isHeadTurning,
        headTargetID = playerData.headTargetID,
        headTargetX = playerData.headTargetX,
        headTargetY = playerData.headTargetY,
        headTargetZ = playerData.headTargetZ,
        followSortingMap = playerData.followSortingMap,
        customSortingMapID = playerData.customSortingMapID,
        leftHandIKState = playerData.leftHandIKState,
        rightHandIKState = playerData.rightHandIKState,
        spriteDirectionData = playerData.spriteDirectionData,
    };
}

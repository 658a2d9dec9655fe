/*
 * Saves and restores a player by splitting the record in two. Fields that exist for players alone
 * are copied directly between the object and PlayerData, while the state shared with NPCs takes a
 * detour through a temporary NPCData, which SaveState fills and LoadState applies. Pass moves the
 * values between the two records in either direction. The animation engine, PathLock and the level
 * storage each handle their own share of the same PlayerData. Loading is an iterator, so nothing
 * is restored until a routine runs it.
 */
using System.Collections;

namespace TLW;

/// <summary>
/// Saves and restores a player's record, which also holds its place while it is in no open scene. The state that
/// players share with NPCs is copied through an <see cref="NPCData"/>.
/// </summary>
public partial class Player
{
    protected override string RecordOwner => "Player";

    /// <summary>
    /// Callers must use the returned record, because the animation engine and the level storage
    /// each supply the object that is handed on.
    /// </summary>
    public PlayerData SaveData(PlayerData playerData)
    {
        playerData.playerID = id;
        Vector3 position = Transform.Position;
        playerData.playerLocX = position.X;
        playerData.playerLocY = position.Y;
        playerData.playerLocZ = position.Z;
        playerData.playerUpLock = upMovementLocked;
        playerData.playerDownLock = downMovementLocked;
        playerData.playerLeftlock = leftMovementLocked;
        playerData.playerRightLock = rightMovementLocked;
        // Stored as a number and cast back in LoadData, so renumbering the members of
        // PlayerMoveLock changes the meaning of existing records.
        playerData.playerRunLock = (int)runningLocked;
        playerData.playerFreeAimLock = freeAimLocked;
        playerData.playerIgnoreGravity = ignoreGravity;
        playerData.playerLockHotspotHeadTurning = lockHotspotHeadTurning;
        if (GetAnimEngine() is { } engine)
            playerData = engine.SavePlayerData(playerData, this);

        NPCData character = new();
        SaveState(character);
        // Needs SaveState to have run, or it would copy the defaults of a new NPCData over the
        // player's values. The rotation also reaches the record here, through RotY.
        Pass(playerData, character, toCharacter: false);
        PathLock.SaveData(playerData);
        // Has no partner in Pass, so it is combined here: a player set to follow across scenes
        // whose target is not the player is saved as false.
        playerData.followAcrossScenes = character.followTargetIsPlayer && followAcrossScenes;

        // Local players, with IDs below -1, get no scene data: -2 returns the record as it stands,
        // while -1 and 0 go on to the level storage if the object is active in the scene.
        bool isInScene = id >= -1 && GameObject.IsActiveInScene;
        return isInScene ? KickStarter.levelStorage.SavePlayerData(this, playerData) : playerData;
    }

    /// <summary>Safe to repeat: a spawned player is given its record twice.</summary>
    public IEnumerator LoadData(PlayerData playerData)
    {
        upMovementLocked = playerData.playerUpLock;
        downMovementLocked = playerData.playerDownLock;
        leftMovementLocked = playerData.playerLeftlock;
        rightMovementLocked = playerData.playerRightLock;
        runningLocked = (PlayerMoveLock)playerData.playerRunLock;
        freeAimLocked = playerData.playerFreeAimLock;
        ignoreGravity = playerData.playerIgnoreGravity;
        lockHotspotHeadTurning = playerData.playerLockHotspotHeadTurning;

        // Comes before the position and rotation are read, so that whatever it changes in the
        // record counts below.
        playerData.UpdateFromTempPosition(this);
        IsJumping = false;
        Teleport(playerData.PlayerPosition);
        SetRotation(playerData.playerRotY);
        // Follows SetRotation, so that forward is already the restored one.
        SetMoveDirectionAsForward();

        GetAnimEngine()?.LoadPlayerData(playerData, this);
        NPCData character = new();
        // The reverse of saving: the temporary record must be filled before LoadState applies it.
        Pass(playerData, character, toCharacter: true);
        LoadState(character, playerData.followAcrossScenes);
        // Follows LoadState because OnPathDropped releases the lock: if loading the state dropped
        // a path, a lock restored earlier would be lost.
        PathLock.LoadData(playerData);

        // Mirrors SaveData: a local player has no scene data to load, so the routine ends without
        // yielding.
        if (IsLocalPlayer())
            GetAnimator()?.Advance(0);
        else
            yield return KickStarter.levelStorage.LoadPlayerData(this, playerData);
    }

    /// <summary>Copies the fields that both records have, in either direction.</summary>
    private static void Pass(PlayerData playerData, NPCData character, bool toCharacter)
    {
        // One list serves both directions, so a new shared field needs a single line here. Both
        // sides must be fields of the same type, since they are passed by reference.
        Pair(ref playerData.playerRotY, ref character.RotY);
        Pair(ref playerData.inCustomCharState, ref character.inCustomCharState);

        Pair(ref playerData.playerWalkSpeed, ref character.walkSpeed);
        Pair(ref playerData.playerRunSpeed, ref character.runSpeed);
        Pair(ref playerData.playerWalkSound, ref character.walkSound);
        Pair(ref playerData.playerRunSound, ref character.runSound);
        Pair(ref playerData.playerPortraitGraphic, ref character.portraitGraphic);
        Pair(ref playerData.playerSpeechLabel, ref character.speechLabel);
        Pair(ref playerData.playerDisplayLineID, ref character.displayLineID);

        Pair(ref playerData.playerLockDirection, ref character.lockDirection);
        Pair(ref playerData.playerSpriteDirection, ref character.spriteDirection);
        Pair(ref playerData.playerLockScale, ref character.lockScale);
        Pair(ref playerData.playerSpriteScale, ref character.spriteScale);
        Pair(ref playerData.playerLockSorting, ref character.lockSorting);
        Pair(ref playerData.playerSortingOrder, ref character.sortingOrder);
        Pair(ref playerData.playerSortingLayer, ref character.sortingLayer);

        Pair(ref playerData.playerActivePath, ref character.pathID);
        Pair(ref playerData.playerPathData, ref character.pathData);
        Pair(ref playerData.playerTargetNode, ref character.targetNode);
        Pair(ref playerData.playerPrevNode, ref character.prevNode);
        Pair(ref playerData.playerIsRunning, ref character.isRunning);
        Pair(ref playerData.playerPathAffectY, ref character.pathAffectY);
        Pair(ref playerData.lastPlayerActivePath, ref character.lastPathID);
        Pair(ref playerData.lastPlayerTargetNode, ref character.lastTargetNode);
        Pair(ref playerData.lastPlayerPrevNode, ref character.lastPrevNode);

        Pair(ref playerData.followTargetID, ref character.followTargetID);
        Pair(ref playerData.followTargetIsPlayer, ref character.followTargetIsPlayer);
        Pair(ref playerData.followFrequency, ref character.followFrequency);
        Pair(ref playerData.followDistance, ref character.followDistance);
        Pair(ref playerData.followDistanceMax, ref character.followDistanceMax);
        Pair(ref playerData.followFaceWhenIdle, ref character.followFaceWhenIdle);
        Pair(ref playerData.followRandomDirection, ref character.followRandomDirection);

        Pair(ref playerData.isHeadTurning, ref character.isHeadTurning);
        Pair(ref playerData.headTargetID, ref character.headTargetID);
        Pair(ref playerData.headTargetX, ref character.headTargetX);
        Pair(ref playerData.headTargetY, ref character.headTargetY);
        Pair(ref playerData.headTargetZ, ref character.headTargetZ);

        Pair(ref playerData.followSortingMap, ref character.followSortingMap);
        Pair(ref playerData.customSortingMapID, ref character.customSortingMapID);
        Pair(ref playerData.leftHandIKState, ref character.leftHandIKState);
        Pair(ref playerData.rightHandIKState, ref character.rightHandIKState);
        Pair(ref playerData.spriteDirectionData, ref character.spriteDirectionData);

        // With toCharacter true, a playerWalkSpeed of 2 overwrites walkSpeed; with false,
        // walkSpeed overwrites playerWalkSpeed. The side that is read stays unchanged.
        void Pair<T>(ref T asPlayer, ref T asCharacter)
        {
            if (toCharacter)
                asCharacter = asPlayer;
            else
                asPlayer = asCharacter;
        }
    }
}

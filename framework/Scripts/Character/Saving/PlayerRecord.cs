/*
 * Turns a player into a PlayerData and back. Save writes the player's own fields, lets the
 * animation engine add its part, then has a CharacterRecord fill a temporary NPCData that
 * CopyShared copies over. Load sets locks and position first, then the engine's part, then the
 * shared state through another temporary NPCData. CopyShared lists the shared fields once for both
 * directions, so a pair added there is both saved and loaded.
 */
using System.Collections;

namespace TLW;

/// <summary>Saves and restores a player. The state that players share with NPCs is copied through an <see cref="NPCData"/>.</summary>
internal static class PlayerRecord
{
    private const string Owner = "Player";

    /// <summary>
    /// Callers have to go on with the returned record: the animation engine and the level storage
    /// each return a PlayerData that takes the place of the one passed in.
    /// </summary>
    public static PlayerData Save(Player player, PlayerData playerData)
    {
        playerData.playerID = player.id;
        Vector3 position = player.Transform.Position;
        playerData.playerLocX = position.X;
        playerData.playerLocY = position.Y;
        playerData.playerLocZ = position.Z;
        playerData.playerUpLock = player.upMovementLocked;
        playerData.playerDownLock = player.downMovementLocked;
        playerData.playerLeftlock = player.leftMovementLocked;
        playerData.playerRightLock = player.rightMovementLocked;
        playerData.playerRunLock = (int)player.runningLocked;
        playerData.playerFreeAimLock = player.freeAimLocked;
        playerData.playerJumpLock = player.jumpingLocked;
        playerData.playerIgnoreGravity = player.ignoreGravity;
        playerData.playerLockHotspotHeadTurning = player.lockHotspotHeadTurning;
        // This comes before CopyShared, so the shared fields go into the record that the engine
        // returned, and they win over anything it wrote to the same fields.
        if (player.GetAnimEngine() is { } engine)
            playerData = engine.SavePlayerData(playerData, player);

        NPCData character = new();
        new CharacterRecord(player, Owner).Save(character);
        CopyShared(playerData, character, toCharacter: false);
        player.PathLock.SaveData(playerData);
        // Needs the follow target that CharacterRecord.Save has just filled in. The flag is kept
        // only for a character who follows the player, whatever its own setting says.
        playerData.followAcrossScenes = character.followTargetIsPlayer && player.followAcrossScenes;

        // Level storage adds its part only for a player who is active in the scene and whose ID is
        // -1 or higher. With -2, for example, the record is returned as it is.
        bool isInScene = player.id >= -1 && player.GameObject.IsActiveInScene;
        return isInScene ? KickStarter.levelStorage.SavePlayerData(player, playerData) : playerData;
    }

    /// <summary>
    /// An iterator: calling it does nothing until the result is stepped through, so it has to be
    /// run as a coroutine or iterated. A local player is done in the first step, while others also
    /// wait for the level storage.
    /// </summary>
    public static IEnumerator Load(Player player, PlayerData playerData)
    {
        player.upMovementLocked = playerData.playerUpLock;
        player.downMovementLocked = playerData.playerDownLock;
        player.leftMovementLocked = playerData.playerLeftlock;
        player.rightMovementLocked = playerData.playerRightLock;
        player.runningLocked = (PlayerMoveLock)playerData.playerRunLock;
        player.freeAimLocked = playerData.playerFreeAimLock;
        // A record without a value for the jump lock leaves the player's present one as it is.
        player.jumpingLocked = playerData.playerJumpLock ?? player.jumpingLocked;
        player.ignoreGravity = playerData.playerIgnoreGravity;
        player.lockHotspotHeadTurning = playerData.playerLockHotspotHeadTurning;

        // This has to come before Teleport, which reads PlayerPosition from the same record. A
        // running jump is ended first as well, so that it doesn't carry on at the new place.
        playerData.UpdateFromTempPosition(player);
        player.Jumping.End();
        player.Teleport(playerData.PlayerPosition);
        // Only the Y angle is restored. The move direction is set afterwards because it follows
        // from the new forward direction.
        player.SetRotation(playerData.playerRotY);
        player.SetMoveDirectionAsForward();

        // The engine's part is loaded first, so where both set the same thing, such as the
        // character state, CharacterRecord.Load has the last word.
        player.GetAnimEngine()?.LoadPlayerData(playerData, player);
        NPCData character = new();
        CopyShared(playerData, character, toCharacter: true);
        new CharacterRecord(player, Owner).Load(character, playerData.followAcrossScenes);
        // Comes last of the shared state, after CharacterRecord.Load has halted the player and set
        // the path anew.
        player.PathLock.LoadData(playerData);

        // A step of zero seconds lets the animator take in the restored state without moving time
        // on.
        if (player.IsLocalPlayer())
            player.GetAnimator()?.Advance(0);
        else
            yield return KickStarter.levelStorage.LoadPlayerData(player, playerData);
    }

    /// <summary>Copies the fields that both records have, in either direction.</summary>
    private static void CopyShared(PlayerData playerData, NPCData character, bool toCharacter)
    {
        // Both sides are passed by ref, so each pair must be two fields of exactly the same type:
        // a property, or an int beside a float, wouldn't compile. RotX and RotZ have no partner,
        // so a player's tilt is not kept.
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

        // In spite of their names, playerActivePath and lastPlayerActivePath hold the Constant IDs
        // of paths, with 0 for none.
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

        // Uses the direction given to CopyShared. With a walk speed of 4 in the player's record
        // and 2 in the character's, toCharacter leaves 4 in both, and its opposite leaves 2 in
        // both.
        void Pair<T>(ref T asPlayer, ref T asCharacter)
        {
            if (toCharacter)
                asCharacter = asPlayer;
            else
                asPlayer = asCharacter;
        }
    }
}

/*
 * Carries out the two halves of a change of character. The KickStarter.player setter calls
 * Deactivate on the former character, stores the new one and then calls Activate, each only for a
 * living character. Activate either clears a local player's rivals from the scene or restores
 * saved state and moves the character to the kept scene, and both ways end in Announce. The class
 * holds no state of its own.
 */
namespace TLW;

/// <summary>The steps of handing control from one character to another; see <see cref="KickStarter.player"/>.</summary>
internal static class PlayerHandover
{
    /// <summary>The former player no longer survives scene changes.</summary>
    public static void Deactivate(Player player)
    {
        // MoveTo is applied to root objects only; a child keeps following its parent's scene.
        if (player.Transform.Parent == null)
            player.GameObject.MoveTo(SceneChanger.CurrentScene);
    }

    public static void Activate(Player player)
    {
        // A local player gets no saved state and is not moved to Scenes.Kept, so it remains part
        // of its scene.
        if (player.IsLocalPlayer())
            RemoveOtherPlayers(player);
        else
        {
            if (KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow)
                RestoreSavedState(player);

            // A parented player stays in its parent's scene.
            if (player.Transform.Parent == null)
                player.GameObject.MoveTo(Scenes.Kept);
        }
        Announce(player);
    }

    /// <summary>A scene's local player replaces all other players in it.</summary>
    private static void RemoveOtherPlayers(Player localPlayer)
    {
        // The players are collected first, so removing some does not disturb the list being
        // walked.
        List<Player> players = [];
        Scenes.FindAll(players);
        foreach (Player other in players)
        {
            if (other != localPlayer)
                other.RemoveFromScene();
        }

        // This decides only whether the message is logged; the other players are gone either way.
        if (KickStarter.settingsManager.PlayerPrefab.IsValid(true))
        {
            TLWDebug.Log(
                $"Local player {localPlayer.GetName()} found - this will override the default for the duration of scene {localPlayer.GameObject.Scene?.Name}",
                localPlayer
            );
        }
    }

    private static void RestoreSavedState(Player newPlayer)
    {
        PlayerData? playerData = KickStarter.saveSystem.GetPlayerData(newPlayer.ID);
        // Runs before the null check below on purpose of order: a character without data still has
        // the former one's belongings cleared, and only its camera state is left as it was.
        if (!KickStarter.settingsManager.shareInventory)
            SwapInventory(playerData);

        if (playerData == null)
            TLWDebug.LogWarning($"No PlayerData found for new Player {newPlayer}", newPlayer);
        else
            KickStarter.mainCamera?.LoadData(playerData, false);
    }

    private static void SwapInventory(PlayerData? playerData)
    {
        KickStarter.runtimeInventory.SetNull();
        KickStarter.runtimeInventory.RemoveRecipes();
        KickStarter.runtimeObjectives.ClearUniqueToPlayer();
        KickStarter.runtimeDocuments.ClearCollection();
        // Null data and null inventory data both become an empty string, so LoadData is not handed
        // null.
        KickStarter.runtimeInventory.AssignPlayerInventory(InvCollection.LoadData(playerData?.inventoryData ?? ""));

        if (playerData != null)
        {
            KickStarter.runtimeDocuments.AssignPlayerDocuments(playerData);
            KickStarter.runtimeObjectives.AssignPlayerObjectives(playerData);
        }

        // The boxes' offsets were reached while showing the former inventory, so they are reset
        // once the new one is assigned.
        foreach (Menu menu in PlayerMenus.GetMenus(true))
        {
            foreach (MenuElement element in menu.elements)
            {
                if (element is MenuInventoryBox inventoryBox)
                    inventoryBox.ResetOffset();
            }
        }
    }

    private static void Announce(Player newPlayer)
    {
        KickStarter.stateHandler.IgnoreNavMeshCollisions();
        KickStarter.stateHandler.UpdateAllMaxVolumes();
        // KickStarter.player already returns the new character at this point, so code called from
        // here sees it and not the former one.
        foreach (_Camera camera in KickStarter.stateHandler.Cameras)
            camera.ResetTarget();
        // Must precede the event, whose listeners may ask the save system for the current player.
        KickStarter.saveSystem.CurrentPlayerID = newPlayer.ID;
        if (KickStarter.Optional.eventManager is not null)
            EventManager.Call_OnSetPlayer(newPlayer);
    }
}

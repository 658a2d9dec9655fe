/*
 * Switches the character under control, driven by assigning the player property. The setter
 * releases the former character, stores the new one and then follows one of two paths: a scene's
 * local player removes its rivals, while another character may receive its saved belongings and
 * moves to the kept scene. AnnouncePlayer ends both paths. The field is stored before these steps,
 * so code they call that reads player already gets the new character.
 */
namespace TLW;

/// <summary>The character that the player controls.</summary>
public partial class KickStarter
{
    private static Player? _player;

    /// <summary>Setting it also switches the inventory, the documents, the objectives and the camera.</summary>
    public static Player? player
    {
        get => _player.OrNull();
        set
        {
            // Assigning the same character again stops here, so its saved belongings are not
            // loaded over the current ones.
            if (value == _player)
                return;
            // Only an unparented former player is moved, which takes it out of Scenes.Kept; a
            // parented one stays with its parent.
            if (_player.Alive() && _player.Transform.Parent == null)
                _player.GameObject.MoveTo(SceneChanger.CurrentScene);

            _player = value;
            // A null or destroyed value is stored but goes no further, so the inventory and
            // CurrentPlayerID keep their last state.
            if (!value.Alive())
                return;

            if (value.IsLocalPlayer())
                TakeOverScene(value);
            else
            {
                if (settingsManager.playerSwitching == PlayerSwitching.Allow)
                    TakeOverBelongings(value);
                // A parented player stays in its parent's scene.
                if (value.Transform.Parent == null)
                    value.GameObject.MoveTo(Scenes.Kept);
            }
            AnnouncePlayer(value);
        }
    }

    /// <summary>A scene's local player replaces all other players in it.</summary>
    private static void TakeOverScene(Player localPlayer)
    {
        List<Player> players = [];
        Scenes.FindAll(players);
        foreach (Player other in players)
        {
            if (other != localPlayer)
                other.RemoveFromScene();
        }

        if (settingsManager.PlayerPrefab.IsValid(true))
        {
            TLWDebug.Log(
                $"Local player {localPlayer.GetName()} found - this will override the default for the duration of scene {localPlayer.GameObject.Scene?.Name}",
                localPlayer
            );
        }
    }

    private static void TakeOverBelongings(Player newPlayer)
    {
        PlayerData? playerData = saveSystem.GetPlayerData(newPlayer.ID);
        // A shared inventory skips the whole step, so documents and objectives are left alone too,
        // not just items.
        if (!settingsManager.shareInventory)
            TakeOverInventory(playerData);

        if (playerData == null)
            TLWDebug.LogWarning($"No PlayerData found for new Player {newPlayer}", newPlayer);
        else
            mainCamera?.LoadData(playerData, false);
    }

    private static void TakeOverInventory(PlayerData? playerData)
    {
        // The clearing comes before the assignments and does not depend on the data, so with null
        // data the former character's documents are still dropped.
        runtimeInventory.SetNull();
        runtimeInventory.RemoveRecipes();
        runtimeObjectives.ClearUniqueToPlayer();
        runtimeDocuments.ClearCollection();
        runtimeInventory.AssignPlayerInventory(InvCollection.LoadData(playerData?.inventoryData ?? ""));

        if (playerData != null)
        {
            runtimeDocuments.AssignPlayerDocuments(playerData);
            runtimeObjectives.AssignPlayerObjectives(playerData);
        }

        foreach (Menu menu in PlayerMenus.GetMenus(true))
        {
            foreach (MenuElement element in menu.elements)
            {
                if (element is MenuInventoryBox inventoryBox)
                    inventoryBox.ResetOffset();
            }
        }
    }

    private static void AnnouncePlayer(Player newPlayer)
    {
        stateHandler.IgnoreNavMeshCollisions();
        stateHandler.UpdateAllMaxVolumes();
        foreach (_Camera camera in stateHandler.Cameras)
            camera.ResetTarget();
        // The ID is stored before the event is raised, so listeners read the new one.
        saveSystem.CurrentPlayerID = newPlayer.ID;
        if (Optional.eventManager is not null)
            EventManager.Call_OnSetPlayer(newPlayer);
    }
}

namespace TLW;

/// <summary>Point and click: a click walks the player to a point by pathfinding; a double click runs.</summary>
internal sealed class PointAndClickControl(PlayerMovement movement)
{
    /// <summary>Whether the last order was a double click that runs.</summary>
    public bool DoubleClickRan { get; private set; }

    /// <summary>The marker of the last click.</summary>
    public GameObject? ClickPrefabInstance { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInput PlayerInput => KickStarter.playerInput;

    public void PointControlPlayer(Player player)
    {
        Vector2 cursor = PlayerInput.mousePosition;
        if (PlayerInput.cursorIsLocked || KickStarter.mainCamera?.IsPointInCamera(cursor) == false)
            return;

        MouseState click = PlayerInput.GetMouseState();
        bool isClicked = click is MouseState.SingleClick or MouseState.DoubleClick && PlayerMovement.IsCursorFree;
        if (!isClicked || player.AllDirectionsLocked())
        {
            if (player.activePath is null)
                player.SlowDown();
            return;
        }
        if (IsClickForSomethingElse(click))
            return;

        DoubleClickRan = click == MouseState.DoubleClick && Settings.doubleClickMovement == DoubleClickMovement.MakesPlayerRun;
        if (Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction)
        {
            KickStarter.playerMenus.SetInteractionMenus(false, null, null);
        }
        if (ClickRaycast.FindWalkablePoint(cursor, movement.pointClickLayerMask) is { } destination)
            GoTo(player, destination, DoubleClickRan);
    }

    /// <summary>Sends the player along a route, and raises the point-and-click event.</summary>
    public static void PointMovePlayer(Player player, Vector3[] points, bool run)
    {
        if (player.AllDirectionsLocked())
        {
            TLWDebug.LogWarning("Cannot move the Player because their Movement has been locked.", player);
            return;
        }
        EventManager.Call_OnPointAndClick(points, run);
        player.MoveAlongPoints(points, run);
    }

    private static bool IsClickForSomethingElse(MouseState click)
    {
        // With the other interaction methods the cursor's verb is that of the last hotspot, which the click has left.
        PlayerCursor cursor = KickStarter.playerCursor;
        bool choosesVerbs = Settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot;
        if (choosesVerbs && cursor.selectedCursor >= 0 && !cursor.IsInWalkMode())
        {
            // Clicking on nothing deselects the verb.
            if (Settings.autoCycleWhenInteract)
                cursor.ResetSelectedCursor();
            return true;
        }
        if (click == MouseState.SingleClick && Settings.doubleClickMovement == DoubleClickMovement.RequiredToWalk)
            return true;
        if (PlayerInput.dragState == DragState.Moveable)
            return true;
        return Settings is { canMoveWhenActive: false, inventoryDisableLeft: false, movementMethod: MovementMethod.PointAndClick }
            && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);
    }

    private void GoTo(Player player, Vector3 point, bool run)
    {
        float distance = player.GetOffsetTo(point).Length();
        if (distance < movement.DestinationThreshold)
            return;

        Vector3[] points = player.FindRouteTo(point);
        PointMovePlayer(player, points, player.ObeyRunLock(run && distance >= player.runDistanceThreshold));

        // The first click of a double click has shown its marker already.
        if (run)
            return;
        if (Settings.clickMarkerPosition == ClickMarkerPosition.ColliderContactPoint)
            ShowClick(point);
        else if (points.Length > 0)
            ShowClick(points[^1]);
    }

    private void ShowClick(Vector3 clickPoint)
    {
        if (!Settings.clickPrefab.Alive())
            return;
        if (ClickPrefabInstance is { IsActive: true } marker && marker.Alive())
            KickStarter.sceneChanger.ScheduleForDeletion(marker);
        ClickPrefabInstance = Settings.clickPrefab.GameObject.Copy(clickPoint, Quaternion.Identity);
    }
}

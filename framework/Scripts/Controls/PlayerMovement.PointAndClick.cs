/*
 * Turns a click into a walk: PointControlPlayer drops clicks that are not meant for walking,
 * FindDestination turns the cursor into a world point, and GoTo asks the navigation engine for a
 * route and passes it to PointMovePlayer. _doubleClickRan outlives the click, because the code
 * that follows a held cursor reads it to decide whether to keep running. That code also enters
 * here, through PointControlPlayer for pathfinding taps and through PointMovePlayer for its own
 * routes.
 */
namespace TLW;

/// <summary>Point and click: a click walks the player to a point by pathfinding; a double click runs.</summary>
public partial class PlayerMovement
{
    /// <summary>The directions in which to search for a walkable point around a click that missed.</summary>
    private static readonly Vector2[] _around =
    [
        new(0, 1),
        new(0, -1),
        new(-1, 0),
        new(1, 0),
        new(-1, -1),
        new(1, -1),
        new(-1, 1),
        new(1, 1),
    ];

    /// <summary>Whether the last order was a double click that runs.</summary>
    private bool _doubleClickRan;

    /// <summary>The marker of the last click.</summary>
    public GameObject? ClickPrefabInstance { get; private set; }

    private void PointControlPlayer()
    {
        Vector2 cursor = PlayerInput.mousePosition;
        // A missing main camera does not stop the click: the conditional call then yields null,
        // which is not equal to false.
        if (PlayerInput.cursorIsLocked || KickStarter.mainCamera?.IsPointInCamera(cursor) == false)
            return;

        MouseState click = PlayerInput.GetMouseState();
        // The "or" joins two patterns and is applied before &&, so a single click needs a free
        // cursor just as a double click does.
        bool isClicked = click is MouseState.SingleClick or MouseState.DoubleClick && IsCursorFree;
        if (!isClicked || Player.AllDirectionsLocked())
        {
            // Runs on frames without a usable click. A player on a path keeps walking, and one
            // without a path is slowed.
            if (Player.activePath is null)
                SlowDown();
            return;
        }
        if (IsClickForSomethingElse(click))
            return;

        // Set before the search for a destination, so a double click that finds no walkable point
        // still leaves it true until a later click gets this far.
        _doubleClickRan = click == MouseState.DoubleClick && Settings.doubleClickMovement == DoubleClickMovement.MakesPlayerRun;
        if (Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction)
        {
            KickStarter.playerMenus.SetInteractionMenus(false, null, null);
        }
        if (FindDestination(cursor) is { } destination)
            GoTo(destination, _doubleClickRan);
    }

    /// <summary>
    /// The first matching test claims the click, and PointControlPlayer then returns with the
    /// current path and _doubleClickRan unchanged.
    /// </summary>
    private static bool IsClickForSomethingElse(MouseState click)
    {
        PlayerCursor cursor = KickStarter.playerCursor;
        if (cursor.selectedCursor >= 0 && !cursor.IsInWalkMode())
        {
            // Clicking on nothing deselects the verb.
            if (
                Settings is { interactionMethod: TLW_InteractionMethod.ChooseInteractionThenHotspot, autoCycleWhenInteract: true }
            )
                cursor.ResetSelectedCursor();
            return true;
        }
        if (click == MouseState.SingleClick && Settings.doubleClickMovement == DoubleClickMovement.RequiredToWalk)
            return true;
        if (PlayerInput.dragState == DragState.Moveable)
            return true;
        // The selected item holds back the walk only under PointAndClick; a tap that arrives here
        // under StraightToCursor passes this test.
        return Settings is { canMoveWhenActive: false, inventoryDisableLeft: false, movementMethod: MovementMethod.PointAndClick }
            && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);
    }

    /// <summary>The walkable point under the cursor, or else one near it.</summary>
    private Vector3? FindDestination(Vector2 cursor) =>
        SceneSettings.IsFerrow2D()
            ? SearchForNavMesh2D(cursor)
            : SearchAround(cursor, static (movement, point) => movement.RaycastNavMesh(point));

    /// <summary>The walkable point under a screen position, unless something else is in front of it.</summary>
    private Vector3? RaycastNavMesh(Vector2 screenPosition)
    {
        // The edges count as on screen: with a width of 1920, x = 1920 is inside and 1921 is
        // outside.
        bool isOffScreen =
            screenPosition.X < 0
            || screenPosition.Y < 0
            || screenPosition.X > TLWScreen.width
            || screenPosition.Y > TLWScreen.height;
        if ((isOffScreen && Settings.ignoreOffScreenNavMesh) || Raycast(screenPosition, pointClickLayerMask) is not { } hit)
            return null;
        return hit.Object.Layer == Layers.Find(Settings.navMeshLayer) ? hit.Point : null;
    }

    private static Vector3? SearchForNavMesh2D(Vector2 cursor)
    {
        bool searchesBelow = Settings.navMeshSearchDirection == NavMeshSearchDirection.StraightDownFromCursor;
        NavigationMesh? navMesh = KickStarter.sceneSettings.navMesh.OrNull();
        // Takes the mesh's nearest point, so a click far off the mesh still gives a destination.
        // The rays below serve the downward search, and scenes where the mesh, its colliders or
        // the camera is missing.
        if (!searchesBelow && navMesh is { PolygonCollider2Ds.Length: > 0 } && KickStarter.CameraMain is { } camera)
        {
            Vector3 point = GetWorldPoint(camera, cursor, navMesh.Transform.Position.Z);
            return new Vector3(navMesh.GetNearestPoint(point.AsVector2()), 0);
        }

        int walkable = NavMeshMask;
        Vector3? found = Raycast2D(cursor, Vector2.Zero, walkable)?.Point;
        // The range is a share of the screen height. At height 1080 a range of 0.0005 gives 0.54,
        // so only a direct hit counts and the search around is skipped.
        if (found != null || Settings.walkableClickRange * TLWScreen.height <= 1)
            return found;

        if (searchesBelow)
            found = Raycast2D(cursor, -Vector2.UnitY, walkable)?.Point;
        // The first direction that hits wins, in the order of _around, even if a later one would
        // hit nearer.
        for (int i = 0; i < _around.Length && found == null; i++)
            found = Raycast2D(cursor, _around[i], walkable)?.Point;
        return found;
    }

    private void GoTo(Vector3 point, bool run)
    {
        float distance = Vector3.Distance(Player.GetSmartPosition(point), Player.Transform.Position);
        // Leaves before a route is made, so a click this close neither moves the player nor places
        // a marker.
        if (distance < DestinationThreshold)
            return;

        Vector3[] points = KickStarter.navigationManager.navigationEngine.GetPointsArray(
            Player.Transform.Position,
            point,
            Player
        );
        // A double click on a near point only walks: with a runDistanceThreshold of 2, a point 1.5
        // away passes false to ObeyRunLock.
        PointMovePlayer(points, ObeyRunLock(run && distance >= Player.runDistanceThreshold));

        // The first click of a double click has shown its marker already.
        if (run)
            return;
        // The route can end somewhere other than the clicked point, so the two settings can
        // differ; an empty route shows no marker in the second case.
        if (Settings.clickMarkerPosition == ClickMarkerPosition.ColliderContactPoint)
            ShowClick(point);
        else if (points.Length > 0)
            ShowClick(points[^1]);
    }

    private static void PointMovePlayer(Vector3[] points, bool run)
    {
        if (Player.AllDirectionsLocked())
        {
            TLWDebug.LogWarning("Cannot move the Player because their Movement has been locked.", Player);
            return;
        }
        EventManager.Call_OnPointAndClick(points, run);
        Player.MoveAlongPoints(points, run);
    }

    private void ShowClick(Vector3 clickPoint)
    {
        if (!Settings.clickPrefab.Alive())
            return;
        // Done before the property is overwritten, since it holds the only reference kept here to
        // the old marker.
        if (ClickPrefabInstance is { IsActive: true } marker && marker.Alive())
            KickStarter.sceneChanger.ScheduleForDeletion(marker);
        ClickPrefabInstance = Settings.clickPrefab.GameObject.Copy(clickPoint, Quaternion.Identity);
    }
}

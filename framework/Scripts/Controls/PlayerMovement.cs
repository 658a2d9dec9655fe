namespace TLW;

/// <summary>
/// Turns input into movement of the active player, by the game's movement method: point and click, direct control,
/// first person, dragging, or straight to the cursor.
/// </summary>
public partial class PlayerMovement : Component
{
    /// <summary>The layers that clicks on the scene are raycast against.</summary>
    public int pointClickLayerMask = -1;

    private readonly DirectControl _directControl = new();
    private float _destinationThreshold = -1;

    /// <summary>A click within this distance of the player counts as reached. Below 0: the game's setting.</summary>
    public float DestinationThreshold
    {
        get => _destinationThreshold >= 0 ? _destinationThreshold : Settings.GetDestinationThreshold();
        set => _destinationThreshold = value;
    }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInput PlayerInput => KickStarter.playerInput;
    private static PlayerInteraction Interaction => KickStarter.playerInteraction;

    /// <summary>Used only after checking that there is a player.</summary>
    private static Player Player => KickStarter.player!;

    public override void OnReady() => pointClickLayerMask &= ~Layers.Mask("Ignore Raycast");

    public void UpdatePlayerMovement()
    {
        if (KickStarter.player == null)
            return;
        UpdateMoveStraightToCursorTime();

        bool followsCursor =
            Settings.movementMethod is MovementMethod.PointAndClick or MovementMethod.Drag or MovementMethod.StraightToCursor;
        if (PlayerInput.activeArrows.Alive() || (followsCursor && !PlayerInput.mouseIsOnScreen))
            return;
        if (WaitsForInteractionMenu())
        {
            Player.Halt(true);
            return;
        }
        if (FerrowUIBlocksClick())
            return;
        LeaveHotspot();

        switch (Settings.movementMethod)
        {
            case MovementMethod.PointAndClick:
                PointControlPlayer();
                break;
            case MovementMethod.Drag:
            case MovementMethod.Direct when IsDraggedByTouch:
                DragControl.DragPlayer(Player, true, PlayerInput.moveKeys);
                break;
            case MovementMethod.Direct when Player.IsLockedToPath():
                DirectControl.DirectControlPlayerPath(Player, PlayerInput.moveKeys);
                break;
            case MovementMethod.Direct:
                _directControl.DirectControlPlayer(Player, false, PlayerInput.moveKeys);
                break;
            case MovementMethod.FirstPerson:
                FirstPersonControl.Update(Player, _directControl, PlayerInput.moveKeys);
                break;
            case MovementMethod.StraightToCursor:
                MoveStraightToCursor();
                break;
        }
    }

    /// <summary>The scene position under a screen point; zero if there is none.</summary>
    /// <param name="onNavMesh">Only where characters can walk.</param>
    public Vector3 ClickPoint(Vector2 screenPosition, bool onNavMesh = false) =>
        FindPoint(screenPosition, onNavMesh ? NavMeshMask : pointClickLayerMask) ?? Vector3.Zero;

    /// <summary>Whether characters can walk under a point of the screen.</summary>
    public bool IsWalkable(Vector2 screenPosition) => FindPoint(screenPosition, NavMeshMask) != null;

    /// <summary>Whether the click is on the interface.</summary>
    public virtual bool FerrowUIBlocksClick()
    {
        if (!Settings.ferrowUIClicksAlwaysBlocks || KickStarter.playerMenus.eventSystem is not { } eventSystem)
            return false;
        if (Settings.inputMethod == InputMethod.TouchScreen)
        {
            return Input.Touchscreen.Touches is [{ Phase: TouchPhase.Began } touch, ..]
                && eventSystem.IsPointerOver(touch.Finger);
        }
        return Settings.movementMethod is MovementMethod.PointAndClick or MovementMethod.StraightToCursor or MovementMethod.Drag
            && eventSystem.IsPointerOver();
    }

    private static bool IsDraggedByTouch =>
        Settings is { inputMethod: InputMethod.TouchScreen, directTouchScreen: DirectTouchScreen.DragBased };
    private static int NavMeshMask => Layers.Mask(Layers.Find(Settings.navMeshLayer));

    /// <summary>Whether the cursor is over the scene, not over a menu or a hotspot.</summary>
    internal static bool IsCursorFree =>
        KickStarter.Optional.playerMenus is { interactionMenuIsOn: false, isMouseOverMenu: false }
        && !Interaction.IsMouseOverHotspot();

    private static bool WaitsForInteractionMenu() =>
        Settings
            is {
                disableMovementWhenInterationMenusAreOpen: true,
                movementMethod: not MovementMethod.PointAndClick,
                interactionMethod: TLW_InteractionMethod.ChooseHotspotThenInteraction,
                selectInteractions: not SelectInteractions.CyclingCursorAndClickingHotspot,
            }
        && KickStarter.playerMenus.interactionMenuIsOn;

    /// <summary>A click elsewhere, or steering, cancels the walk to a hotspot.</summary>
    private static void LeaveHotspot()
    {
        if (PlayerInput.GetMouseState() == MouseState.SingleClick && IsCursorFree)
        {
            if (Interaction.hotspotMovingTo.Alive())
                Interaction.StopMovingToHotspot();
            Interaction.DeselectHotspot();
        }
        bool isSteered = Settings.movementMethod != MovementMethod.PointAndClick && PlayerInput.moveKeys != Vector2.Zero;
        if (isSteered && Interaction.hotspotMovingTo.Alive())
            Interaction.StopMovingToHotspot();
    }

    /// <summary>The scene point under a screen position, found by the kind of raycast that the scene's navigation works with.</summary>
    private static Vector3? FindPoint(Vector2 screenPosition, int layerMask) => Raycast(screenPosition, layerMask)?.Point;

    private static (Vector3 Point, GameObject Object)? Raycast(Vector2 screenPosition, int layerMask)
    {
        if (KickStarter.navigationManager.Is2D())
            return Raycast2D(screenPosition, Vector2.Zero, layerMask);
        if (KickStarter.CameraMain is not { } camera)
            return null;
        bool isHit = Physics3D.First(camera.RayAt(screenPosition), Settings.navMeshRaycastLength, layerMask, out Hit3D hit);
        return isHit ? (hit.Point, hit.Collider.GameObject) : null;
    }

    /// <summary>A 2D raycast from under a screen position; without a direction it tests that very point.</summary>
    private static (Vector3 Point, GameObject Object)? Raycast2D(Vector2 screenPosition, Vector2 direction, int layerMask)
    {
        if (KickStarter.CameraMain is not { } camera)
            return null;
        Vector3 from = GetWorldPoint(camera, screenPosition, KickStarter.player?.Transform.Position.Z ?? 0);
        Hit2D hit = FerrowVersionHandler.Perform2DRaycast(from.AsVector2(), direction, Settings.navMeshRaycastLength, layerMask);
        return hit.Collider.Alive() ? (new Vector3(hit.Point, 0), hit.Collider.GameObject) : null;
    }

    /// <summary>Probes under the cursor, then below it where the settings say so, then in growing rings around it.</summary>
    private Vector3? SearchAround(Vector2 cursor, Func<PlayerMovement, Vector2, Vector3?> probe)
    {
        Vector3? found = probe(this, cursor);
        float range = Settings.walkableClickRange * TLWScreen.height;
        float step = TLWScreen.height / 100f;
        if (Settings.navMeshSearchDirection == NavMeshSearchDirection.StraightDownFromCursor)
        {
            for (float i = 1; i < range && found == null; i += step)
                found = probe(this, cursor - new Vector2(0, i));
        }
        for (float i = 1; i < range && found == null; i += step)
        {
            for (int side = 0; side < _around.Length && found == null; side++)
                found = probe(this, cursor + _around[side] * i);
        }
        return found;
    }

    private static Vector3 GetWorldPoint(Camera camera, Vector2 screenPosition, float depth) =>
        camera.ScreenToWorld(new Vector3(screenPosition, MathF.Abs(depth - camera.Transform.Position.Z)));

    /// <summary>Applies the player's run lock to a request to run.</summary>
    private static bool ObeyRunLock(bool run) =>
        Player.runningLocked switch
        {
            PlayerMoveLock.AlwaysRun => true,
            PlayerMoveLock.AlwaysWalk => false,
            _ => run,
        };

    private static void SlowDown()
    {
        if (Player.charState == CharState.Move)
            Player.StartDecelerating();
    }
}

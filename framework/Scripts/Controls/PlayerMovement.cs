namespace TLW;

/// <summary>
/// Turns input into movement of the active player, by the game's movement method: point and click, direct control,
/// first person, dragging, or straight to the cursor. Each method is a class in <c>Controls/Movement</c>.
/// </summary>
public class PlayerMovement : Component
{
    /// <summary>The layers that clicks on the scene are raycast against.</summary>
    public int pointClickLayerMask = -1;

    private readonly DirectControl _directControl = new();
    private readonly PointAndClickControl _pointAndClick;
    private readonly StraightToCursorControl _straightToCursor;
    private float _destinationThreshold = -1;

    public PlayerMovement()
    {
        _pointAndClick = new PointAndClickControl(this);
        _straightToCursor = new StraightToCursorControl(this, _pointAndClick);
    }

    /// <summary>The marker of the last click.</summary>
    public GameObject? ClickPrefabInstance => _pointAndClick.ClickPrefabInstance;

    /// <summary>A click within this distance of the player counts as reached. Below 0: the game's setting.</summary>
    public float DestinationThreshold
    {
        get => _destinationThreshold >= 0 ? _destinationThreshold : Settings.GetDestinationThreshold();
        set => _destinationThreshold = value;
    }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInput PlayerInput => KickStarter.playerInput;
    private static PlayerInteraction Interaction => KickStarter.playerInteraction;

    public override void OnReady() => pointClickLayerMask &= ~Layers.Mask("Ignore Raycast");

    public void UpdatePlayerMovement()
    {
        if (KickStarter.player is not { } player)
            return;
        _straightToCursor.UpdateMoveStraightToCursorTime();

        bool followsCursor =
            Settings.movementMethod is MovementMethod.PointAndClick or MovementMethod.Drag or MovementMethod.StraightToCursor;
        if (PlayerInput.activeArrows.Alive() || (followsCursor && !PlayerInput.mouseIsOnScreen))
            return;
        if (WaitsForInteractionMenu())
        {
            player.Halt(true);
            return;
        }
        if (FerrowUIBlocksClick())
            return;
        LeaveHotspot();

        switch (Settings.movementMethod)
        {
            case MovementMethod.PointAndClick:
                _pointAndClick.PointControlPlayer(player);
                break;
            case MovementMethod.Drag:
            case MovementMethod.Direct when IsDraggedByTouch:
                DragControl.DragPlayer(player, true, PlayerInput.moveKeys);
                break;
            case MovementMethod.Direct when player.IsLockedToPath():
                DirectControl.DirectControlPlayerPath(player, PlayerInput.moveKeys);
                break;
            case MovementMethod.Direct:
                _directControl.DirectControlPlayer(player, false, PlayerInput.moveKeys);
                break;
            case MovementMethod.FirstPerson:
                FirstPersonControl.Update(player, _directControl, PlayerInput.moveKeys);
                break;
            case MovementMethod.StraightToCursor:
                _straightToCursor.MoveStraightToCursor(player);
                break;
        }
    }

    /// <summary>The scene position under a screen point; zero if there is none.</summary>
    /// <param name="onNavMesh">Only where characters can walk.</param>
    public Vector3 ClickPoint(Vector2 screenPosition, bool onNavMesh = false) =>
        ClickRaycast.FindPoint(screenPosition, onNavMesh ? ClickRaycast.NavMeshMask : pointClickLayerMask) ?? Vector3.Zero;

    /// <summary>Whether characters can walk under a point of the screen.</summary>
    public bool IsWalkable(Vector2 screenPosition) => ClickRaycast.FindPoint(screenPosition, ClickRaycast.NavMeshMask) != null;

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
}

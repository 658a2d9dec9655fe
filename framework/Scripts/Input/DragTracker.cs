/*
 * Works out what a held button is dragging and how far. StartAtCursor sets the origin, ChooseState
 * picks the state during a hold, Update measures the drag from that origin, and End returns to
 * None. ChooseState must run before Update within a frame, because it marks a new drag whose first
 * cursor jump Update leaves out. Distances are compared as fractions of the screen's longest side,
 * so thresholds do not depend on resolution.
 */
namespace TLW;

/// <summary>Decides what a held button drags and measures the drag, in GUI pixels from the top left.</summary>
internal sealed class DragTracker(PlayerInput input, CursorTracker cursor, HeldObjects held)
{
    /// <summary>
    /// Keeps a slow camera drag from starting without movement when the threshold is 0: on a
    /// longest side of 1920, the cursor must still travel about 2 pixels.
    /// </summary>
    private const float CameraThresholdMargin = 0.001f;

    private Vector2 _start;
    private bool _hasJustStarted;

    public DragState State { get; private set; }

    /// <summary>From the start of the drag to the cursor.</summary>
    public Vector2 Vector { get; private set; }

    /// <summary>This frame's cursor movement, with y upwards.</summary>
    public Vector2 FrameDelta { get; private set; }
    /// <summary>
    /// The length of Vector in pixels, not a rate over time.
    /// </summary>
    public float Speed { get; private set; }
    /// <summary>
    /// The zero vector stands for no start.
    /// </summary>
    public bool HasStart => _start != Vector2.Zero;

    public static bool IsItemDraggable =>
        Settings.InventoryDragDrop && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static bool IsInGameplayOrPaused => KickStarter.stateHandler.IsInGameplay() || KickStarter.stateHandler.IsPaused();

    /// <summary>The drag's length as a fraction of the screen's longest side.</summary>
    private float RelativeDistance =>
        Vector2.Distance(_start, input.GetInvertedMouse()) / Math.Max(TLWScreen.LongestDimension, 1);

    public void StartAtCursor() => _start = input.GetInvertedMouse();

    /// <summary>
    /// Leaves the start point and the measurements alone; the next Update zeroes Vector, Speed and
    /// FrameDelta.
    /// </summary>
    public void End() => State = DragState.None;

    public void ResetSpeed() => Speed = 0;

    /// <summary>
    /// Restarts the measurement here, so that the selected item must be moved by the full threshold
    /// before it counts as dragged. With a threshold of 0 there is no such waiting stage, so
    /// nothing is done.
    /// </summary>
    public void EnforcePreInventory()
    {
        if (!IsItemDraggable || Settings.dragThreshold <= 0 || !IsInGameplayOrPaused)
            return;
        State = DragState.PreInventory;
        StartAtCursor();
    }

    /// <summary>Called in every frame of a hold.</summary>
    public void ChooseState()
    {
        // Comes before the state is found, so that an object grabbed now can already decide it.
        if (State == DragState.None && !IsItemDraggable && input.activeDragElement is null)
            held.AttemptGrab();

        DragState previous = State;
        // A delegate, if set, replaces FindState altogether and is given the current state.
        State = input.InputGetDragStateDelegate?.Invoke(State) ?? FindState();
        _hasJustStarted = previous == DragState.None && State != DragState.None;
    }

    public void Update()
    {
        bool isDragging = State != DragState.None;
        Vector = isDragging ? input.GetInvertedMouse() - _start : Vector2.Zero;
        Speed = Vector.Length();

        // A new touch makes the cursor jump; that jump is no drag movement.
        FrameDelta = isDragging && !_hasJustStarted ? cursor.Delta : Vector2.Zero;
        // Cleared after one Update, so only the first frame of a drag is left out.
        _hasJustStarted = false;

        // The start is converted so that both points of the event are in screen coordinates.
        if (State == DragState.Player)
            EventManager.Call_OnUpdateDragLine(MenuSpace.GuiToScreen(_start), cursor.Position);
        if (input.activeDragElement is { } handle && !ContinuesMenuDrag(handle))
            input.SetActiveDragElement(null);
    }

    public void DrawLine()
    {
        if (State == DragState.Player && Settings.drawDragLine)
            DrawStraightLine.Draw(_start, input.GetInvertedMouse(), Settings.dragLineColor, Settings.dragLineWidth, true);
    }

    private static bool IsCameraDraggable() =>
        !KickStarter.stateHandler.AreCamerasDisabled() && KickStarter.mainCamera?.attachedCamera is { isDragControlled: true };

    /// <summary>
    /// Without an active hotspot the comparison with false is null against false, which also
    /// blocks. Only a hotspot that is not single-interaction lets the camera drag through, and only
    /// if the general block is off.
    /// </summary>
    private static bool HotspotBlocksCameraDrag()
    {
        PlayerInteraction interaction = KickStarter.playerInteraction;
        return interaction.IsMouseOverHotspot()
            && (interaction.hotspotsPreventCameraDragging || interaction.GetActiveHotspot()?.IsSingleInteraction() != false);
    }

    private bool CanDragPlayer() =>
        Settings.CanDragPlayer
        && !input.IsPressSpent
        && KickStarter.stateHandler.IsInGameplay()
        && !KickStarter.stateHandler.MovementIsOff
        && !KickStarter.playerMenus.isMouseOverMenu
        && !KickStarter.playerMenus.interactionMenuIsOn
        && !KickStarter.playerInteraction.IsMouseOverHotspot();

    private bool ContinuesMenuDrag(MenuDrag handle)
    {
        if (State != DragState.Menu || input.GetMouseState(false) != MouseState.HeldDown)
            return false;
        // DoDrag runs on every call. If it returns false the drag goes on; if true, CheckStop
        // decides by the cursor's place.
        return !handle.DoDrag(Vector) || !handle.CheckStop(input.GetInvertedMouse());
    }

    /// <summary>
    /// The order is the priority: item, menu element, screen arrows, held object, camera, player.
    /// If nothing at the end can be dragged, the current state is kept.
    /// </summary>
    private DragState FindState()
    {
        if (IsItemDraggable && IsInGameplayOrPaused)
        {
            // Once dragged, an item stays so even if the cursor returns to the start. With a
            // threshold of 0.05 and a longest side of 1920, it takes 96 pixels to get there.
            bool isDragged = State == DragState.Inventory || RelativeDistance >= Settings.dragThreshold;
            return isDragged ? DragState.Inventory : DragState.PreInventory;
        }
        if (input.activeDragElement != null && IsInGameplayOrPaused)
            return DragState.Menu;
        if (input.activeArrows.Alive() && Settings.inputMethod == InputMethod.TouchScreen)
            return DragState.ScreenArrows;

        if (input.IsDragObjectHeld())
        {
            // With a locked cursor no distance is required, so the object counts as dragged at
            // once.
            bool isDragged = State == DragState.Moveable || cursor.IsLocked || RelativeDistance >= Settings.dragThreshold;
            return isDragged ? DragState.Moveable : DragState.PreMoveable;
        }
        // A drag-controlled camera rules out dragging the player, even when the camera cannot be
        // dragged right now.
        if (IsCameraDraggable())
            return CanDragCamera() ? DragState._Camera : State;
        return CanDragPlayer() ? DragState.Player : State;
    }

    private bool CanDragCamera()
    {
        if (input.IsPressSpent || KickStarter.playerMenus.isMouseOverMenu)
            return false;
        // A hold that was moving an object does not turn into a camera drag.
        if (State == DragState.Moveable || HotspotBlocksCameraDrag())
            return false;
        bool isSlow = cursor.Delta.Length() * Time.Delta <= 1;
        // The speed test matters only for a drag still in None: a quick movement starts it at
        // once, a slow one has to cover the threshold and margin.
        return State != DragState.None || !isSlow || RelativeDistance >= Settings.dragThreshold + CameraThresholdMargin;
    }
}

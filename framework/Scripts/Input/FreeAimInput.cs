/*
 * Supplies the look-around input for the frame in Value. Update picks the source by input method:
 * a touch drag is taken as it is, while mouse and controller readings go through the input's
 * smoothing. Smooth eases from the current Value towards a target, so Value and the interpolator
 * together carry the motion from frame to frame and Clear resets both.
 */
namespace TLW;

/// <summary>The smoothed look-around input: from the locked cursor, or from a drag on a touch screen.</summary>
internal sealed class FreeAimInput(PlayerInput input)
{
    private const float ControllerScale = 50;

    private readonly LerpUtils.Vector2Lerp _lerp = new();

    public Vector2 Value { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public void Update()
    {
        Value = Settings.inputMethod switch
        {
            InputMethod.TouchScreen => ReadTouch(),
            InputMethod.KeyboardOrController => input.GetSmoothFreeAim(
                input.InputGetFreeAim(input.cursorIsLocked, ControllerScale)
            ),
            _ => input.GetSmoothFreeAim(input.InputGetFreeAim(input.cursorIsLocked)),
        };
        // Comes after the read, so it overrides every source while the player is walking to a
        // hotspot.
        if (KickStarter.playerInteraction.hotspotMovingTo.Alive())
            Value = Vector2.Zero;
    }

    public void Clear()
    {
        Value = Vector2.Zero;
        // Without this, the interpolator could carry the old motion into the next aim.
        _lerp.Reset();
    }

    public Vector2 Smooth(Vector2 target)
    {
        // Returns before the slow-down for dragged objects is applied, so that works only with
        // smoothing on.
        if (Settings.freeAimSmoothSpeed <= 0)
            return target;
        return _lerp.Update(Value, target * input.GetDragMovementSlowDown(), Settings.freeAimSmoothSpeed);
    }

    private Vector2 ReadTouch()
    {
        // A custom delegate replaces the drag calculation. It is told whether the player is being
        // dragged, where the other input methods pass the cursor lock.
        if (input.InputGetFreeAimDelegate != null)
            return input.InputGetFreeAim(input.dragState == DragState.Player);
        if (input.dragState != DragState.Player)
            return Vector2.Zero;
        Vector2 aim = input.GetDragVector() * Settings.freeAimTouchSpeed;
        // Drags have y downwards, so it is negated: a drag of (40, -30) at speed 0.1 looks by (4,
        // 3). When dragging also moves the first-person player, the vertical part is left to
        // walking.
        return new Vector2(aim.X, Settings.IsFirstPersonDragMovement() ? 0 : -aim.Y);
    }
}

namespace TLW;

/// <summary>
/// Feeds canvas menus with the framework's own cursor and its "InteractionA" and "InteractionB" buttons, and switches the
/// pointer off while the keyboard or a controller drives the menus.
/// </summary>
public class OptionalMouseInputModule : UiPointer
{
    private static readonly Vector2 OffScreen = new(-1, -1);

    public bool AllowMouseInput { get; set; } = true;

    private static InputMethod InputMethod => KickStarter.Optional.settingsManager?.inputMethod ?? InputMethod.MouseAndKeyboard;

    public override void OnUpdate() => AllowMouseInput = !CanDirectlyControlMenus();

    public override bool Read(Span<PointerEvent> buttons)
    {
        if (!AllowMouseInput || InputMethod == InputMethod.MouseAndKeyboard || KickStarter.Optional.playerInput is not { } input)
            return AllowMouseInput;

        // A controller's cursor that is locked away must not click, which would also clear the selection.
        if (InputMethod == InputMethod.KeyboardOrController && Cursor.IsLocked)
            return false;

        Vector2 position = input.GetMousePosition();
        if (InputMethod == InputMethod.TouchScreen)
            position = ReadTouch(input, buttons[0]) ?? position;
        else
            ReadButton(input, "InteractionA", buttons[0]);
        ReadButton(input, "InteractionB", buttons[1]);
        foreach (PointerEvent button in buttons)
            button.Position = position;

        if (
            KickStarter.menuManager.autoSelectValidRaycasts
            && EventSystem.Current is { } events
            && events.HitAt(position) is { } hit
        )
            events.Selected = hit;
        return true;
    }

    public virtual bool CanDirectlyControlMenus() => MenuNavigationInput.ReplacesPointer;

    private static void ReadButton(PlayerInput input, string name, PointerEvent button)
    {
        button.WasPressed = input.InputGetButtonDown(name);
        button.WasReleased = input.InputGetButtonUp(name);
    }

    /// <summary>Reads a single touch as the primary button, and returns its position if the cursor jumps to it.</summary>
    private static Vector2? ReadTouch(PlayerInput input, PointerEvent button)
    {
        TouchPhase? phase = input.InputTouchCount() == 1 ? input.InputTouchPhase(0) : null;
        button.WasPressed = phase is TouchPhase.Began or TouchPhase.Ended;
        button.WasReleased = phase is TouchPhase.Ended or TouchPhase.Canceled;

        if (KickStarter.settingsManager.CanDragCursor())
            return null;

        // Canvases get their input before the framework moves its cursor, which is still where the last touch ended.
        // A lifted finger leaves the widget that it was on.
        return input.InputTouchCount() == 0 ? OffScreen : input.InputTouchPosition(0);
    }
}

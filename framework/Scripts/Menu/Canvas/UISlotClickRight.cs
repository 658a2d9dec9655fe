namespace TLW;

/// <summary>Also reports right clicks on a widget: the right button, "InteractionB" while selected, or a second finger.</summary>
public class UISlotClickRight : UISlotClick
{
    private long _lastClickFrame = -1;

    /// <summary>The widget's relay. It replaces a plain <see cref="UISlotClick"/>, or each hover would be reported twice.</summary>
    public static UISlotClickRight AddTo(GameObject widget)
    {
        if (widget.Get<UISlotClickRight>() is { } relay)
            return relay;
        widget.Get<UISlotClick>()?.DestroyNow();
        return widget.Add<UISlotClickRight>();
    }

    public override void OnUpdate()
    {
        if (
            menuElement is null
            || EventSystem.Current?.Selected != GameObject
            || KickStarter.Optional.playerInput is not { } input
        )
            return;
        if (input.InputGetButtonDown("InteractionB") || HasSecondTouchBegun(input))
            RightClick();
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (e.Button == 1 && KickStarter.settingsManager.defaultMouseClicks)
            RightClick();
    }

    private static bool HasSecondTouchBegun(PlayerInput input) =>
        KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen
        && input.InputTouchCount() == 2
        && input.InputTouchPhase(1) == TouchPhase.Began;

    private void RightClick()
    {
        // With a controller, "InteractionB" is also the pointer's second button.
        if (menu is null || _lastClickFrame == Time.Frame)
            return;
        _lastClickFrame = Time.Frame;
        menuElement?.ProcessClick(menu, slot, MouseState.RightClick);
    }
}

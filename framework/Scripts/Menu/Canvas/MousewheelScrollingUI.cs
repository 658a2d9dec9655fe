namespace TLW;

/// <summary>Placed on a menu's canvas: scrolls one of the menu's lists with the mouse wheel, one step per movement.</summary>
public class MousewheelScrollingUI : Component
{
    public string inputName = "Mouse ScrollWheel";
    public string elementToScroll = "";
    public float inputThreshold = 0.05f;

    private MenuElement? _element;
    private bool _hasLookedUp;
    private bool _allowScrollWheel = true;

    public override void OnEnable() => _hasLookedUp = _element is not null;

    public override void OnUpdate()
    {
        // Not in OnEnable: a canvas is enabled while it is being instantiated, before its menu knows it.
        if (!_hasLookedUp)
            _element = KickStarter
                .Optional.playerMenus?.GetMenuWithCanvas(GameObject.Get<Canvas>())
                ?.GetElementWithName(elementToScroll);
        _hasLookedUp = true;

        float wheel = KickStarter.Optional.playerInput?.InputGetAxisRaw(inputName) ?? 0;
        bool isTurning = MathF.Abs(wheel) > inputThreshold;
        if (isTurning && _allowScrollWheel)
            _element?.Shift(wheel > 0 ? TLW_ShiftInventory.ShiftPrevious : TLW_ShiftInventory.ShiftNext, 1);
        _allowScrollWheel = !isTurning;
    }
}

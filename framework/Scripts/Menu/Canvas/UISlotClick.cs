namespace TLW;

/// <summary>Reports the keyboard or controller selection of a widget as a hover over its menu element.</summary>
public class UISlotClick : UiComponent
{
    /// <summary>The selection that a menu makes when it opens is not the player's doing, so it is silent.</summary>
    private const float SilentSeconds = 0.3f;

    private float _menuLastTurnOnTime = float.NegativeInfinity;

    protected Menu? menu { get; private set; }
    protected MenuElement? menuElement { get; private set; }
    protected int slot { get; private set; }

    public override void OnEnable() => EventManager.OnMenuTurnOn += OnMenuTurnOn;

    public override void OnDisable() => EventManager.OnMenuTurnOn -= OnMenuTurnOn;

    public void Setup(Menu? newMenu, MenuElement element, int newSlot)
    {
        if (newMenu is null)
            return;
        menu = newMenu;
        menuElement = element;
        slot = newSlot;
    }

    public override void OnSelect()
    {
        if (menu is null || menuElement is null || !menu.CanCurrentlyKeyboardControl(KickStarter.stateHandler.gameState))
            return;
        if (Time.RealNow - _menuLastTurnOnTime >= SilentSeconds)
            MenuElement.PlaySound(menuElement.GetHoverSound(slot));
        EventManager.Call_OnMouseOverMenuElement(menu, menuElement, slot);
    }

    private void OnMenuTurnOn(Menu turnedOn, bool isInstant)
    {
        if (turnedOn == menu)
            _menuLastTurnOnTime = Time.RealNow;
    }
}

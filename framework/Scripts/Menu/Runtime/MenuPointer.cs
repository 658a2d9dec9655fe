namespace TLW;

/// <summary>A menu and, within it, the element slot that the pointer is over.</summary>
internal readonly record struct MenuHover(Menu? Menu, MenuElement? Element = null, int Slot = 0);

/// <summary>
/// What the pointer is over. An update collects its findings and publishes them at its end, so that everything that runs in
/// between sees the complete result of the update before.
/// </summary>
internal sealed class MenuPointer
{
    private bool _foundMenu;
    private bool _foundInteractionMenu;
    private bool _foundInventory;
    private MenuHover _foundHover;

    public bool IsOverMenu { get; private set; }
    public bool IsOverInteractionMenu { get; private set; }
    public bool IsOverInventory { get; private set; }
    public MenuHover Hover { get; private set; }

    /// <summary>True when a free pointer is inside a menu that takes clicks.</summary>
    public static bool IsInside(Menu menu) =>
        !menu.ignoreMouseClicks && !KickStarter.playerInput.IsCursorLocked() && menu.IsPointInside(MenuSpace.Pointer);

    public void BeginUpdate()
    {
        _foundMenu = false;
        _foundInteractionMenu = false;
        _foundInventory = false;
        _foundHover = default;
    }

    /// <summary>Notes the pointer as being over the menu, if it is.</summary>
    public void TestMenu(Menu menu)
    {
        if (!IsInside(menu))
            return;
        if (menu.appearType == AppearType.OnInteraction)
            _foundInteractionMenu = true;
        else
            _foundMenu = true;
    }

    public void NoteHover(MenuHover hover) => _foundHover = hover;

    public void NoteInventory() => _foundInventory = true;

    /// <summary>Publishes the findings, and raises the hover event when the pointer has come to another menu or slot.</summary>
    public void EndUpdate()
    {
        IsOverMenu = _foundMenu;
        IsOverInteractionMenu = _foundInteractionMenu;
        IsOverInventory = _foundInventory;
        if (Hover == _foundHover)
            return;
        Hover = _foundHover;

        // The widgets of a keyboard-controlled canvas raise the event themselves.
        if (
            Hover.Menu is { } menu
            && !(menu.IsFerrowUI() && menu.CanCurrentlyKeyboardControl(KickStarter.stateHandler.gameState))
        )
            EventManager.Call_OnMouseOverMenuElement(menu, Hover.Element, Hover.Slot);
    }

    /// <summary>Keeps a press from the scene when the pointer has reached the menu in the very frame of the press.</summary>
    public void ShieldScene(Menu menu)
    {
        if (KickStarter.playerInput.IsCursorLocked())
            return;
        if (menu.appearType == AppearType.OnInteraction)
            IsOverInteractionMenu = true;
        else if (AppearRules.BlocksScene(menu.appearType))
            IsOverMenu = true;
    }
}

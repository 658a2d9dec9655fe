namespace TLW;

/// <summary>Clicks, the canvas selection and text input.</summary>
public partial class PlayerMenus
{
    private readonly MenuFocus _focus = new();
    private readonly InputBoxFocus _inputBox = new();

    public EventSystem? eventSystem => EventSystem.Current;

    /// <summary>The input box that receives typed text.</summary>
    public MenuInput? selectedInputBox => _inputBox.Selected;

    /// <summary>A text box takes a character in this frame. Its key must not be a command as well.</summary>
    internal bool IsTyping
    {
        get
        {
            foreach (KeyStroke stroke in Gui.Strokes)
            {
                if (stroke.Key == nameof(Key.None) && !char.IsControl(stroke.Character))
                    return selectedInputBox is { IsVisible: true }
                        || eventSystem?.Selected?.Get<UiInputField>() is { IsEditing: true };
            }
            return false;
        }
    }

    /// <summary>Offers this frame's press to the menus, front to back, until one lies under the pointer.</summary>
    public void CheckForInput()
    {
        foreach (Menu menu in _menus.FrontToBack)
        {
            if (menu.IsOff() || menu.ignoreMouseClicks || !MenuInputRouter.CheckClicks(menu))
                continue;
            _updater.Pointer.ShieldScene(menu);
            return;
        }
    }

    public static void SimulateClick(string menuName, string elementName, int slot = 0)
    {
        if (GetElementWithName(menuName, elementName) is { } element)
            SimulateClick(menuName, element, slot);
    }

    public static void SimulateClick(string menuName, MenuElement element, int slot = 0)
    {
        if (GetMenuWithName(menuName) is { } menu)
            MenuInputRouter.Click(menu, element, slot, MouseState.SingleClick);
    }

    public static bool CanElementBeDroppedOnto(MenuElement element) =>
        element
            is MenuInventoryBox
                {
                    inventoryBoxType: TLW_InventoryBoxType.Default
                        or TLW_InventoryBoxType.CustomScript
                        or TLW_InventoryBoxType.Container
                }
                or MenuCrafting { craftingType: CraftingElementType.Ingredients };

    /// <summary>Makes sure that the scene has an event system; without one a canvas takes no input.</summary>
    public void CreateEventSystem() => _focus.CreateEventSystem(_menus.All);

    /// <summary>Gives the selection to the last canvas menu that the keyboard or a controller drives.</summary>
    public void FindFirstSelectedElement(Menu? menuToIgnore = null, bool ignoreIfAlreadySelectingMenu = false)
    {
        if (MenuFocus.FindObjectToSelect(_menus.All, menuToIgnore, ignoreIfAlreadySelectingMenu) is { } widget)
            SelectUIElement(widget);
    }

    /// <inheritdoc cref="MenuFocus.ReplaceLostSelection"/>
    internal void ReplaceLostSelection(Menu menu) => _focus.ReplaceLostSelection(menu, this);

    /// <summary>Clears the selection and selects the object a frame later, so that it shows its selected state afresh.</summary>
    public void SelectUIElement(GameObject? objectToSelect) => _focus.Select(objectToSelect, this);

    /// <summary>Clears the selection if it lies inside the menu, and tells whether it did.</summary>
    public bool DeselectEventSystemMenu(Menu menu)
    {
        if (!MenuFocus.IsSelectionInside(menu))
            return false;
        eventSystem?.Selected = null;
        return true;
    }

    public bool IsEventSystemSelectingObject() => eventSystem?.Selected is not null;

    public bool IsEventSystemSelectingObject(GameObject? gameObject) =>
        gameObject is not null && eventSystem?.Selected == gameObject;

    public void SelectInputBox(MenuInput input) => _inputBox.Select(input);

    public void DeselectInputBox() => _inputBox.Select(null);

    public void DeselectInputBox(MenuInput input)
    {
        if (selectedInputBox == input)
            DeselectInputBox();
    }

    public void OnTurnOffMenu(Menu menu)
    {
        if (selectedInputBox?.parentMenu == menu)
            DeselectInputBox();
    }
}

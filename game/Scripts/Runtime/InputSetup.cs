using Corvel;

namespace Veskar;

/// <summary>
/// Chooses the input method and gives the framework the settings that its input handler relies on.
/// Call it before the first frame: the handler is chosen, and the menus are copied, when the first scene wakes.
/// </summary>
public static class InputSetup
{
    public static void Apply(InputMethod inputMethod)
    {
        SettingsManager settings = KickStarter.settingsManager;
        settings.inputMethod = inputMethod;
        bool isTouch = inputMethod == InputMethod.TouchScreen;
        bool isController = inputMethod == InputMethod.KeyboardOrController;

        // The controller's handler runs the verbs itself; the framework's own click would act beside it.
        settings.interactionMethod = isController
            ? TLW_InteractionMethod.CustomScript
            : TLW_InteractionMethod.ChooseHotspotThenInteraction;
        settings.defaultMouseClicks = inputMethod == InputMethod.MouseAndKeyboard;
        KickStarter.cursorManager.cursorDisplay = isController ? CursorDisplay.Never : CursorDisplay.Always;
        KickStarter.menuManager.keyboardControlWhenPaused = isController;
        KickStarter.menuManager.keyboardControlWhenDialogOptions = isController;

        // A finger picks an item up as it comes down, which the framework does. Other clicks on items are the handler's alone.
        settings.inventoryDragDrop = isTouch;
        MenuInventoryBox items = FindInventoryBox();
        items.inventoryBoxType = isTouch ? TLW_InventoryBoxType.Default : TLW_InventoryBoxType.CustomScript;
        items.uiPointerState = isTouch ? UIPointerState.PointerDown : UIPointerState.PointerClick;

        // The touch handler has opened a hotspot's verbs by the time the framework sees the tap, which must not close them again.
        settings.touchScreenHotspotInput = TouchScreenHotspotInput.TouchDown;
        settings.closeInteractionMenuIfTapHotspot = !isTouch;
        Input.Touchscreen.FollowsMouse = isTouch;
    }

    private static MenuInventoryBox FindInventoryBox() =>
        KickStarter
            .menuManager.menus.Single(menu => menu.title == nameof(MenuName.Inventory))
            .elements.OfType<MenuInventoryBox>()
            .Single();
}

using Corvel;

namespace Veskar;

/// <summary>
/// Chooses the input method and gives the framework the settings that its input handler relies on; the content's own settings
/// are those for the mouse. Call it before the first frame: the first scene chooses the handler and copies the menus.
/// Without an input method, the one that the settings name is used.
/// </summary>
public static class InputSetup
{
    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>The framework alone handles a controller's and a finger's input as the game's own settings have it.</summary>
    private static bool HasStoryLayer =>
        Assets.Find<GameObject>($"Templates/{LibraryConstants.ExtendedPersistentLogicPrefabName}") is not null;

    /// <summary>
    /// Like <see cref="Apply"/>, but after the loader's first picture: touching the settings loads all managers with their
    /// characters and menus, and the window would be blank meanwhile.
    /// </summary>
    public static void ApplyBehindLoader(InputMethod? inputMethod)
    {
        // An action that is posted by a posted action runs a frame later.
        if (Scenes.NameAt(0) == LibraryConstants.LoaderSceneName)
            App.Post(() => App.Post(() => Apply(inputMethod)));
        else
            Apply(inputMethod);
    }

    public static void Apply(InputMethod? inputMethod)
    {
        // A game may be made with the engine alone.
        if (KickStarter.Optional.settingsManager is null)
            return;
        Settings.inputMethod = inputMethod ?? Settings.inputMethod;
        if (Settings.inputMethod == InputMethod.MouseAndKeyboard || !HasStoryLayer)
            return;

        // There is no pointer until the controller's handler shows one, and an hourglass would stand wherever it last was.
        Settings.defaultMouseClicks = false;
        KickStarter.cursorManager.cursorDisplay = CursorDisplay.Never;
        KickStarter.cursorManager.waitIcon.texture = null;
        if (Settings.inputMethod == InputMethod.KeyboardOrController)
            SetUpController();
        else
            SetUpTouch();
    }

    private static void SetUpController()
    {
        // The handler runs the verbs itself; the framework's own click would act beside it.
        Settings.interactionMethod = TLW_InteractionMethod.CustomScript;
        KickStarter.menuManager.keyboardControlWhenPaused = true;
        KickStarter.menuManager.keyboardControlWhenDialogOptions = true;

        // A controller cannot type.
        FindMenu(MenuName.Feedback).isLocked = true;

        // The face buttons get their verbs when the label is placed on a hotspot.
        FindMenu(MenuName.Hotspot).uiPositionType = UIPositionType.OnHotspot;

        // An arrow would cover the names on the hotspots, and could rest out of sight below the picture.
        CursorManager cursors = KickStarter.cursorManager;
        ShowRing(cursors.pointerIcon, "Art/Interface/cursor-ring");
        ShowRing(cursors.walkIcon, "Art/Interface/cursor-ring");
        ShowRing(cursors.mouseOverIcon, "Art/Interface/cursor-ring-hotspot");
    }

    private static void ShowRing(CursorIconBase cursor, string picture)
    {
        cursor.texture = Assets.Find<Texture>(picture);
        cursor.clickOffset = Vector2.Zero;
    }

    private static void SetUpTouch()
    {
        Input.Touchscreen.FollowsMouse = true;

        // The pointer over a hotspot is drawn whatever the display setting, and would stay where the finger was lifted.
        KickStarter.cursorManager.mouseOverIcon.texture = null;

        // The framework picks an item up as the finger comes down on it.
        Settings.inventoryDragDrop = true;
        MenuInventoryBox items = FindMenu(MenuName.Inventory).elements.OfType<MenuInventoryBox>().Single();
        items.inventoryBoxType = TLW_InventoryBoxType.Default;
        items.uiPointerState = UIPointerState.PointerDown;

        // The handler shows a hotspot's verbs while the hotspot is selected. Neither the selecting tap nor one on a verb may end that.
        Settings.touchScreenHotspotInput = TouchScreenHotspotInput.TouchDown;
        Settings.closeInteractionMenuIfTapHotspot = false;
        Settings.ferrowUIClicksAlwaysBlocks = false;

        // A tap beside the verbs would otherwise move the hotspot's name onto one of them.
        FindMenu(MenuName.Hotspot).uiPositionType = UIPositionType.OnHotspot;

        // A lifted finger still counts as pointing, and the name would stay across the portraits.
        foreach (MenuButton button in FindMenu(MenuName.InGame).elements.OfType<MenuButton>())
            button.hotspotLabel = "";
    }

    private static Menu FindMenu(MenuName name) => KickStarter.menuManager.menus.Single(menu => menu.title == name.ToString());
}

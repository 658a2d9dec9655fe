namespace Corvel;

/// <summary>
/// Makes the menus navigable with a controller: forces direct mode while one is open, selects its first widget, and keeps the
/// selection in it.
/// </summary>
internal sealed class GamepadMenuFocus(GamepadModeSwitch modeSwitch)
{
    /// <summary>A menu that opens clears the selection for a frame before it selects its first widget.</summary>
    private const int FramesWithoutSelection = 3;

    private GameObject? _lastSelected;
    private int _framesLost;

    private static GameObject? Selected => EventSystem.Current?.Selected;

    /// <summary>The menu that the controller operates now.</summary>
    private static Menu? OpenMenu
    {
        get
        {
            Menu? menu = RuntimeMenu.navHistory is [.., var top] ? top : RuntimeMenu.ConversationMenu;
            return menu.IsOn() ? menu : null;
        }
    }

    public static void OnHandlerCreated()
    {
        LanguageSelectorUILogic.OnShow += Select;
        SaveUILogic.OnShow += Select;
        OptionsUILogic.OnShow += OnOptionsShow;
        DocumentBehaviour.OnDocumentShow += page => Select(page.DefaultSelectionObject);
    }

    public void OnHandlerStarted()
    {
        Input.Updated += ClearSelectionInGameplay;
        Input.Updated += KeepSelectionInOpenMenu;
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        EventManager.OnMenuTurnOff += OnMenuTurnOff;
        RuntimeMenu.OnNavigatedTo += OnNavigatedTo;
        RuntimeMenu.OnNavigatedBack += OnNavigatedBack;
    }

    private static void OnOptionsShow(OptionsUILogic.DisplayInfo display)
    {
        display.ShowCursorSpeed = true;
        Select(OptionsUILogic.Instance?.cursorSpeedSlider?.GameObject);
    }

    private static void HandleMenu(Menu menu)
    {
        // These three announce their own first selection.
        menu.autoSelectFirstVisibleElement =
            menu != RuntimeMenu.DocumentMenu && menu != RuntimeMenu.OptionsMenu && menu != RuntimeMenu.SaveMenu;
        if (menu.autoSelectFirstVisibleElement && menu.GetObjectToSelect() is { } first)
            KickStarter.playerMenus.SelectUIElement(first);
        if (menu == RuntimeMenu.DocumentMenu)
            RuntimeMenu.documentBackgroundButton.IsVisible = false;
    }

    private static void Select(GameObject? widget) => EventSystem.Current?.Selected = widget;

    /// <summary>A click selects its button, and every later press of a face button would then submit that button again.</summary>
    private static void ClearSelectionInGameplay()
    {
        bool isPlaying = KickStarter.stateHandler.IsInGameplay() && !SettingsResolver.IsInTitleScreenScene;
        if (isPlaying && GamepadModeSwitch.IsCursorMode && !RuntimeGameState.IsInTextInputMode)
            Select(null);
    }

    private static bool IsInside(Menu menu, GameObject? widget) =>
        widget.Alive() && menu.runtimeCanvas is { } canvas && widget.Transform.IsUnder(canvas.Transform);

    /// <summary>
    /// Navigation also reaches the widgets of menus that are fading out or only show a message. The selection disappears with them,
    /// and a controller has no pointer to select anything else.
    /// </summary>
    private void KeepSelectionInOpenMenu()
    {
        bool isLost =
            !RuntimeGameState.IsInTextInputMode
            && OpenMenu is { } open
            && !IsInside(open, Selected)
            && (Selected is null || PlayerMenus.GetMenus(true).Exists(static menu => IsInside(menu, Selected)));
        if (!isLost)
        {
            _framesLost = 0;
            _lastSelected = Selected;
        }
        else if (++_framesLost >= FramesWithoutSelection)
        {
            SelectAnyOf(OpenMenu!);
        }
    }

    /// <summary>Selects the last selected widget if the menu still offers it, and otherwise the first one that can be selected.</summary>
    private void SelectAnyOf(Menu menu)
    {
        List<UiControl> controls = [];
        menu.runtimeCanvas?.GameObject.GetAll(controls, Scope.Children);
        IEnumerable<GameObject?> widgets = controls.Select(static control => control.GameObject);
        if (IsInside(menu, _lastSelected))
            widgets = widgets.Prepend(_lastSelected);
        foreach (GameObject? widget in widgets)
        {
            // A disabled control refuses the selection.
            Select(widget);
            if (Selected == widget)
                return;
        }
    }

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        if (menu != RuntimeMenu.ConversationMenu)
            return;
        modeSwitch.DirectMenuMode(true);
        HandleMenu(menu);
    }

    private void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        // A pause forces the choices off, and its own menu still needs direct mode.
        bool isPaused = RuntimeMenu.navHistory.Count > 0;
        if (menu == RuntimeMenu.ConversationMenu && !isPaused && !SettingsResolver.IsInTitleScreenScene)
            modeSwitch.DirectMenuMode(false);
    }

    private void OnNavigatedTo(Menu menu, int depth)
    {
        if (depth == 1 && !SettingsResolver.IsInTitleScreenScene)
            modeSwitch.DirectMenuMode(true);
        HandleMenu(menu);
    }

    private void OnNavigatedBack(Menu? menu, int depth)
    {
        if (depth == 0)
            modeSwitch.DirectMenuMode(false);
        else
            HandleMenu(menu!);
    }
}

namespace Corvel;

/// <summary>Makes the menus navigable with a controller: forces direct mode while one is open, and selects its first widget.</summary>
internal sealed class GamepadMenuFocus(GamepadModeSwitch modeSwitch)
{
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

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        if (menu != RuntimeMenu.ConversationMenu)
            return;
        modeSwitch.DirectMenuMode(true);
        HandleMenu(menu);
    }

    private void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        if (menu == RuntimeMenu.ConversationMenu && !SettingsResolver.IsInTitleScreenScene)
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

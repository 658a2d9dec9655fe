/*
 * Connects save, load, scene, inventory, game-state and menu events to the static menu state of
 * RuntimeMenu. The RuntimeMenu component calls Subscribe when it wakes and Unsubscribe when it is
 * destroyed. The handlers keep no state of their own: they read the navigation history and the
 * elements bound by EnsureMenuElements, so binding has to come before a handler that touches a
 * button. Save, load and state events mostly end in showing or hiding the in-game bar, while a
 * menu that turns on is prepared according to its title.
 */
using static Corvel.RuntimeMenu;

namespace Corvel;

/// <summary>What <see cref="RuntimeMenu"/> does when a menu turns on, a game is saved or loaded, or a game state changes.</summary>
internal static class MenuReactions
{
    private const float FadeInAfterFailedLoad = 0.3f;

    /// <summary>
    /// Each line here needs its counterpart in Unsubscribe. The handlers are static, so one left
    /// attached would outlive the component, and after the next Subscribe it would run twice, for
    /// example queueing two callouts for one failed save.
    /// </summary>
    public static void Subscribe()
    {
        EventManager.OnFinishSaving += OnFinishSaving;
        EventManager.OnFailSaving += OnFailSaving;
        EventManager.OnFinishLoading += OnFinishLoading;
        EventManager.OnFailLoading += OnFailLoading;
        EventManager.OnStartScene += EnsureMenuElements;
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
        EventManager.OnInventoryAdd += OnInventoryChange;
        EventManager.OnInventoryRemove += OnInventoryChange;
        EventManager.OnSetPlayer += OnSetPlayer;
        StateCommand.StateChanged += OnStateChanged;
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        EventManager.OnStartConversation += ConversationUILogic.PreShow;
        EventManager.OnMenuElementClick += MenuClicks.OnMenuElementClick;
    }

    public static void Unsubscribe()
    {
        EventManager.OnFinishSaving -= OnFinishSaving;
        EventManager.OnFailSaving -= OnFailSaving;
        EventManager.OnFinishLoading -= OnFinishLoading;
        EventManager.OnFailLoading -= OnFailLoading;
        EventManager.OnStartScene -= EnsureMenuElements;
        EventManager.OnAfterChangeScene -= OnAfterChangeScene;
        EventManager.OnInventoryAdd -= OnInventoryChange;
        EventManager.OnInventoryRemove -= OnInventoryChange;
        EventManager.OnSetPlayer -= OnSetPlayer;
        StateCommand.StateChanged -= OnStateChanged;
        EventManager.OnMenuTurnOn -= OnMenuTurnOn;
        EventManager.OnStartConversation -= ConversationUILogic.PreShow;
        EventManager.OnMenuElementClick -= MenuClicks.OnMenuElementClick;
    }

    private static void OnFinishSaving(SaveFile? saveFile) => ReturnToPlay();

    private static void OnFailSaving(int saveId)
    {
        CalloutUILogic.QueueMessage(
            TranslationUtils.FormatMessageInGame("Can't save the game in slot {0}.", saveId),
            isError: true
        );
        ReturnToPlay();
    }

    /// <summary>The menus were closed and the picture faded out for the load, and no new scene comes to undo that.</summary>
    private static void OnFailLoading(int saveId)
    {
        CalloutUILogic.QueueMessage(
            TranslationUtils.FormatMessageInGame("Can't load the saved game in slot {0}.", saveId),
            isError: true
        );
        KickStarter.mainCamera?.FadeIn(FadeInAfterFailedLoad);
        // The in-game bar can't appear in the title scene, so there the title screen is shown
        // again, but only with an empty history; a menu still in it is left as it is.
        if (!SettingsResolver.IsInTitleScreenScene)
            ReturnToPlay();
        else if (navHistory.Count == 0)
            RuntimeSceneLogic.OnTitleScreenShow();
    }

    /// <summary>
    /// With the pause menu still open the count is 1 and nothing happens here; the bar comes back
    /// later, when NavigateBack empties the history and ends the pause.
    /// </summary>
    private static void ReturnToPlay()
    {
        // Placeholder slots are written from the pause screens.
        if (navHistory.Count == 0)
            ShowInGameUI();
    }

    private static void OnFinishLoading(int saveId)
    {
        ShowInGameUI();
        // ShowInGameUI returns early when the bar is already showing, and then no turn-on event
        // updates the highlight, so it is set here as well.
        HighlightCurrentPlayerButton();
    }

    private static void OnAfterChangeScene(LoadingGame loadingGame)
    {
        // This event comes first when the scene was entered by a load, and its listeners need the elements too.
        EnsureMenuElements();
        // Needs the player buttons bound just above; with an empty list there would be nothing to
        // highlight.
        HighlightCurrentPlayerButton();
        if (SettingsResolver.IsInTitleScreenScene)
            OnTitleScreenReached();
    }

    private static void OnInventoryChange(InvItem? item, int amount) => UpdateInventoryMenu();

    private static void OnSetPlayer(Player player) => UpdateInventoryMenu();

    private static void OnStateChanged(string state, bool isActive)
    {
        // Both states drive the in-game bar, but only DebugToggleMenus takes the feedback button
        // along. InGameMenuEnabled turning false hides the bars and leaves that button alone.
        bool includesFeedback = state == nameof(KnownGameState.DebugToggleMenus);
        if (!includesFeedback && state != nameof(KnownGameState.InGameMenuEnabled))
            return;

        if (isActive)
            ShowInGameUI();
        else
            HideInGameUI();

        if (includesFeedback && isActive)
            FeedbackMenu.TurnOn();
        else if (includesFeedback)
            FeedbackMenu.TurnOff();
    }

    /// <summary>
    /// Matches the menu's title against the enum names, so a title in the content must equal its
    /// MenuName exactly. Other titles need no preparation and fall through.
    /// </summary>
    private static void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        switch (menu.title)
        {
            case nameof(MenuName.Main):
                PrepareMainMenu();
                break;
            case nameof(MenuName.Pause):
                PreparePauseMenu();
                break;
            case nameof(MenuName.InGame):
                HighlightCurrentPlayerButton();
                break;
            case nameof(MenuName.Language):
                LanguageSelectorUILogic.Instance?.Show();
                break;
            case nameof(MenuName.Conversation):
                ConversationUILogic.Instance?.Show();
                break;
            case nameof(MenuName.Options):
                OptionsUILogic.Instance?.Show();
                break;
            case nameof(MenuName.Save):
                SaveUILogic.Instance?.Show();
                break;
        }
    }

    private static void PrepareMainMenu()
    {
        // ToMainMenu disables the cursor under this same display setting, and this enables it
        // again once the main menu is up.
        if (KickStarter.cursorManager.cursorDisplay == CursorDisplay.Always)
            InteractionUtils.CursorEnabled = true;

        bool hasSave = SaveUtils.GetLatestSaveFile() is not null;
        mainMenuContinueButton.IsVisible = hasSave;
        mainMenuLoadButton.IsVisible = hasSave;
        mainMenuPlaythroughButton.IsVisible = SettingsResolver.Settings.IsPlaythroughMenuItemVisible;
        mainMenuQuitButton.IsVisible = SettingsResolver.Settings.IsQuitButtonVisible;
        // Comes last, so that it works from the visibility set above.
        MainMenu.Recalculate();
    }

    private static void PreparePauseMenu()
    {
        KickStarter.runtimeInventory.SetNull();

        bool canSave = SaveUtils.CanSave;
        // The way out stays open without saving if nothing would be lost. With canSave false and
        // HasNothingToLose true, this is the only one of these elements shown.
        pauseMenuToMainMenuButton.IsVisible = canSave || RuntimeGameState.HasNothingToLose;
        pauseMenuLoadButton.IsVisible = canSave;
        pauseMenuSaveButton.IsVisible = canSave;
        pauseMenuHintButton.IsVisible = canSave && !RuntimeInk.GetIsSituation() && !RuntimeGameState.IsAutomated;
        pauseMenuSaveFirstLabel.IsVisible = canSave && !SaveUtils.IsAutoSaving;
        PauseMenu.Recalculate();
    }
}

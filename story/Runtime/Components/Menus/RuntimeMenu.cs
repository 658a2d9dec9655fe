namespace Corvel;

/// <summary>
/// The controller of the game's menus. Modal menus form a navigation history, a stack whose first entry pauses the game and whose
/// last exit resumes it. Content places exactly one of these components on a persistent object, for <see cref="MenuReactions"/>.
/// </summary>
public sealed partial class RuntimeMenu : Component
{
    private const string HelpDocumentTitle = "Help";

    private static readonly List<Menu> _navHistory = [];

    static RuntimeMenu() =>
        GameRun.RegisterReset(static () =>
        {
            _navHistory.Clear();
            OnPauseChange = null;
            OnNavigatedTo = null;
            OnNavigatedBack = null;
            MainMenuCommand = null;
            BeforePlayerChanged = null;
            ForgetMenus();
        });

    /// <summary>Raised before the game is paused or resumed by the navigation, but not by <see cref="ClearNavigation"/>.</summary>
    public static event Action<bool>? OnPauseChange;

    /// <summary>The menu shown, and the depth after the step.</summary>
    public static event Action<Menu, int>? OnNavigatedTo;

    /// <summary>The menu now on top, if any, and the depth after the step.</summary>
    public static event Action<Menu?, int>? OnNavigatedBack;

    /// <summary>The open modal menus; the last one is on screen.</summary>
    public static IReadOnlyList<Menu> navHistory => _navHistory;

    public static bool IsPaused
    {
        get => KickStarter.stateHandler.EnforcePauseMode;
        set
        {
            // Pages also unpause while they are torn down, when the services may be gone.
            if (RuntimeGameState.IsQuitting)
                return;
            KickStarter.Optional.playerInteraction?.DeselectHotspot(true);
            KickStarter.Optional.stateHandler?.EnforcePauseMode = value;
        }
    }

    private static Menu? CurrentMenu => _navHistory is [.., var top] ? top : null;
    private static bool IsInTitleScene => SettingsResolver.IsInTitleScreenScene;
    private static bool IsLeavingScene => RuntimeGameState.IsReturningToMainMenu || KickStarter.sceneChanger.IsLoading();

    public override void OnWake()
    {
        MenuReactions.Subscribe();
        RuntimeSceneEvents.ScenePlayable += OnScenePlayable;
    }

    public override void OnDestroy()
    {
        MenuReactions.Unsubscribe();
        RuntimeSceneEvents.ScenePlayable -= OnScenePlayable;
    }

    /// <summary>Hides the current modal menu and shows this one. Does nothing when the game can't pause for it.</summary>
    public static void NavigateTo(Menu menu)
    {
        if (!CheckIsModalMenu(menu))
            throw new InvalidOperationException($"Menu \"{menu.title}\" isn't registered as a modal menu");
        if (!CanPauseFor(menu) || !TryHideAnyCurrentMenu())
            return;
        if (_navHistory.Count == 0)
            SetPauseMenuState(true);

        _navHistory.Add(menu);
        menu.TurnOn();
        OnNavigatedTo?.Invoke(menu, _navHistory.Count);
    }

    public static void NavigateBack()
    {
        if (_navHistory.Count == 0 || !TryHideAnyCurrentMenu())
            return;

        _navHistory.RemoveAt(_navHistory.Count - 1);
        Menu? previous = CurrentMenu;
        OnNavigatedBack?.Invoke(previous, _navHistory.Count);
        if (previous is not null)
            previous.TurnOn();
        else if (IsPaused)
            SetPauseMenuState(false);
    }

    /// <summary>Ends the navigation and the pause silently: no event is raised and the in-game bar stays hidden.</summary>
    public static void ClearNavigation()
    {
        if (!TryHideAnyCurrentMenu())
            return;
        _navHistory.Clear();
        if (IsPaused)
            IsPaused = false;
    }

    /// <summary>False when a blocking document refuses to be left.</summary>
    public static bool TryHideAnyCurrentMenu()
    {
        if (IsBlockedBy(RuntimeGameState.CurrentDocumentBlockingType))
            return false;
        CurrentMenu?.TurnOff();
        return true;
    }

    public static void SetPauseMenuState(bool isPause)
    {
        if (IsInTitleScene)
            return;
        OnPauseChange?.Invoke(isPause);
        if (isPause)
        {
            HideInGameUI();
            IsPaused = true;
        }
        else
        {
            IsPaused = false;
            ShowInGameUI();
        }
    }

    /// <summary>
    /// Ends a pause that the caller began. In a game the navigation owns the pause while it holds a menu, and brings the in-game
    /// bar back when it ends it.
    /// </summary>
    public static void ReleasePause()
    {
        if (_navHistory.Count == 0 || IsInTitleScene)
            IsPaused = false;
    }

    /// <summary>The entry for the "Menu" and "NavigateBack" inputs.</summary>
    public static void HandleInput(KnownInput input)
    {
        if (IsInputIgnored())
            return;
        switch (input)
        {
            case KnownInput.Menu when !IsInTitleScene && _navHistory.Count == 0:
                NavigateTo(PauseMenu);
                break;
            case KnownInput.Menu or KnownInput.NavigateBack:
                StepBack();
                break;
            default:
                Log.Warning($"Unsupported menu input: {input}");
                break;
        }
    }

    public static void NavigateToDocument(Document? document, DocumentBlockingType blockingType = DocumentBlockingType.Pausing)
    {
        if (document is null)
            throw new InvalidOperationException("No document provided to NavigateToDocument");
        PlayerUtils.InterruptWalk();
        KickStarter.runtimeDocuments.OpenDocument(document);

        // A page that closes resets the blocking type, so the old page must go before the new type is recorded.
        if (!IsBlockedBy(blockingType))
            RuntimeGameState.CurrentDocument.OrNull()?.GameObject.IsActive = false;
        RuntimeGameState.CurrentDocumentBlockingType = blockingType;
        NavigateTo(DocumentMenu);
    }

    /// <summary>Opens the document, or closes whichever one is open.</summary>
    public static void ToggleDocument(string title, bool evenIfInCutscene = false)
    {
        if (RuntimeGameState.IsInTextInputMode || IsInTitleScene)
            return;
        if ((evenIfInCutscene || KickStarter.stateHandler.IsInGameplay()) && !DocumentMenu.IsOn())
            NavigateToDocument(GetDocument(title));
        else if (!DocumentMenu.IsOff())
            NavigateBack();
    }

    public static void ToggleHelpDocument(bool evenIfInCutscene = false) => ToggleDocument(HelpDocumentTitle, evenIfInCutscene);

    /// <summary>Only the first call acts.</summary>
    public static void QuitGame()
    {
        if (RuntimeGameState.IsQuitting)
            return;
        RuntimeGameState.IsQuitting = true;
        SettingsResolver.GameHost?.QuitGame();
        App.Quit();
    }

    /// <summary>
    /// Without a menu on screen, a paused game could never be resumed. On the way to the title screen, only the story may open one.
    /// </summary>
    private static bool CanPauseFor(Menu menu)
    {
        if (_navHistory.Count > 0 || IsInTitleScene)
            return true;
        bool isTooLate = menu == PauseMenu && RuntimeGameState.IsReturningToMainMenu;
        return !menu.isLocked && !isTooLate && !KickStarter.sceneChanger.IsLoading();
    }

    private static bool IsBlockedBy(DocumentBlockingType blockingType) =>
        blockingType == DocumentBlockingType.PausingAndBlocking && CurrentMenu == DocumentMenu;

    private static bool IsInputIgnored() =>
        RuntimeGameState.IsInTextInputMode
        || RuntimeInk.GetIsInHintSystem()
        || RuntimeGameState.IsInitializingNewGame
        || CheckIsAnyModalMenuFading();

    private static void StepBack()
    {
        if (!IsInTitleScene || _navHistory.Count >= 2)
            NavigateBack();
        else if (RuntimeGameState.InputHandlerInfo.Settings.PhoneStyleBackFunctionality)
            QuitGame();
    }

    private static Document GetDocument(string title) =>
        KickStarter.inventoryManager.documents.AtMostOne(it => it.title == title, $"document with the title \"{title}\"")
        ?? throw new InvalidOperationException($"No document found with the title \"{title}\"");
}

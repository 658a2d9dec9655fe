using System.Collections;

namespace TLW;

/// <summary>
/// Owns the menus of the running game. Each frame it routes input to them (<see cref="CheckForInput"/>), applies their appear
/// rules and updates their elements (<see cref="UpdateAllMenus"/>), and draws them (<see cref="DrawMenus"/>).
/// </summary>
public partial class PlayerMenus : Component
{
    private readonly MenuRegistry _menus = new();
    private readonly MenuPainter _painter = new();
    private readonly MenuCrossfade _crossfade = new();
    private readonly MenuUpdater _updater;
    private readonly InteractionMenus _interactionMenus;
    private bool _areAnyPauseMenusOn;
    private bool _isInCutscene;
    private bool _lockSave;

    /// <summary>The menus get their new sizes in the next update, when verbs and items have their new names as well.</summary>
    private bool _hasLanguageChanged;

    public PlayerMenus()
    {
        _updater = new MenuUpdater(this, _menus);
        _interactionMenus = new InteractionMenus(this, _menus);
    }

    public bool isMouseOverMenu => _updater.Pointer.IsOverMenu;
    public bool isMouseOverInteractionMenu => _updater.Pointer.IsOverInteractionMenu;
    public bool isMouseOverInventory => _updater.Pointer.IsOverInventory;
    public bool canKeyboardControl => _updater.CanKeyboardControl;
    public bool interactionMenuIsOn => _interactionMenus.IsOn;
    public Menu? MouseOverMenu => _updater.Pointer.Hover.Menu;
    public MenuElement? MouseOverMenuElement => _updater.Pointer.Hover.Element;
    public int MouseOverElementSlot => _updater.Pointer.Hover.Slot;

    /// <summary>The player interaction's label, or that of the menu slot under the pointer.</summary>
    public HotspotLabelData hotspotLabelData { get; } = new();

    /// <summary>The opacity of the pause background.</summary>
    public float PauseTextureAlpha => _painter.PauseAlpha;

    /// <summary>A canvas menu that is hidden for a frame before it is put at the cursor.</summary>
    internal Menu? repositionMenu { get; private set; }
    internal InteractionMenus InteractionMenus => _interactionMenus;

    public override void OnEnable()
    {
        EventManager.OnAddSubScene += OnAddSubScene;
        EventManager.OnEnterGameState += OnEnterGameState;
        EventManager.OnExitGameState += OnExitGameState;
        EventManager.OnMouseOverMenu += OnMouseOverMenu;
        EventManager.OnChangeLanguage += OnChangeLanguage;
        EventManager.OnDocumentOpen += OnDocumentOpen;
    }

    public override void OnDisable()
    {
        EventManager.OnAddSubScene -= OnAddSubScene;
        EventManager.OnEnterGameState -= OnEnterGameState;
        EventManager.OnExitGameState -= OnExitGameState;
        EventManager.OnMouseOverMenu -= OnMouseOverMenu;
        EventManager.OnChangeLanguage -= OnChangeLanguage;
        EventManager.OnDocumentOpen -= OnDocumentOpen;
    }

    public void OnInitPersistentEngine() => RebuildMenus();

    /// <summary>Replaces the regular menus with fresh copies of a manager's definitions.</summary>
    public void RebuildMenus(MenuManager? menuManager = null)
    {
        DeselectInputBox();
        _crossfade.Cancel();
        menuManager ??= KickStarter.menuManager;
        menuManager.Upgrade();
        _painter.PauseTexture = menuManager.pauseTexture;
        _menus.Rebuild(menuManager.menus);
        UpdatePauseMenusRecord();

        CreateEventSystem();
        OnChangeLanguage(Options.GetLanguage());
        foreach (Menu menu in _menus.Regular)
            menu.Recalculate();
        EventManager.Call_OnGenerateMenus();
    }

    public void ShowEnabledOnStartMenus()
    {
        foreach (Menu menu in _menus.Regular)
            menu.EnableOnStart();
    }

    public void OnInitialiseScene()
    {
        CreateEventSystem();
        foreach (Menu menu in _menus.All)
        {
            if (!menu.isDuplicate)
                menu.AfterSceneChange();
        }
        UpdatePauseMenusRecord();
    }

    public void UpdateAllMenus()
    {
        if (_hasLanguageChanged)
        {
            _hasLanguageChanged = false;
            foreach (Menu menu in _menus.All)
                menu.Recalculate();
        }
        _interactionMenus.Refresh();
        if (_updater.UpdateAll())
            _painter.FadePauseBackground(_areAnyPauseMenusOn);
    }

    public void UpdateLoadingMenus() => _updater.UpdateLoadingMenus();

    /// <summary>Places a menu that follows the cursor, a hotspot or a character. The pointer is in GUI pixels.</summary>
    public void UpdateMenuPosition(Menu menu, Vector2 invertedMouse, bool force = false) =>
        MenuPlacement.Update(menu, invertedMouse, force);

    /// <summary>Centres a framework-drawn menu on a hotspot's icon.</summary>
    public bool MoveMenuToHotspot(Menu menu, Hotspot? hotspot) => MenuPlacement.MoveToHotspot(menu, hotspot);

    /// <summary>Centres a canvas menu on a hotspot's icon.</summary>
    public bool MoveUIMenuToHotspot(Menu menu, Hotspot? hotspot) => MenuPlacement.MoveCanvasToHotspot(menu, hotspot);

    /// <summary>Places a canvas menu in the next frame, once its content has its size, and keeps it invisible until then.</summary>
    public void RequestRepositionUpdate(Menu menu, Vector2 position) => StartRoutine(Reposition(menu, position));

    public void DrawMenus() => _painter.DrawAll(_menus.All, _inputBox.Selected);

    public void DrawLoadingMenus() => _painter.DrawLoadingMenus(_menus.Regular);

    /// <summary>The cursor that the element under the pointer asks for; -1 for none.</summary>
    public int GetElementOverCursorID() => _painter.ElementOverCursorID;

    public bool IsMouseOverMenu() => isMouseOverMenu;

    public bool IsMouseOverInventory() => isMouseOverInventory;

    public bool IsMouseOverInteractionMenu() => isMouseOverInteractionMenu;

    public bool IsInCutscene() => _isInCutscene;

    public string GetHotspotLabel() => hotspotLabelData.HotspotLabel;

    /// <summary>Whether a menu pauses the game, not counting the one given.</summary>
    public bool ArePauseMenusOn(Menu? excludingMenu = null) =>
        excludingMenu is null ? _areAnyPauseMenusOn : IsAnyBlocking(excludingMenu);

    public void UpdatePauseMenusRecord() => _areAnyPauseMenusOn = IsAnyBlocking(null);

    /// <summary>Turns all visible menus off, and this one on once they have faded out.</summary>
    public void CrossFade(Menu menuTo) => _crossfade.Begin(menuTo, _menus.Regular);

    public void CheckCrossfade(Menu fadedOut) => _crossfade.OnFadedOut(fadedOut);

    internal void CancelCrossfadeFrom(Menu turnedOn) => _crossfade.OnTurnedOn(turnedOn);

    public void DiableUIInNextFrame(Menu menu)
    {
        if (menu.runtimeCanvas is not null)
            StartRoutine(DisableUILater(menu));
    }

    /// <summary>Turns menus off at once, without their turn-off lists.</summary>
    public void ForceOffAllMenus(bool onlyPausing = false)
    {
        foreach (Menu menu in _menus.All)
        {
            if (!onlyPausing || menu.IsBlocking())
                menu.ForceOff(true);
        }
    }

    public void SetManualSaveLock(bool state) => _lockSave = state;

    public static bool IsSavingLocked(Action? actionToIgnore = null, bool showDebug = false)
    {
        string? reason = FindConversationSaveLock();
        if (reason is null && KickStarter.actionListManager.IsGameplayBlocked(actionToIgnore))
            return true;
        if (KickStarter.playerMenus._lockSave)
            reason ??= "saving has been manually locked";
        if (reason is not null && showDebug)
            TLWDebug.LogWarning($"Cannot save at this time - {reason}.");
        return reason is not null;
    }

    /// <summary>Lays everything out again, after the screen's size or shape has changed.</summary>
    public void RecalculateAll()
    {
        KickStarter.mainCamera?.RecalculateRects();
        foreach (Menu menu in _menus.All)
            menu.Recalculate();
    }

    /// <summary>Also brings back what was dragged to where a smaller window no longer reaches.</summary>
    internal void OnScreenChanged()
    {
        RecalculateAll();
        foreach (Menu menu in _menus.All)
        {
            if (menu.dragOffset != Vector2.Zero)
                menu.SetDragOffset(menu.dragOffset, MenuSpace.PlayableArea);
        }
    }

    public static void ResetInventoryBoxes() => KickStarter.Optional.playerMenus?.RecalculateMenusWith<MenuItemSlots>();

    public void RefreshDialogueOptions() => RecalculateMenusWith<MenuDialogList>();

    /// <summary>Has every crafting element work out its output.</summary>
    public static void CreateRecipe()
    {
        foreach (MenuCrafting crafting in GetMenus(true).SelectMany(static menu => menu.elements).OfType<MenuCrafting>())
            crafting.SetOutput();
    }

    public void ClearParents()
    {
        foreach (Menu menu in _menus.All)
            menu.ClearParent();
    }

    public void PreScreenshotBackup()
    {
        foreach (Menu menu in _menus.All)
            menu.PreScreenshotBackup();
    }

    public void PostScreenshotBackup()
    {
        foreach (Menu menu in _menus.All)
            menu.PostScreenshotBackup();
    }

    public MainData SaveMainData(MainData mainData) => MenuSaveState.Save(_menus.Regular, mainData);

    public void LoadMainData(MainData mainData) => MenuSaveState.Load(_menus.Regular, mainData);

    private static string? FindConversationSaveLock()
    {
        const string IsActive = "a Conversation is active";
        GameState state = KickStarter.stateHandler.gameState;
        Conversation? conversation = KickStarter.playerInput.activeConversation.OrNull();
        if (state == GameState.Paused && KickStarter.playerInput.IsInConversation())
            return IsActive;
        if (state != GameState.DialogOptions)
            return null;
        if (!KickStarter.settingsManager.allowGameplayDuringConversations || conversation?.HasActionListOverride() == true)
            return IsActive;
        return conversation is { isTimed: true } ? "a timed Conversation is active" : null;
    }

    private static IEnumerator DisableUILater(Menu menu)
    {
        yield return null;
        if (!menu.IsEnabled())
            menu.DisableUI();
    }

    private IEnumerator Reposition(Menu menu, Vector2 position)
    {
        repositionMenu = menu;
        menu.canvasGroup?.Alpha = 0;
        yield return null;
        menu.SetCentre(position);
        menu.canvasGroup?.Alpha = 1;
        if (repositionMenu == menu)
            repositionMenu = null;
    }

    private bool IsAnyBlocking(Menu? excludingMenu)
    {
        foreach (Menu menu in _menus.All)
        {
            if (menu != excludingMenu && menu.IsEnabled() && menu.IsBlocking())
                return true;
        }
        return false;
    }

    private void RecalculateMenusWith<T>()
    {
        foreach (Menu menu in _menus.All)
        {
            if (menu.elements.Exists(static element => element is T))
                menu.Recalculate();
        }
    }

    private void OnAddSubScene(SubScene subScene)
    {
        foreach (Menu menu in _menus.All)
        {
            if (menu.menuSource != MenuSource.FerrowUiInScene)
                continue;
            menu.LoadFerrowUI();
            menu.Initalise();
        }
        UpdatePauseMenusRecord();
    }

    private void OnEnterGameState(GameState state)
    {
        if (state != GameState.Cutscene)
            return;
        SetInCutscene(true);

        // Menus that appear with the cutscene turned on before it was announced, when keys could not drive them yet.
        FindFirstSelectedElement(null, true);
    }

    private void OnExitGameState(GameState state)
    {
        if (state != GameState.Cutscene)
            return;
        SetInCutscene(false);
        FindFirstSelectedElement(null, true);
    }

    private void SetInCutscene(bool isInCutscene)
    {
        _isInCutscene = isInCutscene;
        foreach (Menu menu in _menus.All)
        {
            if (!menu.IsOff())
                menu.UpdateInteractability();
        }
    }

    private void OnChangeLanguage(int language)
    {
        foreach (MenuElement element in _menus.All.SelectMany(static menu => menu.elements))
            element.UpdateLabel(language);
        _hasLanguageChanged = true;
    }

    private void OnDocumentOpen(DocumentInstance document) => RecalculateAll();

    private void OnMouseOverMenu(Menu menu, MenuElement? element, int slot)
    {
        // The keyboard selection plays its own hover sound.
        if (element is null || menu.CanCurrentlyKeyboardControl(KickStarter.stateHandler.gameState))
            return;
        if (MenuInputRouter.RespondsToHover(menu, element))
            MenuElement.PlaySound(element.GetHoverSound(slot));
    }
}

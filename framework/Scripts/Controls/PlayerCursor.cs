namespace TLW;

/// <summary>
/// Shows what a click will do, and owns the selected verb. <see cref="UpdateCursor"/> decides on visibility and reads the
/// cycling input; <see cref="DrawCursor"/> chooses and presents the image once the frame's hotspot and menus are known.
/// </summary>
public class PlayerCursor : Component
{
    /// <summary>The value of <see cref="SelectedCursor"/> while no verb is selected.</summary>
    public const int NoVerb = -1;

    /// <summary>The value of <see cref="SelectedCursor"/> while an inventory item is selected.</summary>
    public const int ItemCursor = -2;

    private const int NotSet = -10;

    /// <summary>The selected verb's index in the cursor manager's icons; negative when there is none.</summary>
    public int selectedCursor = NotSet;

    /// <summary>The menu that the cursor is confined to.</summary>
    public Menu? limitCursorToMenu;

    private readonly CursorPresenter _presenter = new();
    private bool _showCursor;
    private bool _contextCycleExamine;
    private int _manualCursorID = -1;
    private GameObject? _uiCursor;

    /// <summary>Hides the cursor in every game state.</summary>
    public bool ForceOffCursor { get; set; }

    public Menu? LimitCursorToMenu
    {
        get => limitCursorToMenu;
        set => limitCursorToMenu = value;
    }

    public int SelectedCursor
    {
        get => selectedCursor;
        set
        {
            if (selectedCursor == value)
                return;
            selectedCursor = value;
            if (value >= 0 && Settings.CanSelectItems(false) && InvInstance.IsValid(Inventory.SelectedInstance))
                Inventory.SetNull();
            EventManager.Call_OnChangeCursorMode(value);
        }
    }

    /// <summary>Whether a click on the active hotspot examines it, when right clicks cycle between use and examine.</summary>
    public bool ContextCycleExamine
    {
        get
        {
            if (ActiveHotspot is not { } hotspot || !hotspot.HasContextLook())
                return false;
            return !hotspot.HasContextUse() || (RightClickCyclesModes && _contextCycleExamine);
        }
    }

    private static CursorManager Cursors => KickStarter.cursorManager;
    private static SettingsManager Settings => KickStarter.settingsManager;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    private static Hotspot? ActiveHotspot => KickStarter.playerInteraction.GetActiveHotspot();
    private static bool RightClickCyclesModes => Cursors.lookUseCursorAction == LookUseCursorAction.RightClickCyclesModes;

    public override void OnEnable() => EventManager.OnChangeLanguage += OnChangeLanguage;

    public override void OnDisable() => EventManager.OnChangeLanguage -= OnChangeLanguage;

    public void OnInitialiseScene()
    {
        if (Cursors.cursorDisplay != CursorDisplay.Never && Cursors.allowMainCursor && !Cursors.pointerIcon.texture.Alive())
            TLWDebug.LogWarning("Main cursor has no texture - please assign one in the Cursor Manager.");

        // This also runs after a load within the same scene, where the cursor object still exists.
        if (Cursors.cursorRendering == CursorRendering.FerrowUI && !_uiCursor.Alive())
            CreateUICursor();
        ResetSelectedCursor();
    }

    public void UpdateCursor()
    {
        _showCursor = !ForceOffCursor && IsShownInGameState();
        if (CanCurrentlyCycleCursor())
            DetectCycling();
    }

    public void DrawCursor()
    {
        if (!_showCursor || (KickStarter.playerInput.cursorIsLocked && Settings.hideLockedCursor))
        {
            _presenter.Hide();
            return;
        }
        SelectedCursor = CursorChoice.GetSelectedCursor(selectedCursor);
        _presenter.Show(CursorChoice.GetImage(this, _manualCursorID));
    }

    /// <summary>Overrides this frame's visibility; <see cref="ForceOffCursor"/> hides the cursor for longer.</summary>
    public void SetCursorVisibility(bool state) => _showCursor = state;

    public Texture? GetCurrentCursorTexture() => _presenter.CurrentTexture;

    public void SetHardwareCursor(Texture? texture, Vector2 clickOffset) => _presenter.SetHardwareCursor(texture, clickOffset);

    public void SetUICursor(Texture? texture, Vector2 clickOffset) => _presenter.SetUICursor(texture, clickOffset);

    public int GetSelectedCursor() => selectedCursor;

    public int GetSelectedCursorID() => GetSelectedIcon()?.id ?? -1;

    /// <summary>The verb that labels name: the selected one or, where the cursor cycles over a target, that which it stands on.</summary>
    internal int GetNamedVerbID() =>
        Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot
            ? KickStarter.playerInteraction.GetActiveUseButtonIconID()
            : GetSelectedCursorID();

    public CursorIcon? GetSelectedIcon() =>
        selectedCursor >= 0 && selectedCursor < Cursors.cursorIcons.Count ? Cursors.cursorIcons[selectedCursor] : null;

    public void SetCursor(CursorIcon icon)
    {
        Inventory.SetNull();
        SelectedCursor = Cursors.cursorIcons.IndexOf(icon);
    }

    public void SetCursorFromID(int ID)
    {
        if (
            Settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot
            && Cursors.GetCursorIconFromID(ID) is { } icon
        )
            SetCursor(icon);
    }

    /// <summary>Sets the icon that is shown with the custom-script interaction method.</summary>
    public void SetSelectedCursorID(int ID) => _manualCursorID = ID;

    public void ResetSelectedCursor() => SelectedCursor = NoVerb;

    /// <summary>Whether a click means walking, in a game where the player first chooses a verb.</summary>
    public virtual bool IsInWalkMode()
    {
        if (Settings.interactionMethod != TLW_InteractionMethod.ChooseInteractionThenHotspot || !Cursors.allowWalkCursor)
            return false;
        return selectedCursor == NoVerb
            || (Cursors.syncWalkCursorWithInteraction && GetSelectedIcon()?.id == Cursors.walkCursor_ID);
    }

    /// <summary>Steps forward through the ring: no verb, each verb, the last selected item.</summary>
    public void CycleCursors() => Cycle(1);

    public void CycleCursorsBack() => Cycle(-1);

    private static void OnChangeLanguage(int language)
    {
        foreach (CursorIcon icon in Cursors.cursorIcons)
            icon.UpdateLabel(language);
    }

    private static bool IsShownInGameState()
    {
        bool isTouch = Settings.inputMethod == InputMethod.TouchScreen;
        return KickStarter.stateHandler.gameState switch
        {
            GameState.Cutscene => Cursors.waitIcon.texture.Alive(),
            GameState.Paused when isTouch => Cursors.cursorDisplay != CursorDisplay.Never,
            GameState.Paused => !KickStarter.menuManager.keyboardControlWhenPaused,
            GameState.DialogOptions when !isTouch => !KickStarter.menuManager.keyboardControlWhenDialogOptions,
            _ => !(Cursors.hideCursorWhenDraggingMoveables && KickStarter.playerInput.dragState == DragState.Moveable),
        };
    }

    private static bool CanCurrentlyCycleCursor() =>
        KickStarter.stateHandler.IsInGameplay() || (KickStarter.stateHandler.IsPaused() && Cursors.allowCursorCyclingWhenPaused);

    /// <summary>1 for the next entry, -1 for the previous one, 0 without cycling input.</summary>
    private static int ReadCycleDirection(bool rightClickCycles)
    {
        PlayerInput input = KickStarter.playerInput;
        if (rightClickCycles && input.GetMouseState() == MouseState.RightClick)
        {
            input.ResetMouseClick();
            return 1;
        }
        if (input.InputGetButtonDown("CycleCursors"))
            return 1;
        return input.InputGetButtonDown("CycleCursorsBack") ? -1 : 0;
    }

    private void DetectCycling()
    {
        if (Settings.interactionMethod == TLW_InteractionMethod.ContextSensitive)
            DetectContextCycling();
        else if (Settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot)
        {
            if (ReadCycleDirection(Cursors.cycleCursors) is not 0 and int direction)
                Cycle(direction);
        }
        else if (Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot)
        {
            // Away from hotspots and items a right click keeps its other meanings, such as deselecting the item.
            bool hasTarget = ActiveHotspot != null || InvInstance.IsValid(Inventory.HoverInstance);
            int direction = ReadCycleDirection(hasTarget);
            if (direction > 0)
                KickStarter.playerInteraction.SetNextInteraction();
            else if (direction < 0)
                KickStarter.playerInteraction.SetPreviousInteraction();
        }
    }

    private void DetectContextCycling()
    {
        if (!RightClickCyclesModes || KickStarter.playerInput.GetMouseState() != MouseState.RightClick)
            return;
        if (ActiveHotspot is { } hotspot && hotspot.HasContextUse() && hotspot.HasContextLook())
        {
            _contextCycleExamine = !_contextCycleExamine;
            KickStarter.playerInput.ResetMouseClick();
        }
    }

    private void Cycle(int direction)
    {
        if (ActiveHotspot?.IsSingleInteraction() == true)
            return;

        List<CursorIcon> icons = Cursors.cursorIcons;
        bool leavesItem = InvInstance.IsValid(Inventory.SelectedInstance);
        if (leavesItem)
            Inventory.SetNull();
        else if (direction < 0 && selectedCursor < 0 && TryReselectItem())
            return;

        bool startsAtEnd = leavesItem || (direction < 0 && selectedCursor < 0);
        int index = (startsAtEnd ? icons.Count : Math.Clamp(selectedCursor, NoVerb, icons.Count)) + direction;
        while (index >= 0 && index < icons.Count && icons[index].dontCycle)
            index += direction;

        if (index < icons.Count)
            SelectedCursor = index;
        else if (leavesItem || !TryReselectItem())
            ResetSelectedCursor();
    }

    private bool TryReselectItem()
    {
        if (!Settings.cycleInventoryCursors)
            return false;
        Inventory.ReselectLastItem();
        if (!InvInstance.IsValid(Inventory.SelectedInstance))
            return false;
        SelectedCursor = ItemCursor;
        return true;
    }

    private void CreateUICursor()
    {
        if (!Cursors.uiCursorPrefab.Alive())
        {
            TLWDebug.LogWarning(
                "No interface cursor template is assigned in the Cursor Manager - Ferrow UI cursor rendering will not work correctly."
            );
            return;
        }
        _uiCursor = Cursors.uiCursorPrefab.Copy();
        _uiCursor.Name = Cursors.uiCursorPrefab.Name;
        _uiCursor.IsActive = true;
    }
}

using static Corvel.HotspotInteractionTooltipLogic;

namespace Corvel;

/// <summary>
/// The input handler for controllers. It has two modes, and the stick that was moved last chooses between them. In cursor
/// mode the face buttons run the verbs of the hotspot under a simulated cursor; in direct mode the cursor is hidden and the
/// player is steered. Menus force direct mode and are navigated by selection.
/// </summary>
public sealed class GamepadInputHandler : InputHandler
{
    private const int InteractionTooltip_Item = 45;
    private const int InteractionTooltip_Hotspot = -20;
    private const int InteractionTooltip_Button = 26;
    private const float CursorSpeedDownAmount = -0.4f;
    private const float CursorSpeedUpAmount = 0.62f;
    private const float PlayeStartCursorYOffset = 110;

    /// <summary>The arrow keys steer the player, so they must not page the inventory too.</summary>
    private static readonly string[] ShiftControlsToIgnore = ["upArrow", "downArrow", "leftArrow", "rightArrow"];

    private readonly HashSet<Hotspot> _reportedHotspots = [];
    private Vector2? _cursorPosToReturnTo;
    private bool _wasCursorVisibleOnMenuShow;
    private InvInstance? _lastSelectedCursorItem;
    private float _currentCursorSpeed;
    private Vector2 _moveStick;

    public static bool IsCursorMode => KickStarter.cursorManager.cursorDisplay == CursorDisplay.Always;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInteraction Interaction => KickStarter.playerInteraction;

    public override void OnHandlerCreated()
    {
        base.OnHandlerCreated();
        _currentCursorSpeed = Settings.simulatedCursorMoveSpeed;
        EventManager.OnSetPlayer += OnSetPlayer;
        HideHotspotIconsDuringWalks();
        EventManager.OnAfterChangeScene += _ => KeepRunningInDirectMode();
        LanguageSelectorUILogic.OnShow += Select;
        SaveUILogic.OnShow += Select;
        OptionsUILogic.OnShow += display =>
        {
            display.ShowCursorSpeed = true;
            Select(OptionsUILogic.Instance?.cursorSpeedSlider?.GameObject);
        };
        DocumentBehaviour.OnDocumentShow += page => Select(page.DefaultSelectionObject);
        OptionsUILogic.CursorSpeedUpdated += speed => _currentCursorSpeed = speed;
    }

    public override void OnHandlerStarted()
    {
        base.OnHandlerStarted();
        SetCursorMode(false, isOverride: true);
        HookUpControls();

        EventManager.OnBeforeChangeScene += _ => SetCursorMode(false);
        EventManager.OnHotspotReach += (hotspot, _) => SetCursorToHotspot(hotspot);
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        EventManager.OnMenuTurnOff += OnMenuTurnOff;
        RuntimeMenu.OnNavigatedTo += OnNavigatedTo;
        RuntimeMenu.OnNavigatedBack += OnNavigatedBack;
        EventManager.OnInventoryHover += (_, hovered) => OnInventoryHover(hovered);
        EventManager.OnHotspotAutoPosChange += OnLabelMoved;
        EventManager.OnInventorySelect += _ => UpdateTooltip(Usage.Hide);
        EventManager.OnHotspotSelect += hotspot => OnHotspotHover(hotspot, isOver: true);
        EventManager.OnHotspotDeselect += hotspot => OnHotspotHover(hotspot, isOver: false);
        RuntimeMenu.OnPauseChange += OnPauseChange;
        RunAutomationCommand.AutomationInitialized += OnAutomationInitialized;
    }

    public override void UpdateTooltip(Usage usage, Hotspot? hotspot = null, InvItem? item = null)
    {
        if (usage == Usage.OverHotspot)
            ShowHotspotTooltip(hotspot!);
        else
            UpdateMenuTooltip(usage, item, isForGamepad: true, InteractionTooltip_Item, InteractionTooltip_Button);
    }

    protected override void OnShiftVertical(bool isUp, InputContext context) { }

    protected override void OnShiftHorizontal(bool isLeft, InputContext context)
    {
        if (!ShiftControlsToIgnore.Contains(context.Control.Name))
            ShiftInventory(isLeft);
    }

    // ---- Sticks and buttons ----

    private void HookUpControls()
    {
        KnownInput[] commands =
        [
            KnownInput.CommandWest,
            KnownInput.CommandNorth,
            KnownInput.CommandEast,
            KnownInput.CommandSouth,
        ];
        foreach (KnownInput command in commands)
            Controls.GetInputAction(command)?.Performed += _ => HandleCommand(command);
        HookUpCursorSpeed(KnownInput.CursorSpeedUp, CursorSpeedUpAmount);
        HookUpCursorSpeed(KnownInput.CursorSpeedDown, CursorSpeedDownAmount);
        Controls.GetInputAction(KnownInput.Vertical)?.Started += PageConversation;
        Controls.GetInputAction(KnownInput.LeftStick)?.Performed += OnCursorStick;
        Controls.GetInputAction(KnownInput.RightStick)?.Performed += OnMoveStick;
        Input.Updated += ClearSelectionInGameplay;
    }

    protected override void RestoreMovementMethod(MovementMethod atStart) => ApplyMode(IsCursorMode);

    private void HookUpCursorSpeed(KnownInput input, float amount)
    {
        Controls.GetInputAction(input)?.Performed += _ => UpdateCursorSpeed(isPress: true, amount);
        Controls.GetInputAction(input)?.Canceled += _ => UpdateCursorSpeed(isPress: false, amount);
    }

    private void OnMoveStick(InputContext context)
    {
        _moveStick = context.Value2;
        if (!Maths.Same(_moveStick, Vector2.Zero))
            SetCursorMode(false);
    }

    private void OnCursorStick(InputContext context)
    {
        if (Maths.Same(_moveStick, Vector2.Zero) && !Maths.Same(context.Value2, Vector2.Zero))
            SetCursorMode(true);
    }

    private void UpdateCursorSpeed(bool isPress, float amount)
    {
        if (IsCursorMode && GameState != GameState.DialogOptions)
            Settings.simulatedCursorMoveSpeed = isPress ? _currentCursorSpeed + amount : _currentCursorSpeed;
    }

    private void HandleCommand(KnownInput input)
    {
        if (
            !IsCursorMode
            || Inventory.hoverItem is not null
            || CurrentHotspot is not { } hotspot
            || !RuntimeMenu.HotspotMenu.IsOn()
        )
            return;
        if (Inventory.SelectedItem is not null)
        {
            if (input == KnownInput.CommandEast)
                Interaction.UseInventoryOnHotspot(hotspot, Inventory.SelectedInstance, requireCarry: true);
        }
        else if (interactUIs.SingleOrDefault(entry => entry.IsActive && entry.Input == input) is { } verb)
        {
            if (hotspot.useButtons.SingleOrDefault(button => button.iconID == verb.IconId) is not null)
                Interaction.UseHotspot(hotspot, verb.IconId);
        }
        else if (input == KnownInput.CommandSouth)
            UpdateTooltip(Usage.OverHotspot, hotspot);
    }

    /// <summary>Pushing past the first or last visible option turns the page.</summary>
    private static void PageConversation(InputContext context)
    {
        if (GameState != GameState.DialogOptions || KickStarter.playerInput.activeConversation is not { } conversation)
            return;
        MenuDialogList list = RuntimeMenu.conversationList;
        bool isUp = context.Value > 0;
        if (conversation.options.Count > list.maxSlots && list.IsSelectedByEventSystem(isUp ? 0 : list.maxSlots - 1))
            ShiftConversation(isUp);
    }

    // ---- The two modes ----

    private void SetCursorMode(bool isCursorMode, bool isOverride = false)
    {
        if (!isOverride && !CanSwitchTo(isCursorMode))
            return;
        if (KickStarter.player is { } player)
        {
            PlayerUtils.StopPlayerMoving();
            SetCursorPosToPlayer(player);
        }

        if (isCursorMode)
            EnterCursorMode();
        else
            EnterDirectMode();
    }

    private static bool CanSwitchTo(bool isCursorMode) =>
        isCursorMode != IsCursorMode
        && GameState is not (GameState.DialogOptions or GameState.Paused)
        && !(isCursorMode && SettingsResolver.IsInTitleScreenScene);

    private void EnterDirectMode()
    {
        ApplyMode(isCursorMode: false);
        SetCursorLock(true);
        _lastSelectedCursorItem = Inventory.SelectedInstance;
        Inventory.SetNull();
        SetHotspotIconsVisibility(false);
        Interaction.SetActiveHotspot(null);
        UpdateHotspotMenu(false);
    }

    private void EnterCursorMode()
    {
        SetCursorLock(false);
        bool isOverHotspot = CurrentHotspot is not null && Interaction.IsMouseOverHotspot();
        if (!isOverHotspot)
        {
            UpdateHotspotMenu(false);
            Interaction.SetActiveHotspot(null);
        }
        ApplyMode(isCursorMode: true);
        SetHotspotIconsVisibility(true);
        if (isOverHotspot)
            SetIconVisibility(CurrentHotspot, false);

        if (_cursorPosToReturnTo is { } position)
            SetCursorPos(position);
        _cursorPosToReturnTo = null;

        // The story may have taken the item meanwhile, or another player may be current.
        if (Inventory.IsCarryingItem(_lastSelectedCursorItem))
            Inventory.SelectItem(_lastSelectedCursorItem, SelectItemMode.Use);
    }

    private static void ApplyMode(bool isCursorMode)
    {
        Settings.movementMethod = isCursorMode ? MovementMethod.PointAndClick : MovementMethod.Direct;
        Settings.hotspotDetection = isCursorMode ? HotspotDetection.MouseOver : HotspotDetection.CustomScript;
        KickStarter.cursorManager.cursorDisplay = isCursorMode ? CursorDisplay.Always : CursorDisplay.Never;
        KickStarter.player?.runningLocked = isCursorMode ? PlayerMoveLock.Free : PlayerMoveLock.AlwaysRun;
        RuntimeMenu.HotspotMenu.appearType = isCursorMode ? AppearType.OnHotspot : AppearType.Manual;
    }

    private void OnSetPlayer(Player player)
    {
        player.autoStickToNavMesh = true;
        player.GameObject.EnsureComponent<Body2D>(body => body.IsKinematic = true, throwInRuntime: false);
        SetCursorMode(false);
        KeepRunningInDirectMode();
    }

    private static void KeepRunningInDirectMode()
    {
        if (!IsCursorMode)
            KickStarter.player?.runningLocked = PlayerMoveLock.AlwaysRun;
    }

    /// <summary>The end of an automated playthrough sets the hotspot label up as for a mouse.</summary>
    private static void OnAutomationInitialized()
    {
        if (!RuntimeGameState.IsInAutomationMode)
            ApplyMode(IsCursorMode);
    }

    private static void SetCursorLock(bool isLock)
    {
        if (Cursor.IsLocked == isLock)
            return;
        Cursor.IsLocked = isLock;
        Cursor.IsVisible = !isLock;
    }

    private static void SetCursorPos(Vector2 pos) => KickStarter.playerInput.SetSimulatedCursorPosition(pos);

    private static void SetCursorToHotspot(Hotspot hotspot)
    {
        if (KickStarter.mainCamera?.attachedCamera is { } camera)
            SetCursorPos(camera.Camera.WorldToScreen(hotspot.GetIconPosition()).AsVector2());
    }

    private static void SetCursorPosToPlayer(Player player)
    {
        if (Camera.Main is { } camera)
            SetCursorPos(camera.WorldToScreen(player.Transform.Position).AsVector2() + new Vector2(0, PlayeStartCursorYOffset));
    }

    // ---- Menus ----

    private void DirectMenuMode(bool isEnter)
    {
        if (isEnter)
        {
            _wasCursorVisibleOnMenuShow = IsCursorMode;
            _cursorPosToReturnTo = IsCursorMode ? KickStarter.playerInput.GetMousePosition() : null;
            if (IsCursorMode)
                SetCursorMode(false, isOverride: true);
            return;
        }

        HotspotLabelData.ResetPosition();
        if (_wasCursorVisibleOnMenuShow && !SettingsResolver.IsInTitleScreenScene)
            SetCursorMode(true, isOverride: true);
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
        if (isPlaying && IsCursorMode && !RuntimeGameState.IsInTextInputMode)
            Select(null);
    }

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        if (menu != RuntimeMenu.ConversationMenu)
            return;
        DirectMenuMode(true);
        HandleMenu(menu);
    }

    private void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        if (menu == RuntimeMenu.ConversationMenu && !SettingsResolver.IsInTitleScreenScene)
            DirectMenuMode(false);
    }

    private void OnNavigatedTo(Menu menu, int depth)
    {
        if (depth == 1 && !SettingsResolver.IsInTitleScreenScene)
            DirectMenuMode(true);
        HandleMenu(menu);
    }

    private void OnNavigatedBack(Menu? menu, int depth)
    {
        if (depth == 0)
            DirectMenuMode(false);
        else
            HandleMenu(menu!);
    }

    private static void OnPauseChange(bool isPaused)
    {
        if (isPaused)
            UpdateHotspotMenu(false);
    }

    // ---- The hotspot label ----

    private static void UpdateHotspotMenu(bool isShow, bool isAnimate = true)
    {
        Menu menu = RuntimeMenu.HotspotMenu;
        if (menu.appearType != AppearType.Manual)
            return;
        if (isShow)
            menu.TurnOn(isAnimate);
        else
            menu.TurnOff(isAnimate);
    }

    private static void OnHotspotHover(Hotspot hotspot, bool isOver)
    {
        if (!IsCursorMode)
            return;
        HotspotLabelData.ResetPosition();
        SetIconVisibility(hotspot, !isOver);
        UpdateHotspotMenu(isOver);
    }

    private static void OnInventoryHover(InvInstance? hovered)
    {
        if (hovered is null)
            CurrentHotspot?.Select();
        else if (RuntimeGameState.ExtendedSaveState.ExaminesUntilItemTooltipIsHidden > 0)
            UpdateHotspotMenu(true);
    }

    private void OnLabelMoved(HotspotLabelData label)
    {
        if (Inventory.hoverItem is not null)
            return;
        if (label.Hotspot.Alive())
            UpdateTooltip(Inventory.SelectedItem is null ? Usage.OverHotspot : Usage.Hide, label.Hotspot);
        else if (!string.IsNullOrWhiteSpace(label.HotspotLabel))
            UpdateTooltip(Usage.OverButton);
    }

    /// <summary>This runs inside the framework's frame loop, where an exception would cost the rest of the frame.</summary>
    private void ShowHotspotTooltip(Hotspot hotspot)
    {
        try
        {
            Tooltip?.ForHotspot(hotspot, InteractionTooltip_Hotspot, isForGamepad: true);
        }
        catch (Exception exception) when (exception is NotImplementedException or ArgumentOutOfRangeException)
        {
            Tooltip?.NoTooltip(InteractionTooltip_Hotspot);
            if (_reportedHotspots.Add(hotspot))
                Log.Error($"Cannot show the interactions of \"{hotspot.Name}\": {exception.Message}", hotspot);
        }
    }
}

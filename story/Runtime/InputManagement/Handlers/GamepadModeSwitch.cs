using static Corvel.HotspotIcons;

namespace Corvel;

/// <summary>
/// Switches a controller between cursor mode (point and click with a simulated cursor) and direct mode (no cursor, the stick
/// steers the player). The mode itself lives in the framework's settings; this class keeps what returns with the cursor.
/// </summary>
internal sealed class GamepadModeSwitch
{
    private const float PlayeStartCursorYOffset = 110;

    private Vector2? _cursorPosToReturnTo;
    private bool _wasCursorVisibleOnMenuShow;
    private InvInstance? _lastSelectedCursorItem;

    public static bool IsCursorMode => KickStarter.cursorManager.cursorDisplay == CursorDisplay.Always;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInteraction Interaction => KickStarter.playerInteraction;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;

    public void OnHandlerCreated()
    {
        EventManager.OnSetPlayer += OnSetPlayer;
        EventManager.OnAfterChangeScene += _ => KeepRunningInDirectMode();
    }

    public void OnHandlerStarted()
    {
        SetCursorMode(false, isOverride: true);
        EventManager.OnBeforeChangeScene += _ => SetCursorMode(false);
        EventManager.OnHotspotReach += (hotspot, _) => SetCursorToHotspot(hotspot);
        RunAutomationCommand.AutomationInitialized += OnAutomationInitialized;
    }

    /// <summary>Without <paramref name="isOverride"/>, a pause or a conversation keeps the mode, and the title screen has no cursor.</summary>
    public void SetCursorMode(bool isCursorMode, bool isOverride = false)
    {
        if (!isOverride && !CanSwitchTo(isCursorMode))
            return;
        if (KickStarter.player is { } player)
        {
            PlayerUtils.InterruptWalk();
            SetCursorPosToPlayer(player);
        }

        if (isCursorMode)
            EnterCursorMode();
        else
            EnterDirectMode();
    }

    /// <summary>Forces direct mode for a menu, and afterwards restores the cursor if there was one.</summary>
    public void DirectMenuMode(bool isEnter)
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
        if (_wasCursorVisibleOnMenuShow && !IsCursorMode && !SettingsResolver.IsInTitleScreenScene)
            SetCursorMode(true, isOverride: true);
    }

    /// <summary>Writes the framework settings that make up a mode.</summary>
    public static void ApplyMode(bool isCursorMode)
    {
        Settings.movementMethod = isCursorMode ? MovementMethod.PointAndClick : MovementMethod.Direct;
        Settings.hotspotDetection = isCursorMode ? HotspotDetection.MouseOver : HotspotDetection.CustomScript;
        KickStarter.cursorManager.cursorDisplay = isCursorMode ? CursorDisplay.Always : CursorDisplay.Never;
        KickStarter.player?.runningLocked = isCursorMode ? PlayerMoveLock.Free : PlayerMoveLock.AlwaysRun;
        RuntimeMenu.HotspotMenu.appearType = isCursorMode ? AppearType.OnHotspot : AppearType.Manual;
    }

    /// <summary>Switches the hotspot label, unless the framework does so itself, as in cursor mode.</summary>
    public static void UpdateHotspotMenu(bool isShow, bool isAnimate = true)
    {
        Menu menu = RuntimeMenu.HotspotMenu;
        if (menu.appearType != AppearType.Manual)
            return;
        if (isShow)
            menu.TurnOn(isAnimate);
        else
            menu.TurnOff(isAnimate);
    }

    private static bool CanSwitchTo(bool isCursorMode) =>
        isCursorMode != IsCursorMode
        && KickStarter.stateHandler.gameState is not (GameState.DialogOptions or GameState.Paused)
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
        Hotspot? hotspot = Interaction.GetActiveHotspot();
        bool isOverHotspot = hotspot is not null && Interaction.IsMouseOverHotspot();
        if (!isOverHotspot)
        {
            UpdateHotspotMenu(false);
            Interaction.SetActiveHotspot(null);
        }
        ApplyMode(isCursorMode: true);
        SetHotspotIconsVisibility(true);
        if (isOverHotspot)
            SetIconVisibility(hotspot, false);

        if (_cursorPosToReturnTo is { } position)
            SetCursorPos(position);
        _cursorPosToReturnTo = null;

        // The story may have taken the item meanwhile, or another player may be current.
        if (Inventory.IsCarryingItem(_lastSelectedCursorItem))
            Inventory.SelectItem(_lastSelectedCursorItem, SelectItemMode.Use);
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
}

/*
 * Translates controller input into mode changes, hotspot verbs, inventory and conversation paging,
 * and tooltips. OnHandlerCreated notes the normal cursor speed and hooks the parts that exist from
 * the beginning; OnHandlerStarted then subscribes to the controls and the framework's events. From
 * there everything runs in callbacks: the sticks set the mode, hover events show or hide the
 * hotspot menu, and HandleCommand acts only while that menu is on. The mode itself is read from
 * GamepadModeSwitch, so most callbacks check IsCursorMode first.
 */
using static Corvel.HotspotInteractionTooltipLogic;

namespace Corvel;

/// <summary>
/// The input handler for controllers. The stick that was moved last chooses the mode of the <see cref="GamepadModeSwitch"/>. In
/// cursor mode the face buttons run the verbs of the hotspot under the cursor. <see cref="GamepadMenuFocus"/> handles the menus.
/// </summary>
public sealed class GamepadInputHandler : InputHandler
{
    private const int InteractionTooltip_Item = 45;
    private const int InteractionTooltip_Hotspot = -20;
    private const int InteractionTooltip_Button = 26;
    /// <summary>
    /// Both amounts are added to the normal cursor speed while their control is pressed.
    /// </summary>
    private const float CursorSpeedDownAmount = -0.4f;
    private const float CursorSpeedUpAmount = 0.62f;

    /// <summary>The arrow keys steer the player, so they must not page the inventory too.</summary>
    private static readonly string[] _shiftControlsToIgnore = ["upArrow", "downArrow", "leftArrow", "rightArrow"];

    private readonly GamepadModeSwitch _modeSwitch = new();
    /// <summary>
    /// Hotspots whose tooltip failure has been logged, so that a tooltip refreshed again and again
    /// logs its error once per hotspot.
    /// </summary>
    private readonly HashSet<Hotspot> _reportedHotspots = [];
    /// <summary>
    /// The normal speed, kept apart from the setting, which holds the raised or lowered value
    /// during a press.
    /// </summary>
    private float _currentCursorSpeed;
    /// <summary>
    /// The last value reported by the right stick; OnCursorStick uses it to give that stick
    /// precedence.
    /// </summary>
    private Vector2 _moveStick;

    public static bool IsCursorMode => GamepadModeSwitch.IsCursorMode;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInteraction Interaction => KickStarter.playerInteraction;

    public override void OnHandlerCreated()
    {
        base.OnHandlerCreated();
        _currentCursorSpeed = Settings.simulatedCursorMoveSpeed;
        _modeSwitch.OnHandlerCreated();
        GamepadMenuFocus.OnHandlerCreated();
        HotspotIcons.HookUp();
        // A new speed from the options becomes the base for later presses and releases.
        OptionsUILogic.CursorSpeedUpdated += speed => _currentCursorSpeed = speed;
    }

    public override void OnHandlerStarted()
    {
        base.OnHandlerStarted();
        _modeSwitch.OnHandlerStarted();
        new GamepadMenuFocus(_modeSwitch).OnHandlerStarted();
        HookUpControls();

        EventManager.OnInventoryHover += (_, hovered) => OnInventoryHover(hovered);
        EventManager.OnHotspotAutoPosChange += OnLabelMoved;
        EventManager.OnInventorySelect += _ => UpdateTooltip(Usage.Hide);
        EventManager.OnHotspotSelect += hotspot => OnHotspotHover(hotspot, isOver: true);
        EventManager.OnHotspotDeselect += hotspot => OnHotspotHover(hotspot, isOver: false);
        RuntimeMenu.OnPauseChange += OnPauseChange;
    }

    public override void UpdateTooltip(Usage usage, Hotspot? hotspot = null, InvItem? item = null)
    {
        // For OverHotspot the caller must pass a hotspot; the other usages go to the shared menu
        // tooltip and ignore it.
        if (usage == Usage.OverHotspot)
            ShowHotspotTooltip(hotspot!);
        else
            UpdateMenuTooltip(usage, item, isForGamepad: true, InteractionTooltip_Item, InteractionTooltip_Button);
    }

    protected override void OnGameLoaded()
    {
        base.OnGameLoaded();
        // Follows the base handling, so that these values stand over what loading has set.
        RuntimeMenu.documentBackgroundButton.IsVisible = false;
        GamepadModeSwitch.ApplyMode(IsCursorMode);
    }

    protected override void OnShiftVertical(bool isUp, InputContext context) { }

    protected override void OnShiftHorizontal(bool isLeft, InputContext context)
    {
        // Works by the control, not the action: an arrow key bound to the same action is ignored,
        // while other controls page the inventory.
        if (!_shiftControlsToIgnore.Contains(context.Control.Name))
            ShiftInventory(isLeft);
    }

    private void HookUpControls()
    {
        KnownInput[] commands =
        [
            KnownInput.CommandWest,
            KnownInput.CommandNorth,
            KnownInput.CommandEast,
            KnownInput.CommandSouth,
        ];
        // Each pass has its own command variable, so each callback keeps its button. An action
        // missing from the map is skipped, after the warning from the reader.
        foreach (KnownInput command in commands)
            Controls.GetInputAction(command)?.Performed += _ => HandleCommand(command);
        HookUpCursorSpeed(KnownInput.CursorSpeedUp, CursorSpeedUpAmount);
        HookUpCursorSpeed(KnownInput.CursorSpeedDown, CursorSpeedDownAmount);
        Controls.GetInputAction(KnownInput.Vertical)?.Started += PageConversation;
        Controls.GetInputAction(KnownInput.LeftStick)?.Performed += OnCursorStick;
        Controls.GetInputAction(KnownInput.RightStick)?.Performed += OnMoveStick;
    }

    private void HookUpCursorSpeed(KnownInput input, float amount)
    {
        Controls.GetInputAction(input)?.Performed += _ => UpdateCursorSpeed(isPress: true, amount);
        Controls.GetInputAction(input)?.Canceled += _ => UpdateCursorSpeed(isPress: false, amount);
    }

    private void OnMoveStick(InputContext context)
    {
        _moveStick = context.Value2;
        if (!Maths.Same(_moveStick, Vector2.Zero))
            _modeSwitch.SetCursorMode(false);
    }

    private void OnCursorStick(InputContext context)
    {
        // Cursor mode needs a moved left stick and a right stick last reported at zero. With both
        // pushed, the player keeps walking and the mode does not flicker.
        if (Maths.Same(_moveStick, Vector2.Zero) && !Maths.Same(context.Value2, Vector2.Zero))
            _modeSwitch.SetCursorMode(true);
    }

    private void UpdateCursorSpeed(bool isPress, float amount)
    {
        // Calculated from the normal speed, not the current one, so presses do not add up: a
        // normal speed of 1 becomes 1.62 or 0.6.
        if (IsCursorMode && GameState != GameState.DialogOptions)
            Settings.simulatedCursorMoveSpeed = isPress ? _currentCursorSpeed + amount : _currentCursorSpeed;
    }

    private void HandleCommand(KnownInput input)
    {
        // The face buttons belong to the verbs only while the hotspot menu is on and no inventory
        // item is hovered; otherwise the press is left alone here.
        bool showsVerbs = IsCursorMode && Inventory.hoverItem is null && RuntimeMenu.HotspotMenu.IsOn();
        if (!showsVerbs || CurrentHotspot is not { } hotspot)
            return;
        // A selected item replaces the verbs: only the east button acts, using the item on the
        // hotspot.
        if (Inventory.SelectedItem is not null)
        {
            if (input == KnownInput.CommandEast)
                Interaction.UseInventoryOnHotspot(hotspot, Inventory.SelectedInstance, requireCarry: true);
        }
        else if (interactUIs.SingleOrDefault(entry => entry.IsActive && entry.Input == input) is { } verb)
        {
            // An active verb runs only if the hotspot has a use button with the same icon. Two
            // such buttons would make SingleOrDefault throw.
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
        // With 7 options and 4 slots, up turns the page only from slot 0 and down only from slot
        // 3. If all options fit, there is no page to turn.
        if (conversation.options.Count > list.maxSlots && list.IsSelectedByEventSystem(isUp ? 0 : list.maxSlots - 1))
            ShiftConversation(isUp);
    }

    private static void OnPauseChange(bool isPaused)
    {
        // Only pausing acts: it hides the menu, and the end of a pause does not bring it back by
        // itself.
        if (isPaused)
            GamepadModeSwitch.UpdateHotspotMenu(false);
    }

    private static void OnHotspotHover(Hotspot hotspot, bool isOver)
    {
        if (!IsCursorMode)
            return;
        HotspotLabelData.ResetPosition();
        // The icon and the menu take turns: the icon gives way while the hotspot is hovered and
        // returns when the cursor leaves.
        HotspotIcons.SetIconVisibility(hotspot, !isOver);
        GamepadModeSwitch.UpdateHotspotMenu(isOver);
    }

    private static void OnInventoryHover(InvInstance? hovered)
    {
        // Leaving an item selects the current hotspot again, if there is one. Entering an item
        // shows the menu only while the saved count of examines is above 0.
        if (hovered is null)
            CurrentHotspot?.Select();
        else if (RuntimeGameState.ExtendedSaveState.ExaminesUntilItemTooltipIsHidden > 0)
            GamepadModeSwitch.UpdateHotspotMenu(true);
    }

    private void OnLabelMoved(HotspotLabelData label)
    {
        if (Inventory.hoverItem is not null)
            return;
        // While an item is selected the verbs do not apply, so the hotspot's tooltip is hidden. A
        // label without a living hotspot counts as a button, unless it is blank.
        if (label.Hotspot.Alive())
            UpdateTooltip(Inventory.SelectedItem is null ? Usage.OverHotspot : Usage.Hide, label.Hotspot);
        else if (!string.IsNullOrWhiteSpace(label.HotspotLabel))
            UpdateTooltip(Usage.OverButton);
    }

    /// <summary>This runs inside the framework's frame loop, where an exception would cost the rest of the frame.</summary>
    private void ShowHotspotTooltip(Hotspot hotspot)
    {
        // Only the two exception types named in the filter are replaced by an empty tooltip;
        // others still reach the caller.
        try
        {
            Tooltip?.ForHotspot(hotspot, InteractionTooltip_Hotspot, isForGamepad: true);
        }
        catch (Exception exception) when (exception is NotImplementedException or ArgumentOutOfRangeException)
        {
            Tooltip?.NoTooltip(InteractionTooltip_Hotspot);
            // Add returns true only the first time, which limits the log to one entry for each
            // hotspot.
            if (_reportedHotspots.Add(hotspot))
                Log.Error($"Cannot show the interactions of \"{hotspot.Name}\": {exception.Message}", hotspot);
        }
    }
}

namespace TLW;

public enum InteractionType
{
    Use,
    Examine,
    Inventory,
}

/// <summary>
/// Turns the player's clicks into hotspot interactions, and holds the active hotspot. In order: <see cref="HotspotFinder"/>
/// detects the hotspot, <see cref="HotspotClicks"/> reads the click by interaction method, <see cref="InteractionRunner"/> picks
/// the button, <see cref="HotspotApproach"/> moves the player, and <see cref="InteractionResponse"/> runs the button's list.
/// </summary>
public class PlayerInteraction : Component
{
    public bool hotspotsPreventCameraDragging;

    private readonly HotspotFinder _finder = new();
    private readonly SceneLabel _label = new();
    private readonly HotspotClicks _clicks;
    private readonly InteractionRunner _runner;
    private readonly InteractionCycle _cycle;
    private Hotspot? _hotspot;
    private Hotspot? _lastHotspot;
    private bool _ignoreInputThisFrame;

    public PlayerInteraction()
    {
        _clicks = new HotspotClicks(this, _finder);
        _runner = new InteractionRunner(this);
        _cycle = new InteractionCycle(this);
    }

    /// <summary>True while the player walks or turns for a blocking interaction; the game state is then a cutscene.</summary>
    public bool inPreInteractionCutscene { get; set; }
    public bool InPreInteractionCutscene => inPreInteractionCutscene;
    public Hotspot? hotspotMovingTo { get; internal set; }

    /// <summary>The full label of the interaction that the player is walking to.</summary>
    public string MovingToHotspotLabel { get; internal set; } = "";

    /// <summary>Rewritten in every frame: copy it, do not keep it.</summary>
    public HotspotLabelData HotspotLabelData => _label.Data;
    public string InteractionLabel => HotspotLabelData.HotspotLabel;

    /// <summary>The position in the interaction cycle; -1 for none.</summary>
    public int InteractionIndex { get; set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static InvInstance? SelectedItem => KickStarter.runtimeInventory.SelectedInstance;

    public override void OnEnable()
    {
        EventManager.OnInitialiseScene += StopMovingToHotspot;
        EventManager.OnInventoryInteract += OnInventoryInteract;
        EventManager.OnInventoryCombine += OnInventoryCombine;
        EventManager.OnEnterGameState += OnEnterGameState;
        EventManager.OnCharacterRecalculatePathfind += _runner.OnCharacterRecalculatePathfind;
        EventManager.OnCharacterSetPath += _runner.OnCharacterSetPath;
        EventManager.OnCharacterTeleport += _runner.OnCharacterTeleport;
    }

    public override void OnDisable()
    {
        EventManager.OnInitialiseScene -= StopMovingToHotspot;
        EventManager.OnInventoryInteract -= OnInventoryInteract;
        EventManager.OnInventoryCombine -= OnInventoryCombine;
        EventManager.OnEnterGameState -= OnEnterGameState;
        EventManager.OnCharacterRecalculatePathfind -= _runner.OnCharacterRecalculatePathfind;
        EventManager.OnCharacterSetPath -= _runner.OnCharacterSetPath;
        EventManager.OnCharacterTeleport -= _runner.OnCharacterTeleport;
    }

    /// <summary>Selects the hotspot under the cursor and handles this frame's click. Runs after the menus have had the input.</summary>
    public void UpdateInteraction()
    {
        MouseState mouseState = KickStarter.playerInput.GetMouseState(true);
        if (KickStarter.stateHandler.IsInGameplay())
            UpdateInGameplay(mouseState);
        else if (IsPausedByInteractionMenu())
            _clicks.Handle(mouseState);
        _ignoreInputThisFrame = false;
    }

    /// <summary>Deselects the item when it is dropped on nothing. Runs after the player's movement.</summary>
    public void UpdateInventory()
    {
        if (_hotspot.Alive() || _runner.PendingButton is not null || !IsDroppingInventory())
            return;
        if (Settings.InventoryDragDrop || KickStarter.playerMenus.eventSystem?.IsPointerOver() != true)
            KickStarter.runtimeInventory.SetNull();
    }

    public void UpdateInteractionLabel() => UpdateInteractionLabel(Options.GetLanguage());

    public void UpdateInteractionLabel(int language) => _label.Update(GetActiveHotspot(), language);

    public Hotspot? GetActiveHotspot() => _hotspot.OrNull();

    public Hotspot? GetLastOrActiveHotspot() => _hotspot.OrNull() ?? _lastHotspot.OrNull();

    public Hotspot? GetHotspotMovingTo() => hotspotMovingTo.OrNull();

    /// <summary>Sets the active hotspot where the detection method is <see cref="HotspotDetection.CustomScript"/>.</summary>
    public void SetActiveHotspot(Hotspot? hotspot)
    {
        _finder.ManualHotspot = hotspot;
        Activate(hotspot);
        if (Settings.hotspotDetection != HotspotDetection.CustomScript)
        {
            TLWDebug.LogWarning(
                "The 'Hotspot detection method' setting must be set to 'Custom Script' in order for Hotspots to be set active manually."
            );
        }
    }

    public void DeselectHotspot(bool isInstant = false)
    {
        // Forgotten first, because a listener of the deselect event may call this again.
        Hotspot? deselected = _hotspot.OrNull();
        _hotspot = null;
        if (isInstant)
            deselected?.DeselectInstant();
        else
            deselected?.Deselect();
    }

    /// <summary>The active hotspot's icon position, in fractions of the screen from the top left; zero without one.</summary>
    public Vector2 GetHotspotScreenCentre() => GetScreenCentre(GetActiveHotspot());

    public Vector2 GetLastHotspotScreenCentre() => GetScreenCentre(GetLastOrActiveHotspot());

    public bool IsMouseOverHotspot() => !KickStarter.playerCursor.IsInWalkMode() && _finder.IsAnyUnderCursor();

    public bool DoesHotspotHaveInventoryInteraction() =>
        _hotspot.Alive() && InvInstance.IsValid(SelectedItem) && _hotspot.HasEnabledInvInteraction(SelectedItem.itemID);

    /// <summary>Chooses one of a hotspot's buttons and runs it, after the walk or turn that it asks for.</summary>
    /// <param name="selectedCursorID">The verb of a use interaction; -1 for the first enabled one.</param>
    /// <param name="clickedHotspot">Null for the active hotspot.</param>
    public void ClickButton(
        InteractionType interactionType,
        int selectedCursorID,
        InvInstance? selectedInvInstance = null,
        Hotspot? clickedHotspot = null
    )
    {
        if (_ignoreInputThisFrame)
            return;
        if (clickedHotspot.Alive())
            Activate(clickedHotspot);
        _runner.Click(_hotspot.OrNull(), interactionType, selectedCursorID, selectedInvInstance);
    }

    public void UseHotspot(Hotspot? hotspot, int selectedCursorID = -1) =>
        ClickButton(InteractionType.Use, selectedCursorID, null, hotspot);

    /// <summary>Runs the given button, enabled or not.</summary>
    public void UseHotspot(Hotspot? hotspot, Button? button)
    {
        if (!hotspot.Alive() || button is null)
            return;
        Activate(hotspot);
        _runner.Run(hotspot, button, null);
    }

    public void ExamineHotspot(Hotspot? hotspot) => ClickButton(InteractionType.Examine, -1, null, hotspot);

    /// <param name="requireCarry">With the custom-script interaction method, refuses an item that the player does not carry.</param>
    public void UseInventoryOnHotspot(Hotspot? hotspot, InvInstance? invInstance, bool requireCarry = true)
    {
        if (!InvInstance.IsValid(invInstance))
            return;

        bool mustCarry = requireCarry && Settings.interactionMethod == TLW_InteractionMethod.CustomScript;
        if (mustCarry && !KickStarter.runtimeInventory.IsCarryingItem(invInstance.itemID))
            TLWDebug.Log($"Cannot use item {invInstance.InvItem!.label} as the player is not carrying it.");
        else
            ClickButton(InteractionType.Inventory, -1, invInstance, hotspot);
    }

    /// <summary>Handles a click on a verb icon in a menu.</summary>
    public void ClickInteractionIcon(Menu menu, int iconID)
    {
        switch (Settings.interactionMethod)
        {
            case TLW_InteractionMethod.ContextSensitive:
                TLWDebug.LogWarning("This element is not compatible with the Context-Sensitive interaction method.");
                break;
            case TLW_InteractionMethod.ChooseInteractionThenHotspot:
                KickStarter.playerCursor.SetCursorFromID(iconID);
                break;
            case TLW_InteractionMethod.ChooseHotspotThenInteraction when TakesIconClicks(menu):
                UseMenuTarget(menu, iconID);
                break;
        }
    }

    /// <summary>Runs the interaction that has been chosen by cycling.</summary>
    public void ClickHotspotToInteract(Hotspot? hotspot)
    {
        if (!hotspot.Alive())
            return;
        if (hotspot.Cycle.ActiveInvButton is { } button)
            ClickButton(
                InteractionType.Inventory,
                -1,
                new InvInstance(button.invID, 1) { SelectItemMode = button.selectItemMode },
                hotspot
            );
        else
            ClickButton(InteractionType.Use, GetActiveUseButtonIconID(), null, hotspot);
    }

    /// <summary>Abandons the pending interaction and stops the player.</summary>
    public void StopMovingToHotspot()
    {
        KickStarter.player?.EndPath();
        AbandonHotspot();
    }

    /// <summary>Abandons the pending interaction and reports it, while the player walks on to somewhere else.</summary>
    internal void AbandonHotspot()
    {
        HotspotHeadTurn.Clear();
        Hotspot? abandoned = hotspotMovingTo;
        StopInteraction();
        EventManager.Call_OnHotspotStopMovingTo(abandoned);
    }

    /// <summary>Abandons the pending interaction, but lets the player walk on.</summary>
    public void StopInteraction() => _runner.Stop();

    /// <summary>Ignores clicks until the end of the next <see cref="UpdateInteraction"/>.</summary>
    public void IgnoreInputThisFrame() => _ignoreInputThisFrame = true;

    public void OffsetInteraction(bool goForward) => _cycle.Step(goForward);

    public void SetNextInteraction() => OffsetInteraction(true);

    public void SetPreviousInteraction() => OffsetInteraction(false);

    public void ResetInteractionIndex() => _cycle.Reset();

    /// <summary>Makes the next interaction the one to return to, without leaving the current one.</summary>
    public void PreAutoCycle()
    {
        int index = InteractionIndex;
        OffsetInteraction(true);
        InteractionIndex = index;
    }

    /// <summary>The verb ID of the interaction that has been chosen by cycling; -1 for none or for an item.</summary>
    public int GetActiveUseButtonIconID() => _cycle.GetVerbID();

    /// <summary>Whether this frame's input lets go of the selected item, on a hotspot or on nothing.</summary>
    public bool IsDroppingInventory() => ItemDrop.IsDropping();

    /// <summary>Whether a widget under the pointer keeps clicks from reaching hotspots.</summary>
    public virtual bool FerrowUIBlocksClick()
    {
        if (!Settings.ferrowUIClicksAlwaysBlocks || Settings.hotspotDetection != HotspotDetection.MouseOver)
            return false;
        if (KickStarter.playerMenus.eventSystem is not { } eventSystem)
            return false;
        if (Settings.inputMethod != InputMethod.TouchScreen)
            return eventSystem.IsPointerOver();

        PlayerInput input = KickStarter.playerInput;
        return input.InputTouchCount() > 0 && input.InputTouchPhase(0) == TouchPhase.Began && eventSystem.IsPointerOver(touch: 0);
    }

    /// <summary>Makes the hotspot the active one without selecting it.</summary>
    internal void Activate(Hotspot? hotspot)
    {
        _hotspot = hotspot;
        _lastHotspot = hotspot ?? _lastHotspot;
    }

    private void UpdateInGameplay(MouseState mouseState)
    {
        PlayerInput input = KickStarter.playerInput;
        if (input.dragState == DragState.Moveable)
        {
            DeselectHotspot(true);
            return;
        }

        if (mouseState == MouseState.RightClick && _clicks.HandleRightClickWithItem())
            mouseState = input.GetMouseState(true);

        bool isAiming = input.IsCursorLocked() && Settings.onlyInteractWhenCursorUnlocked && Settings.IsInFirstPerson();
        if (isAiming || FerrowUIBlocksClick())
        {
            DeselectHotspot(true);
        }
        else if (input.IsCursorReadable())
        {
            _clicks.Handle(mouseState);
            if (Settings.playerFacesHotspots)
                HotspotHeadTurn.Update(GetActiveHotspot(), isPending: _runner.PendingButton is not null);
        }
        else if (Settings is { hotspotDetection: HotspotDetection.PlayerVicinity, inputMethod: InputMethod.TouchScreen })
        {
            KickStarter.player?.hotspotDetector.OrNull()?.HighlightAll();
        }
    }

    private static bool IsPausedByInteractionMenu() =>
        Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction
        && Settings.selectInteractions != SelectInteractions.CyclingCursorAndClickingHotspot
        && KickStarter.stateHandler.gameState == GameState.Paused
        && KickStarter.playerMenus.IsPausingInteractionMenuOn();

    private static Vector2 GetScreenCentre(Hotspot? hotspot) =>
        hotspot is null ? Vector2.Zero : HotspotLabelData.GetIconFraction(hotspot);

    private static bool TakesIconClicks(Menu menu) =>
        Settings.SelectInteractionMethod() switch
        {
            SelectInteractions.ClickingMenu => true,
            SelectInteractions.CyclingMenuAndClickingHotspot => menu.IsFerrowUI() && menu.ignoreMouseClicks,
            _ => false,
        };

    private void UseMenuTarget(Menu menu, int iconID)
    {
        bool closes = KickStarter.playerMenus.InteractionMenus.CloseAfterChoice();
        InvInstance? item = menu.TargetInvInstance;
        if (InvInstance.IsValid(item))
            item.Use(iconID);
        else if (menu.TargetHotspot.Alive())
            ClickButton(InteractionType.Use, iconID, null, menu.TargetHotspot);

        if (closes)
            menu.TurnOff();
    }

    private void OnInventoryInteract(InvItem? item, int iconID) => OnUseInventory();

    private void OnInventoryCombine(InvItem item, InvItem otherItem) => OnUseInventory();

    /// <summary>Using an item replaces the interaction that the player is walking to.</summary>
    private void OnUseInventory()
    {
        bool isWalkingToHotspot = hotspotMovingTo.Alive();
        if (isWalkingToHotspot && Settings.inventoryInteractionsHaltPlayer)
            StopMovingToHotspot();
        else if (isWalkingToHotspot)
            StopInteraction();
        else if (Settings.inventoryInteractionsHaltPlayer)
            KickStarter.player?.EndPath();
    }

    private void OnEnterGameState(GameState state)
    {
        if (state == GameState.Normal)
            _hotspot.OrNull()?.Select();
    }
}

namespace TLW;

/// <summary>What an inventory box lists.</summary>
public enum TLW_InventoryBoxType
{
    /// <summary>The player's inventory.</summary>
    Default,

    /// <summary>The items that can be used on the hotspot or item of an interaction menu.</summary>
    HotspotBased,

    /// <summary>The player's inventory or an assigned container, with clicks left to <see cref="MenuSystem"/>.</summary>
    CustomScript,
    DisplaySelected,
    DisplayLastSelected,
    Container,
    CollectedDocuments,
    Objectives,
}

/// <summary>A list filtered by category. An index into it, plus <paramref name="offset"/>, is the index into the whole list.</summary>
public readonly record struct LimitedItemList(List<InvInstance?> limitedInvInstances, int offset);

/// <summary>
/// A scrolling list of items, documents or objectives. <see cref="InventoryBoxItems"/> finds the items,
/// <see cref="InventoryBoxClick"/> has the rules for clicks on them, <see cref="InventoryBoxLabels"/> those for the hotspot label.
/// </summary>
public class MenuInventoryBox : MenuItemSlots
{
    public TLW_InventoryBoxType inventoryBoxType;
    public UIPointerState uiPointerState;

    /// <summary>Slots a page.</summary>
    public int maxSlots = 10;

    /// <summary>Off pads the list to whole pages, so that it scrolls past its last item.</summary>
    public bool limitMaxScroll = true;
    public bool highlightEmptySlots;
    public bool hoverSoundOverEmptySlots = true;
    public int categoryID = -1; // legacy form of categoryIDs

    // Default and Container boxes
    public bool preventInteractions;
    public bool preventSelection;

    // HotspotBased boxes
    public bool limitToDefinedInteractions = true;

    // Documents and objectives
    public bool autoOpenDocument = true; // a click opens the document or selects the objective
    public ActionListAsset? actionListOnClick;
    public bool updateHotspotLabelWhenHover;
    public bool markAlreadyRead;
    public Color alreadyReadFontColour = new(1, 1, 1);
    public Color alreadyReadFontHighlightedColour = new(1, 1, 1);
    public ObjectiveDisplayType objectiveDisplayType;

    private readonly InventoryBoxItems _items;
    private int[] _documentIDs = [];
    private ObjectiveInstance[] _objectives = [];
    private Container? _overrideContainer;

    public MenuInventoryBox() => _items = new InventoryBoxItems(this);

    /// <summary>A container that is shown instead of the open one.</summary>
    public Container? OverrideContainer
    {
        get => _overrideContainer.OrNull();
        set
        {
            if (value == _overrideContainer)
                return;
            EventManager.Call_OnContainerOpenClose(_overrideContainer, false);
            _overrideContainer = value;
            RuntimeInventory.RefreshMenus();
            EventManager.Call_OnContainerOpenClose(value, true);
        }
    }

    public override int MaxSlotsForOffset =>
        inventoryBoxType switch
        {
            TLW_InventoryBoxType.CollectedDocuments => FindDocumentIDs().Length,
            TLW_InventoryBoxType.Objectives => FindObjectives().Length,
            _ => GetItemList().Count,
        };

    /// <summary>The container that clicks act on.</summary>
    internal Container? ShownContainer => OverrideContainer ?? KickStarter.Optional.playerInput?.activeContainer.OrNull();

    internal bool FiltersByCategory => limitToCategory && categoryIDs.Count > 0;

    protected override bool CanHideSelected => !ShowsSelection;

    private bool ListsItems =>
        inventoryBoxType is not (TLW_InventoryBoxType.CollectedDocuments or TLW_InventoryBoxType.Objectives);
    internal bool ShowsSelection =>
        inventoryBoxType is TLW_InventoryBoxType.DisplaySelected or TLW_InventoryBoxType.DisplayLastSelected;

    /// <summary>The length of the list at the last recalculation. Only one of the three is ever filled.</summary>
    private int EntryCount => InvInstances.Count + _documentIDs.Length + _objectives.Length;

    /// <summary>The item that the interaction menu is open for.</summary>
    internal InvInstance? MenuItem =>
        Settings.InventoryInteractions == InventoryInteractions.Multiple && InvInstance.IsValid(parentMenu?.TargetInvInstance)
            ? parentMenu.TargetInvInstance
            : null;

    // Life cycle

    public override void Initialise(Menu menu)
    {
        base.Initialise(menu);
        if (!limitToCategory || categoryID < 0)
            return;
        categoryIDs.Add(categoryID);
        categoryID = -1;
        TLWDebug.Log($"The inventory box element '{title}' has been upgraded - please view it in the Menu Manager and Save.");
    }

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        LinkItemSlots(menu, canvas, addEventListeners, uiPointerState);

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        ClearEvents();
        _items.ForgetClosingContainer();
        EventManager.OnMenuTurnOff += OnMenuTurnOff;
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
        EventManager.OnFinishLoading += OnFinishLoading;
    }

    /// <summary>Keeps listing the container while the menu fades out, though it is closed by then.</summary>
    public void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        if (menu != parentMenu)
            return;
        _items.KeepClosingContainer();
        ClearEvents();
    }

    public void OnAfterChangeScene(LoadingGame loadingGame) => _items.ForgetClosingContainer();

    public void OnFinishLoading(int saveID) => _items.ForgetClosingContainer();

    public void ClearEvents()
    {
        EventManager.OnMenuTurnOff -= OnMenuTurnOff;
        EventManager.OnAfterChangeScene -= OnAfterChangeScene;
        EventManager.OnFinishLoading -= OnFinishLoading;
    }

    // What is listed

    public override void RecalculateSize(MenuSource source)
    {
        _documentIDs = inventoryBoxType == TLW_InventoryBoxType.CollectedDocuments ? FindDocumentIDs() : [];
        _objectives = inventoryBoxType == TLW_InventoryBoxType.Objectives ? FindObjectives() : [];
        InvInstances = ListsItems ? GetItemList() : [];

        bool showsEmptySlots =
            ListsItems && inventoryBoxType != TLW_InventoryBoxType.HotspotBased && uiHideStyle != UIHideStyle.DisableObject;
        numSlots = showsEmptySlots ? maxSlots : Math.Min(maxSlots, EntryCount);
        LimitOffset();
        base.RecalculateSize(source);
    }

    public List<InvInstance?> GetItemList(bool doLimit = true) => _items.GetItemList(doLimit);

    public bool CanBeLimitedByCategory() =>
        inventoryBoxType != TLW_InventoryBoxType.Container
        && (inventoryBoxType != TLW_InventoryBoxType.HotspotBased || !ForceLimitByReference());

    /// <summary>Whether the items take part in the cycle of interactions, so that the box must list exactly those.</summary>
    public bool ForceLimitByReference() =>
        Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction
        && Settings.cycleInventoryCursors
        && Settings.selectInteractions
            is SelectInteractions.CyclingCursorAndClickingHotspot
                or SelectInteractions.CyclingMenuAndClickingHotspot;

    /// <summary>Copies the list without the items of other categories, and counts those left out before the given index.</summary>
    public LimitedItemList LimitByCategory(List<InvInstance?> invInstancesToLimit, int reverseItemIndex) =>
        _items.LimitByCategory(invInstancesToLimit, reverseItemIndex);

    public Document? GetDocument(int slot) => GetDocumentInstance(slot)?.Document;

    public ObjectiveInstance? GetObjective(int slot) =>
        offset + slot >= 0 && offset + slot < _objectives.Length ? _objectives[offset + slot] : null;

    public UiButton? GetUIButtonWithItem(int itemID) => uiSlots.ElementAtOrDefault(GetItemSlot(itemID))?.uiButton;

    // Scrolling

    public void ResetOffset() => offset = 0;

    public override bool CanBeShifted(TLW_ShiftInventory shiftType) =>
        EntryCount > 0 && (shiftType == TLW_ShiftInventory.ShiftPrevious ? offset > 0 : offset + maxSlots < EntryCount);

    public override void Shift(TLW_ShiftInventory shiftType, int amount)
    {
        if (numSlots >= maxSlots)
            Shift(shiftType, maxSlots, EntryCount, amount);
    }

    // Showing

    public override string GetLabel(int slot, int languageNumber) =>
        GetDocument(slot)?.GetTitleText(languageNumber)
        ?? GetObjective(slot)?.linkedObjective?.GetTitle(languageNumber)
        ?? base.GetLabel(slot, languageNumber);

    public override string GetHotspotLabelOverride(int slot, int language)
    {
        if (IsButtonDisabled(slot))
            return "";
        if (!ListsItems)
            return displayType == ConversationDisplayType.IconOnly || updateHotspotLabelWhenHover ? GetLabel(slot, language) : "";
        if (GetInstance(slot) is not { } hovered)
            return "";
        return inventoryBoxType == TLW_InventoryBoxType.HotspotBased
            ? InventoryBoxLabels.ForInteractionMenu(hovered, parentMenu, language)
            : InventoryBoxLabels.ForInventory(hovered, language);
    }

    public override AudioClip? GetHoverSound(int slot) => hoverSoundOverEmptySlots || IsFilled(slot) ? hoverSound : null;

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        base.PreDisplay(slot, languageNumber, isActive);
        if (slot >= uiSlots.Length || uiSlots[slot].uiButton.OrNull() is not { } button)
            return;

        if (IsMarkedRead(slot))
            uiSlots[slot].SetColours(alreadyReadFontColour, alreadyReadFontHighlightedColour);
        else if (markAlreadyRead)
            uiSlots[slot].RestoreColour();
        if (IsCycledTo(slot) && !IsSelectedByEventSystem(slot))
            KickStarter.playerMenus.SelectUIElement(button.GameObject);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        if (IsMarkedRead(slot))
            style.Color = isActive ? alreadyReadFontHighlightedColour : alreadyReadFontColour;
        base.Display(style, slot, zoom, isActive);
    }

    // Clicks

    public override void ProcessClickUI(Menu menu, int slot, MouseState mouseState)
    {
        if (uiPointerState != UIPointerState.PointerClick || KickStarter.playerInput.dragState != DragState.PreInventory)
            base.ProcessClickUI(menu, slot, mouseState);
    }

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (KickStarter.stateHandler.IsInCutscene())
            return false;
        if (mouseState == MouseState.SingleClick)
            Inventory.LastClickedInstance = GetInstance(slot);

        bool isHandled = true;
        if (!ListsItems)
            ClickDocumentOrObjective(slot);
        else if (inventoryBoxType == TLW_InventoryBoxType.CustomScript)
            MenuSystem.OnElementClick(menu, this, slot, (int)mouseState);
        else if (inventoryBoxType == TLW_InventoryBoxType.HotspotBased)
        {
            // A tap arrives without a hover before it.
            MatchSelectItemMode(slot);
            bool closes = KickStarter.playerMenus.InteractionMenus.CloseAfterChoice();
            isHandled = Inventory.ProcessInventoryBoxClick(menu, this, slot, mouseState);
            if (isHandled && closes)
                KickStarter.playerMenus.CloseInteractionMenus();
        }
        else if (Settings.InventoryDragDrop && IsButtonDisabled(slot))
            return false;
        else
            isHandled = Inventory.ProcessInventoryBoxClick(menu, this, slot, mouseState);

        bool mayBecomeDrag = KickStarter.playerInput.dragState == DragState.PreInventory && Inventory.SelectedItem != null;
        if (isHandled && !mayBecomeDrag)
            PlaySound(clickSound);
        EventManager.Call_OnMenuElementClick(menu, this, slot, (int)mouseState);
        return isHandled;
    }

    /// <summary>Selects, uses, combines, examines or places an item. False when the click does not apply.</summary>
    public bool HandleDefaultClick(MouseState mouseState, int slot) => new InventoryBoxClick(this, slot, mouseState).OnItem();

    /// <summary>Takes an item out of the container or puts one in. False when the click does not apply.</summary>
    public bool ClickContainer(MouseState mouseState, int slot) =>
        ShownContainer is { } container && new InventoryBoxClick(this, slot, mouseState).InContainer(container);

    internal void MatchSelectItemMode(int slot) => _items.MatchSelectItemMode(slot);

    internal bool IsInShownCategory(InvInstance stack) =>
        categoryIDs.Contains(stack.invItem!.binID) && KickStarter.inventoryManager.IsInItemsCategory(stack.invItem.binID);

    protected override bool CanHighlight(int slot) => highlightEmptySlots || IsFilled(slot);

    protected override Texture? GetTexture(int slot, bool isActive) =>
        GetDocument(slot)?.texture ?? GetObjective(slot)?.linkedObjective?.texture ?? base.GetTexture(slot, isActive);

    private bool IsFilled(int slot) => ListsItems ? GetInstance(slot) != null : offset + slot < EntryCount;

    private bool IsMarkedRead(int slot) => markAlreadyRead && GetDocumentInstance(slot) is { hasBeenViewed: true };

    private DocumentInstance? GetDocumentInstance(int slot) =>
        offset + slot >= 0 && offset + slot < _documentIDs.Length
            ? KickStarter.runtimeDocuments.GetCollectedDocumentInstance(_documentIDs[offset + slot])
            : null;

    /// <summary>Whether cycling through the interaction menu has reached this slot's item.</summary>
    private bool IsCycledTo(int slot)
    {
        if (
            inventoryBoxType != TLW_InventoryBoxType.HotspotBased
            || Settings.SelectInteractionMethod() != SelectInteractions.CyclingMenuAndClickingHotspot
        )
            return false;
        int? activeItemID = MenuItem?.GetActiveInvButtonID() ?? parentMenu?.TargetHotspot.OrNull()?.GetActiveInvButtonID();
        return GetInstance(slot) is { } stack && stack.itemID == activeItemID;
    }

    private int[] FindDocumentIDs() => KickStarter.runtimeDocuments.GetCollectedDocumentIDs(limitToCategory ? categoryIDs : null);

    private ObjectiveInstance[] FindObjectives() =>
        KickStarter.runtimeObjectives.GetObjectives(objectiveDisplayType, limitToCategory ? categoryIDs : null);

    private void ClickDocumentOrObjective(int slot)
    {
        if (autoOpenDocument && GetObjective(slot) is { } objective)
            KickStarter.runtimeObjectives.SelectedObjective = objective;
        else if (autoOpenDocument)
            KickStarter.runtimeDocuments.OpenDocument(GetDocument(slot));
        actionListOnClick.OrNull()?.Interact();
    }
}

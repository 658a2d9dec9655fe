namespace TLW;

/// <summary>When a slot shows how many units it holds.</summary>
public enum InventoryItemCountDisplay
{
    OnlyIfMultiple,
    Always,
    Never,
    OnlyIfStackable,
}

/// <summary>What a click on an item in a container or a crafting slot does while nothing is selected.</summary>
public enum ContainerSelectMode
{
    MoveToInventory,
    MoveToInventoryAndSelect,
    SelectItemOnly,
    CustomScript,
}

/// <summary>The base of the inventory box and the crafting element: slots that show an item's picture, name and count.</summary>
public abstract class MenuItemSlots : MenuTextElement
{
    public UISlot[] uiSlots = [];
    public UIHideStyle uiHideStyle;
    public LinkUIGraphic linkUIGraphic;

    public ConversationDisplayType displayType = ConversationDisplayType.IconOnly;
    public InventoryItemCountDisplay inventoryItemCountDisplay;
    public Texture? emptySlotTexture;
    public ContainerSelectMode containerSelectMode = ContainerSelectMode.MoveToInventoryAndSelect;

    public bool limitToCategory;
    public List<int> categoryIDs = [];

    private readonly List<ItemSlotText> _texts = [];

    protected MenuItemSlots()
    {
        isClickable = true;
        slotSize = new Vector2(6, 10);
    }

    /// <summary>The whole list, as of the last recalculation; the slots show a page of it.</summary>
    public List<InvInstance?> InvInstances { get; protected set; } = [];

    protected static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    protected static SettingsManager Settings => KickStarter.settingsManager;
    protected override UISlot[] UISlots => uiSlots;

    /// <summary>Whether a selected item disappears from its slot under <see cref="SelectInventoryDisplay.HideFromMenu"/>.</summary>
    protected virtual bool CanHideSelected => true;

    private bool ShowsText => displayType != ConversationDisplayType.IconOnly;
    private bool ShowsPicture => displayType != ConversationDisplayType.TextOnly;

    /// <summary>The stack that a slot shows; null for an empty slot.</summary>
    public InvInstance? GetInstance(int slot) => GetEntry(offset + slot);

    public InvItem? GetItem(int slot) => GetInstance(slot)?.invItem;

    /// <summary>The slot of the item's first stack, counted from the first slot shown; -1 when it is not listed.</summary>
    public int GetItemSlot(int itemID) =>
        ToSlot(InvInstances.FindIndex(entry => InvInstance.IsValid(entry) && entry.itemID == itemID));

    public int GetItemSlot(InvInstance? invInstance) =>
        ToSlot(InvInstance.IsValid(invInstance) ? InvInstances.IndexOf(invInstance) : -1);

    /// <summary>Whether that list entry is on the cursor. With drag-and-drop it only is while it is dragged.</summary>
    public bool ItemIsSelected(int index) =>
        GetEntry(index) is { IsSelected: true }
        && (!Settings.InventoryDragDrop || KickStarter.playerInput.dragState == DragState.Inventory);

    public override string GetLabel(int slot, int languageNumber) => GetInstance(slot)?.GetLabel(languageNumber) ?? "";

    public override void HideAllUISlots() => LimitUISlotVisibility(uiSlots, 0, uiHideStyle, emptySlotTexture);

    public override void RecalculateSize(MenuSource source)
    {
        ClearSpriteCache(uiSlots);
        if (!IsVisible || numSlots == 0)
            HideAllUISlots();
        base.RecalculateSize(source);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        while (_texts.Count <= slot)
            _texts.Add(new ItemSlotText());
        _texts[slot].Set(ShowsText ? GetLabel(slot, languageNumber) : "", GetCount(slot));

        if (slot >= uiSlots.Length || parentMenu?.IsFerrowUI() != true)
            return;
        if (slot == 0)
            LimitUISlotVisibility(uiSlots, numSlots, uiHideStyle, emptySlotTexture);
        uiSlots[slot].SetText(_texts[slot].Label);
        if (ShowsPicture)
            uiSlots[slot].SetImage(GetTexture(slot, isActive));
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive && CanHighlight(slot));

        Rect area = GetSlotRectRelative(slot);
        if (ShowsPicture)
        {
            // The name follows a square picture; a count alone is drawn over the picture.
            (Rect picture, area) = ShowsText ? SplitForIcon(area) : (area, area);
            DrawPicture(slot, picture, zoom, isActive);
        }
        if (slot < _texts.Count)
            DrawText(area, _texts[slot].Label, style, zoom);
    }

    /// <summary>The count text of a slot; empty when none is shown.</summary>
    public string GetCount(int slot)
    {
        if (GetInstance(slot) is not { } stack || !ShowsCountOf(stack))
            return "";
        if (EventManager.Call_OnRequestInventoryCountText(stack, false) is { Length: > 0 } custom)
            return custom;

        int count = ItemIsSelected(offset + slot) ? stack.GetInventoryDisplayCount() : stack.count;
        if (count <= 0)
            return "";
        return slot < _texts.Count ? _texts[slot].Format(count) : SaveText.Of(count);
    }

    /// <summary>Puts one unit of a selected stack back, or else the whole selection. False when nothing is selected.</summary>
    internal static bool ReleaseSelection(InvInstance? clicked)
    {
        if (clicked is { IsSelected: true, ItemStackingMode: ItemStackingMode.Stack })
            clicked.RemoveStack();
        else if (Inventory.SelectedItem != null)
            Inventory.SetNull();
        else
            return false;
        return true;
    }

    /// <summary>Moves a clicked stack to the player: all of it, or one unit of an item that is selected by the unit.</summary>
    internal void MoveToInventory(InvInstance stack, InvCollection from)
    {
        int amount = stack.ItemStackingMode == ItemStackingMode.All ? 0 : 1;
        InvInstance? added = Inventory.PlayerInvCollection.Transfer(stack, from, amount);
        if (containerSelectMode == ContainerSelectMode.MoveToInventoryAndSelect)
            added?.Select();
    }

    /// <summary>Links the canvas buttons, which then report left and right clicks.</summary>
    protected void LinkItemSlots(Menu menu, Canvas canvas, bool addEventListeners, UIPointerState pointerState)
    {
        LinkUISlots(menu, canvas, addEventListeners, linkUIGraphic, emptySlotTexture, pointerState);
        for (int i = 0; addEventListeners && i < uiSlots.Length; i++)
            uiSlots[i].AddClickHandler(menu, this, i);
    }

    /// <summary>Whether the slot has a canvas button that cannot be clicked.</summary>
    protected bool IsButtonDisabled(int slot) =>
        slot >= 0 && slot < uiSlots.Length && uiSlots[slot].uiButton.OrNull() is { IsInteractable: false };

    protected virtual bool CanHighlight(int slot) => true;

    /// <summary>The picture of a slot; null when it is empty or its item is hidden.</summary>
    protected virtual Texture? GetTexture(int slot, bool isActive)
    {
        if (GetInstance(slot) is not { } stack)
            return null;

        SelectInventoryDisplay display = ItemIsSelected(offset + slot)
            ? Settings.selectInventoryDisplay
            : SelectInventoryDisplay.NoChange;
        return display switch
        {
            SelectInventoryDisplay.HideFromMenu when CanHideSelected && !stack.IsPartialTransfer() => null,
            SelectInventoryDisplay.ShowSelectedGraphic => stack.SelectedTex ?? stack.Tex,
            SelectInventoryDisplay.ShowHoverGraphic => stack.ActiveTex ?? stack.Tex,
            _ when isActive && Settings.activeWhenHover => stack.ActiveTex ?? stack.Tex,
            _ => stack.Tex,
        };
    }

    protected override void AutoSize()
    {
        IEnumerable<int> slots = Enumerable.Range(0, numSlots);
        int language = Options.GetLanguage();
        if (ShowsText && slots.Any(slot => GetLabel(slot, language).Length > 0))
        {
            AutoSizeToWidest(slots.Select(slot => ItemSlotText.Join(GetLabel(slot, language), GetCount(slot))));
            if (ShowsPicture)
                AddRoomForIcon();
            return;
        }

        Texture? firstPicture = ShowsText
            ? null
            : slots.Select(slot => GetTexture(slot, false)).OfType<Texture>().FirstOrDefault();
        if ((firstPicture ?? emptySlotTexture.OrNull()) is { } texture)
            AutoSize(texture);
    }

    private InvInstance? GetEntry(int index) =>
        index >= 0 && index < InvInstances.Count && InvInstance.IsValid(InvInstances[index]) ? InvInstances[index] : null;

    private int ToSlot(int index) => index < 0 ? -1 : index - offset;

    private bool ShowsCountOf(InvInstance stack) =>
        inventoryItemCountDisplay switch
        {
            InventoryItemCountDisplay.Always => true,
            InventoryItemCountDisplay.OnlyIfMultiple => stack.count > 1,
            InventoryItemCountDisplay.OnlyIfStackable => stack.invItem!.IsStackable,
            _ => false,
        };

    private void DrawPicture(int slot, Rect area, float zoom, bool isActive)
    {
        Texture? texture = GetTexture(slot, isActive);
        if (texture != null && GetInstance(slot) is { ActiveTex: not null } stack && stack == Inventory.HighlightInstance)
            Inventory.DrawHighlighted(ZoomRect(area, zoom));
        else
            DrawTexture(texture ?? emptySlotTexture, area, zoom);
    }

    /// <summary>A slot's label, rebuilt only when its name or count changes, so that a steady frame allocates nothing.</summary>
    private sealed class ItemSlotText
    {
        private string _name = "";
        private string _countText = "";
        private int _formatted;
        private string _digits = "0";

        public string Label { get; private set; } = "";

        public static string Join(string name, string countText) =>
            name.Length > 0 && countText.Length > 0 ? $"{name} ({countText})" : name + countText;

        public string Format(int count)
        {
            if (count != _formatted)
                _digits = SaveText.Of(count);
            _formatted = count;
            return _digits;
        }

        public void Set(string name, string countText)
        {
            if (name == _name && countText == _countText)
                return;
            _name = name;
            _countText = countText;
            Label = Join(name, countText);
        }
    }
}

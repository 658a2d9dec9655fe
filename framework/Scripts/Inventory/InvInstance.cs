using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>What the selected item will be used for.</summary>
public enum SelectItemMode
{
    Use,
    Give,
}

/// <summary>
/// A stack of one item in one slot, with all that can differ between copies of the item: count, property values,
/// disabled interactions, pictures and label. An instance that is not <see cref="IsValid"/> counts as an empty slot,
/// and every operation ignores it.
/// </summary>
public class InvInstance
{
    public int itemID = -1;
    public int count;

    /// <summary>How many units the next transfer moves; 0 means all.</summary>
    public int transferCount;
    public InvItem? invItem;
    public List<InvVar> invVars = [];
    public CursorIcon cursorIcon = new();

    /// <summary>Where the cursor cycle stood when the item was last hovered.</summary>
    public int lastInteractionIndex;
    public SelectItemMode selectItemMode;

    /// <summary>The saved state of the scene object that the item was picked up as; see <see cref="SceneItem"/>.</summary>
    public string sceneItemRememberData = "";
    public Texture? overrideTex;
    public Texture? overrideActiveTex;
    public Texture? overrideSelectedTex;
    public string overrideLabel = "";

    private readonly InteractionSwitches<InvInteraction> _interactions = new([], []);
    private readonly InteractionSwitches<InvCombineInteraction> _combinations = new([], []);
    private ItemCycle? _cycle;

    public InvInstance(InvItem? invItem, int count = 1)
    {
        if (invItem == null)
            return;

        invItem.Upgrade();
        this.invItem = invItem;
        itemID = invItem.id;
        Count = invItem.canCarryMultiple ? count : 1;
        cursorIcon = Types.Clone(invItem.cursorIcon);
        invVars = CopyOf(invItem.vars);
        _combinations = InteractionSwitches<InvCombineInteraction>.AsOnStart(invItem.combineInteractions);
        _interactions =
            KickStarter.settingsManager.InventoryInteractions == InventoryInteractions.Single
                ? new(invItem.interactions, [])
                : InteractionSwitches<InvInteraction>.AsOnStart(invItem.interactions);
    }

    public InvInstance(int _itemID, int _count = 1)
        : this(KickStarter.inventoryManager.GetItem(_itemID), _count) => itemID = _itemID;

    public InvInstance(string label, int count = 1)
        : this(KickStarter.inventoryManager.GetItem(label), count) { }

    public InvInstance(ContainerItem containerItem)
        : this(containerItem.ItemID) => Count = containerItem.Count;

    public InvInstance(InvInstance? source)
    {
        if (!IsValid(source))
        {
            count = -1;
            return;
        }

        itemID = source.itemID;
        invItem = source.invItem;
        Count = source.count;
        invVars = CopyOf(source.invVars);
        cursorIcon = source.cursorIcon;
        lastInteractionIndex = source.lastInteractionIndex;
        sceneItemRememberData = source.sceneItemRememberData;
        overrideTex = source.overrideTex;
        overrideActiveTex = source.overrideActiveTex;
        overrideSelectedTex = source.overrideSelectedTex;
        overrideLabel = source.overrideLabel;
        _interactions = source._interactions.Copy();
        _combinations = source._combinations.Copy();
        _cycle = source._cycle?.CopyFor(this);
    }

    /// <summary>An instance from the fields of a saved entry; see <see cref="InventoryText"/>.</summary>
    public InvInstance(
        int itemID,
        int count,
        string propertyData,
        string disabledInteractionData,
        string disabledCombineData,
        string sceneItemData
    )
        : this(itemID, count)
    {
        InventoryText.ReadProperties(propertyData, invVars);
        _interactions.LoadData(disabledInteractionData);
        _combinations.LoadData(disabledCombineData);
        sceneItemRememberData = sceneItemData;
    }

    public InvItem? InvItem => invItem;
    public int ItemID => itemID;
    public CursorIcon CursorIcon => cursorIcon;
    public Texture? Tex => overrideTex.OrNull() ?? invItem?.tex.OrNull();
    public Texture? ActiveTex => overrideActiveTex.OrNull() ?? invItem?.activeTex.OrNull();
    public Texture? SelectedTex => overrideSelectedTex.OrNull() ?? invItem?.selectedTex.OrNull();
    public string ItemLabel => GetLabel(Options.GetLanguage());
    public bool canBeAnimated => invItem != null && ((cursorIcon.texture.Alive() && cursorIcon.isAnimated) || ActiveTex != null);

    public IReadOnlySet<int> disabledInteractionIDs => _interactions.DisabledIDs;
    public IReadOnlySet<int> disabledCombineIDs => _combinations.DisabledIDs;
    public InvInteraction[] enabledInteractions => _interactions.Enabled;
    public InvCombineInteraction[] enabledCombineInteractions => _combinations.Enabled;

    public int Count
    {
        get => count;
        set => count = Math.Clamp(value, 0, invItem is { canCarryMultiple: true } ? invItem.maxCount : int.MaxValue);
    }

    /// <summary>How many more units fit into this slot.</summary>
    public int Capacity => invItem == null ? 0 : invItem.maxCount - count;

    public SelectItemMode SelectItemMode
    {
        get => selectItemMode;
        set => selectItemMode = KickStarter.settingsManager.CanGiveItems() ? value : SelectItemMode.Use;
    }

    public ItemStackingMode ItemStackingMode =>
        count > 1 && invItem is { IsStackable: true } ? invItem.itemStackingMode : ItemStackingMode.All;

    /// <summary>How many units the next transfer moves.</summary>
    internal int TransferAmount => transferCount > 0 ? Math.Min(transferCount, count) : count;

    internal bool IsSelected => KickStarter.Optional.runtimeInventory?.SelectedInstance == this;

    private ItemCycle Cycle => _cycle ??= new ItemCycle(this);

    public static bool IsValid([NotNullWhen(true)] InvInstance? invInstance) =>
        invInstance is { count: > 0, itemID: >= 0, invItem: not null };

    /// <summary>The stack if it is valid, so that a used-up one can be treated like none.</summary>
    internal static InvInstance? OrNull(InvInstance? invInstance) => IsValid(invInstance) ? invInstance : null;

    /// <summary>Reads one entry of an inventory text; null when it names no item.</summary>
    public static InvInstance? LoadData(string entry) => InventoryText.ReadEntry(entry);

    /// <summary>This slot's entry in an inventory text, with its closing "|".</summary>
    public string GetSaveData() => InventoryText.WriteEntry(this, _interactions.GetSaveData(), _combinations.GetSaveData());

    public InvVar? GetProperty(int id)
    {
        if (!IsValid(this))
            return null;
        foreach (InvVar property in invVars)
        {
            if (property.id == id)
                return property;
        }
        return null;
    }

    public InvVar? GetProperty(string name) => IsValid(this) ? invVars.Find(property => property.label == name) : null;

    public bool HasCursorIcon() => Tex != null || cursorIcon.texture.Alive();

    /// <summary>Whether the two can share a slot.</summary>
    public bool IsMatch(InvInstance? other, bool checkProperties = true)
    {
        if (!IsValid(other) || other.invItem != invItem)
            return false;
        return !checkProperties || (HasSameOverrides(other) && HasSameProperties(other));
    }

    // Where it is

    /// <summary>The player's inventory, the crafting area or the enabled container that holds this stack.</summary>
    public InvCollection? GetSource() =>
        KickStarter.Optional.runtimeInventory?.FindCollectionOf(this) ?? GetSourceContainer()?.InvCollection;

    public Container? GetSourceContainer() => Container.Holding(this);

    public SceneItem? GetLinkedSceneItem()
    {
        List<SceneItem> sceneItems = [];
        Scenes.FindAll(sceneItems);
        return sceneItems.Find(sceneItem => sceneItem.LinkedInvInstance == this);
    }

    /// <summary>Instantiates the item's <see cref="InvItem.linkedPrefab"/> and links it to this stack, or to one unit of it.</summary>
    public SceneItem? SpawnInScene(bool transferOne = false, bool applyRememberData = true) =>
        IsValid(this) ? SceneItem.Spawn(this, transferOne, applyRememberData) : null;

    // Amounts

    public bool IsPartialTransfer() => TransferAmount != count;

    /// <summary>The units that stay in the slot while the others are on the cursor.</summary>
    public int GetInventoryDisplayCount() => count - Math.Max(transferCount, 0);

    /// <summary>Splits <see cref="transferCount"/> units off into a new instance, at most one slot's worth.</summary>
    public InvInstance CreateTransferInstance()
    {
        InvInstance moved = new(this);
        if (!IsValid(this))
            return moved;
        moved.Count = TransferAmount;
        Subtract(moved.count);
        return moved;
    }

    /// <summary>Removes that many units; less than 1 means all. The collection drops an emptied slot at its next change.</summary>
    public void Clear(int amount = 0)
    {
        if (IsValid(this))
            Subtract(amount > 0 ? Math.Min(amount, count) : count);
    }

    /// <summary>Splits that many units off; the amount must be above 0.</summary>
    internal InvInstance Take(int amount)
    {
        transferCount = amount;
        return CreateTransferInstance();
    }

    // Selection

    public void Select(SelectItemMode mode = SelectItemMode.Use)
    {
        if (IsValid(this))
            KickStarter.runtimeInventory.SelectItem(this, mode);
    }

    public void Deselect()
    {
        if (IsSelected)
            KickStarter.runtimeInventory.SetNull();
    }

    /// <summary>Whether another click picks one more unit.</summary>
    public bool CanStack() => ItemStackingMode == ItemStackingMode.Stack && transferCount != count;

    public void AddStack()
    {
        int picked = Math.Max(Math.Min(transferCount + 1, count), 0);
        if (!IsValid(this) || picked == transferCount)
            return;
        transferCount = picked;
        EventManager.Call_OnChangeInventory(null, this, InventoryEventType.Select);
    }

    public void RemoveStack()
    {
        if (!IsValid(this))
            return;
        transferCount = Math.Max(transferCount - 1, 0);
        if (transferCount == 0 && IsSelected)
            KickStarter.runtimeInventory.SetNull();
        else
            EventManager.Call_OnChangeInventory(null, this, InventoryEventType.Select);
    }

    // Interactions

    public void Examine() => ItemInteractions.Examine(this);

    /// <summary>Runs the item's single use interaction or, when it has none, selects it.</summary>
    public void Use(bool selectIfUnhandled = true) => ItemInteractions.Use(this, selectIfUnhandled);

    /// <summary>Runs the interaction of that verb.</summary>
    public void Use(int iconID) => ItemInteractions.Use(this, iconID);

    /// <summary>Uses this item on the other. Two stacks of one item merge, unless self-combining is allowed.</summary>
    public void Combine(InvInstance? other, bool allowSelfCombining = false) =>
        ItemInteractions.Combine(this, other, allowSelfCombining);

    /// <summary>Runs the combination that this item's interaction menu or cycle lists for the other item.</summary>
    internal void CombineAsOffered(InvInstance? other) =>
        ItemInteractions.Combine(this, other, allowSelfCombining: true, isOffered: true);

    public void RunDefaultInteraction()
    {
        if (enabledInteractions.Length > 0)
            new InvInstance(this).Use(GetFirstStandardIcon());
    }

    public int GetFirstStandardIcon() => enabledInteractions.Length > 0 ? enabledInteractions[0].icon.id : -1;

    public void SetInteractionState(int ID, bool enable, bool findByIconID = false)
    {
        if (!IsValid(this))
            return;
        InvInteraction? found = findByIconID ? invItem!.interactions.Find(interaction => interaction.icon.id == ID) : null;
        Cycle.KeepPosition(_interactions.Set(found?.ID ?? ID, enable), 0, enable);
    }

    public void SetCombineInteractionState(int ID, bool enable, bool findByCombineID = false)
    {
        if (!IsValid(this))
            return;
        InvCombineInteraction? found = findByCombineID
            ? invItem!.combineInteractions.Find(combination => combination.combineID == ID)
            : null;
        Cycle.KeepPosition(_combinations.Set(found?.ID ?? ID, enable), enabledInteractions.Length, enable);
        Cycle.ForgetMatchingItems();
    }

    // The cursor cycle

    public MatchingInvInteractionData GetMatchingInvInteractionData(bool rebuild) => Cycle.GetMatchingItems(rebuild);

    public int GetNextInteraction(int index) => invItem == null ? index : Cycle.GetNext(index);

    public int GetPreviousInteraction(int index) => invItem == null ? index : Cycle.GetPrevious(index);

    /// <summary>The ID of the other item that the cursor cycle stands on, or -1.</summary>
    public int GetActiveInvButtonID() => Cycle.ActiveItemID;

    /// <summary>Restores the cursor cycle when the item is hovered again.</summary>
    public void RestoreInteraction() => Cycle.Restore();

    // Labels

    /// <summary>The item's name, or the override when there is one.</summary>
    public string GetLabel(int languageNumber) =>
        overrideLabel.Length > 0 ? overrideLabel : invItem?.GetLabel(languageNumber) ?? "";

    /// <summary>The hotspot label while the item is hovered, such as "Look at Key".</summary>
    public string GetFullLabel(int languageNumber = 0) => ItemLabels.Full(this, languageNumber);

    /// <summary>The words before the item's name; a negative cursor ID means the selected verb.</summary>
    public string GetLabelPrefix(int languageNumber = 0, int cursorID = -1) => ItemLabels.Prefix(this, languageNumber, cursorID);

    /// <summary>The words before a target's name while this item is selected, such as "Use key on".</summary>
    public string GetHotspotPrefixLabel(int languageNumber, bool canGive = false) =>
        ItemLabels.UseOn(this, languageNumber, canGive);

    private static List<InvVar> CopyOf(List<InvVar> properties) => properties.ConvertAll(static property => new InvVar(property));

    private bool HasSameOverrides(InvInstance other) =>
        overrideTex == other.overrideTex
        && overrideActiveTex == other.overrideActiveTex
        && overrideSelectedTex == other.overrideSelectedTex
        && overrideLabel == other.overrideLabel;

    private bool HasSameProperties(InvInstance other) =>
        invVars.Count == other.invVars.Count
        && invVars.Zip(other.invVars).All(static pair => pair.First.HasSameValue(pair.Second));

    private void Subtract(int amount)
    {
        InvCollection? source = GetSource();
        count -= amount;
        transferCount = 0;
        EventManager.Call_OnChangeInventory(source, this, InventoryEventType.Remove, amount);
    }
}

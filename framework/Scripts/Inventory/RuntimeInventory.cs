/*
 * Keeps the current player's live item collection together with the selection, hover and highlight
 * state that menus read, and turns clicks, scripts and saved data into changes to them. Selecting
 * runs through SelectItem, which ends in SelectNew, SetNull or one more unit on the selected
 * stack; only SelectNew and SetNull write SelectedInstance, and both then rebuild the inventory
 * boxes. Edits for another player load that player's saved items, change them and write them back,
 * while a negative ID or the current player's own ID works on the live collection. Crafting areas
 * are separate collections, so their ingredients do not count as carried until RemoveRecipe or
 * RemoveRecipes moves them back.
 */
namespace TLW;

/// <summary>
/// The current player's items, the selected, hovered and highlighted item, and the crafting areas.
/// The forms that take a player ID reach the other playable characters' items through <see cref="PlayerInventories"/>.
/// </summary>
public class RuntimeInventory : Component
{
    internal const string NoManagerError = "No Inventory Manager found - please use the Talewright window to create one.";

    /// <summary>
    /// SetNull clears this as well, so a highlight started by a script ends when the selected item
    /// is deselected.
    /// </summary>
    private readonly ItemHighlight _highlight = new();
    /// <summary>
    /// It caches a text style, which is why it listens to changes of the playable screen area for
    /// as long as this component is enabled.
    /// </summary>
    private readonly SelectedCountLabel _countLabel = new();

    /// <summary>
    /// AssignPlayerInventory and AssignStartingItems replace the whole collection, so a reference
    /// kept from before such a call no longer leads to the player's items.
    /// </summary>
    public InvCollection PlayerInvCollection { get; private set; } = new();
    public List<InvItem> localItems => PlayerInvCollection.InvItems;
    public InvCollection[] CraftingInvCollections => CraftingAreas.Collections;

    /// <summary>
    /// Can still hold a stack that has become invalid while selected. SelectedItem is null in that
    /// case although this is not, so test the item, or use InvInstance.IsValid, before relying on
    /// it.
    /// </summary>
    public InvInstance? SelectedInstance { get; private set; }
    /// <summary>
    /// Outlives deselection, which is what lets ReselectLastItem work. OnInitialiseScene is the
    /// place that clears it.
    /// </summary>
    public InvInstance? LastSelectedInstance { get; private set; }
    public InvInstance? HoverInstance { get; private set; }
    public InvInstance? LastClickedInstance { get; set; }
    public InvInstance? HighlightInstance => _highlight.Instance;

    /// <summary>Whether the hovered item's name belongs in the hotspot label; not when its slot shows the name already.</summary>
    public bool ShowHoverLabel { get; private set; } = true;

    public InvItem? SelectedItem => DefinitionOf(SelectedInstance);
    public InvItem? LastSelectedItem => DefinitionOf(LastSelectedInstance);
    public InvItem? hoverItem => DefinitionOf(HoverInstance);
    public InvItem? LastClickedItem => DefinitionOf(LastClickedInstance);

    internal CraftingAreas CraftingAreas { get; } = new();

    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>
    /// Each subscription needs its counterpart in OnDisable. Without it a disabled component would
    /// go on reacting, and enabling it again would run the handlers twice for one event.
    /// </summary>
    public override void OnEnable()
    {
        EventManager.OnInventoryInteract += OnInventoryInteract;
        EventManager.OnInventoryCombine += OnInventoryCombine;
        EventManager.OnUpdatePlayableScreenArea += _countLabel.ForgetStyle;
    }

    public override void OnDisable()
    {
        EventManager.OnInventoryInteract -= OnInventoryInteract;
        EventManager.OnInventoryCombine -= OnInventoryCombine;
        EventManager.OnUpdatePlayableScreenArea -= _countLabel.ForgetStyle;
    }

    /// <summary>
    /// The icon caches belong to the manager's item definitions, not to the carried stacks, so
    /// items that nobody carries are covered too. Without a manager the loop runs over an empty
    /// list.
    /// </summary>
    public override void OnQuit()
    {
        foreach (InvItem item in KickStarter.Optional.inventoryManager?.items ?? [])
            item.cursorIcon.ClearCache();
    }

    /// <summary>
    /// The selection goes first, so that its deselect event is raised while the old collection is
    /// still in place. Ingredients left in crafting areas are discarded, not returned, because the
    /// player's items are replaced right afterwards.
    /// </summary>
    public void OnInitPersistentEngine()
    {
        SetNull();
        HoverInstance = null;
        ShowHoverLabel = true;
        CraftingAreas.Clear();
        AssignStartingItems();
    }

    public void OnInitialiseScene()
    {
        // In a loading scene, or one without scene settings, the selection is left untouched and
        // so survives the passage through it.
        if (Settings.IsInLoadingScene() || KickStarter.Optional.sceneSettings == null)
            return;
        SetNull();
        // SetNull does not touch this value. If it stayed, ReselectLastItem could bring back a
        // choice made in an earlier scene.
        LastSelectedInstance = null;
    }

    /// <summary>
    /// The selection stays as it is, even when the selected stack belongs to the collection being
    /// replaced.
    /// </summary>
    public void AssignPlayerInventory(InvCollection invCollection)
    {
        PlayerInvCollection = invCollection;
        RefreshMenus();
    }

    /// <summary>
    /// The live collection is built for ID -1, which takes the starting items that are not tied to
    /// particular players. With separate inventories, each player's record is then filled by ID.
    /// For example, with default player 0, item A plain and item B tied to player 2, the live
    /// collection and player 0's record get A, and player 2's record gets B.
    /// </summary>
    public void AssignStartingItems()
    {
        PlayerInvCollection = GetItemsOnStart();
        if (!PlayerInventories.IsPerPlayer)
            return;
        foreach (PlayerPrefab player in Settings.players)
            KickStarter.saveSystem.AssignItemsToPlayer(GetItemsOnStart(player.ID), player.ID);
    }

    /// <summary>What that player carries in a new game; -1 stands for the player of a game without switching.</summary>
    public InvCollection GetItemsOnStart(int playerID = -1)
    {
        // With ID -1, items tied to particular players are left out, since their list is consulted
        // only for IDs from 0 up. Without a manager the error is logged and the result is empty
        // rather than null, so callers need no check.
        if (KickStarter.Optional.inventoryManager is { } manager)
            return new InvCollection(manager.items.Where(item => PlayerInventories.IsCarriedOnStart(item, playerID)));
        TLWDebug.LogError(NoManagerError);
        return new InvCollection();
    }

    // Selection

    /// <summary>Selects the stack. Selecting it again picks one more unit where it stacks, and otherwise deselects it.</summary>
    public void SelectItem(InvInstance? invInstance, SelectItemMode mode = SelectItemMode.Use)
    {
        // Null or an invalid stack is a valid argument and means deselect. The next test compares
        // stacks, not item IDs, so a second stack of the same item counts as a new selection.
        if (!InvInstance.IsValid(invInstance))
            SetNull();
        else if (invInstance != SelectedInstance)
            SelectNew(invInstance, mode);
        else if (invInstance.CanStack())
            invInstance.AddStack();
        else
        {
            // Only this path, the repeated selection of a stack that cannot take another unit,
            // also resets the cursor; deselecting through a null argument does not.
            SetNull();
            KickStarter.playerCursor.ResetSelectedCursor();
        }
    }

    /// <summary>Selects the first carried stack of the item or, with <paramref name="ignoreInventory"/>, a new one.</summary>
    public void SelectItemByID(int id, SelectItemMode mode = SelectItemMode.Use, bool ignoreInventory = false)
    {
        // A stack made here is selected without being added to the inventory, so IsCarryingItem
        // does not change.
        InvInstance? invInstance = ignoreInventory ? new InvInstance(id) : GetInstance(id);
        SelectItem(invInstance, mode);
        // By now a missing item has already cleared the selection, because SelectItem received
        // null. An ID of -1 asks for just that and brings no warning.
        if (invInstance == null && id != -1)
            TLWDebug.LogWarning(
                $"Want to select inventory item {KickStarter.inventoryManager.GetLabel(id)} but player is not carrying it."
            );
    }

    /// <summary>
    /// Does nothing when the stack is no longer carried, for instance after it was given away. If
    /// it is still selected, the call counts as selecting it again, so it adds a unit or deselects.
    /// </summary>
    public void ReselectLastItem()
    {
        if (PlayerInvCollection.Contains(LastSelectedInstance))
            SelectItem(LastSelectedInstance, LastSelectedInstance.selectItemMode);
    }

    /// <summary>Deselects the selected item.</summary>
    public void SetNull()
    {
        if (SelectedInstance is not { } deselected)
            return;
        // Cleared before the event, so that listeners find nothing selected, and one that calls
        // SetNull itself returns at once instead of raising the event again.
        SelectedInstance = null;
        // A stack that became invalid while selected raises no event, but the highlight and the
        // menus are still brought up to date below.
        if (InvInstance.IsValid(deselected))
            EventManager.Call_OnChangeInventory(null, deselected, InventoryEventType.Deselect);
        _highlight.Set(null);
        RefreshMenus();
    }

    /// <summary>
    /// The hover is recorded even when no menu opens, which is the case for an invalid stack or
    /// when interactions are shown by script only.
    /// </summary>
    public void ShowInteractions(InvInstance? invInstance)
    {
        HoverInstance = invInstance;
        if (InvInstance.IsValid(invInstance) && Settings.SeeInteractions != SeeInteractions.ViaScriptOnly)
            KickStarter.playerMenus.EnableInteractionMenus(invInstance);
    }

    public void SetHoverItem(InvInstance? invInstance, MenuInventoryBox box)
    {
        HoverInstance = invInstance;
        // A container box counts as a place to drop into while an item is selected. An icon-only
        // box then keeps the slot's item out of the label; with nothing selected it lets the name
        // in. Boxes of other display types ignore this and follow their own setting.
        bool isDropTarget = box.inventoryBoxType == TLW_InventoryBoxType.Container && SelectedItem != null;
        ShowHoverLabel = box.displayType == ConversationDisplayType.IconOnly ? !isDropTarget : box.updateHotspotLabelWhenHover;
    }

    public void SetHoverItem(InvInstance? invInstance, MenuCrafting crafting)
    {
        HoverInstance = invInstance;
        ShowHoverLabel = crafting.displayType == ConversationDisplayType.IconOnly;
    }

    /// <summary>
    /// ShowHoverLabel keeps its last value, which the next SetHoverItem overwrites.
    /// </summary>
    public void ClearHoverItem() => HoverInstance = null;

    /// <summary>Carries out a click on an item slot, by the kind of box. False when the click does not apply.</summary>
    public bool ProcessInventoryBoxClick(Menu menu, MenuInventoryBox box, int slot, MouseState mouseState)
    {
        bool isHandled;
        switch (box.inventoryBoxType)
        {
            case TLW_InventoryBoxType.Default or TLW_InventoryBoxType.DisplayLastSelected:
                isHandled = box.HandleDefaultClick(mouseState, slot);
                break;
            case TLW_InventoryBoxType.Container:
                isHandled = box.ClickContainer(mouseState, slot);
                break;
            case TLW_InventoryBoxType.HotspotBased:
                // Returns directly, so the recalculation below is skipped for this kind of box, as
                // it is for unlisted kinds, which report the click as handled.
                return new InventoryBoxClick(box, slot, mouseState).InInteractionMenu(menu);
            default:
                return true;
        }
        // Runs even when the click did not apply.
        menu.Recalculate();
        return isHandled;
    }

    // Giving and taking; a negative player ID means the current player

    public void Add(int itemID, int count = 1, bool selectAfter = false, int playerID = -1, bool addToFront = false)
    {
        foreach (InvInstance stack in InvCollection.SplitIntoStacks(itemID, count))
        {
            Add(stack, selectAfter, playerID, addToFront);
            // Only the first stack is selected. If a count is split into three stacks and this
            // stayed set, each would replace the one before as the selection and raise its own
            // select event.
            selectAfter = false;
        }
    }

    /// <summary>
    /// An invalid stack is ignored. For another player selectAfter has no effect, since the
    /// selection belongs to the current player.
    /// </summary>
    public void Add(InvInstance? invInstance, bool selectAfter = false, int playerID = -1, bool addToFront = false)
    {
        if (!InvInstance.IsValid(invInstance))
            return;
        if (PlayerInventories.IsOtherPlayer(playerID))
        {
            AddToOtherPlayer(invInstance, playerID, addToFront);
            return;
        }

        InvInstance? added = AddTo(PlayerInvCollection, invInstance, addToFront);
        if (selectAfter)
            SelectItem(added);
    }

    /// <summary>
    /// Each call loads and writes back the whole saved collection, so use a single EditItemsOf call
    /// for many changes to one player.
    /// </summary>
    public void AddToOtherPlayer(InvInstance? invInstance, int playerID, bool addToFront = false) =>
        PlayerInventories.EditItemsOf(playerID, items => AddTo(items, invInstance, addToFront));

    /// <summary>Puts the new item into the old one's slot, or at the end when the old one is not carried.</summary>
    public void Replace(int newItemID, int oldItemID, int count = 1)
    {
        // Nothing happens if the new item is already carried: the old one stays and the count is
        // not topped up.
        if (IsCarryingItem(newItemID))
            return;
        // Looked up before anything is inserted, because the first insertion overwrites the old
        // stack and its slot could not be found afterwards.
        int index = PlayerInvCollection.GetInstanceIndex(GetInstance(oldItemID));
        foreach (InvInstance stack in InvCollection.SplitIntoStacks(newItemID, count))
        {
            PlayerInvCollection.Insert(stack, index, OccupiedSlotBehaviour.Overwrite);
            // Further stacks go to the end. With the old item in slot 2 and a count that splits in
            // two, the first stack takes slot 2 and the second is inserted with -1; reusing 2
            // would overwrite the first.
            index = -1;
        }
    }

    public void Remove(int itemID) => PlayerInvCollection.DeleteAllOfType(itemID);

    public void Remove(int itemID, int amount) => PlayerInvCollection.Delete(itemID, amount);

    public void Remove(InvInstance? invInstance) => PlayerInvCollection.Delete(invInstance);

    /// <summary>Removes that many units of the item with that label; less than 1 means all.</summary>
    public void Remove(string itemLabel, int amount = 0)
    {
        // A label that no item has removes nothing and gives no warning here.
        if (KickStarter.inventoryManager.GetItem(itemLabel) is not { } item)
            return;
        if (amount > 0)
            Remove(item.id, amount);
        else
            Remove(item.id);
    }

    public void RemoveAll() => PlayerInvCollection.DeleteAll();

    public void RemoveFromOtherPlayer(int itemID, int playerID) =>
        PlayerInventories.EditItemsOf(playerID, items => items.DeleteAllOfType(itemID));

    public void RemoveFromOtherPlayer(int itemID, int amount, int playerID) =>
        PlayerInventories.EditItemsOf(playerID, items => items.Delete(itemID, amount));

    public void RemoveAllFromOtherPlayer(int playerID) =>
        PlayerInventories.EditItemsOf(playerID, static items => items.DeleteAll());

    /// <summary>Override it to refuse items, as a shop does when the player cannot pay.</summary>
    public virtual bool CanTransferContainerItemsToInventory(Container? container, InvInstance? invInstance) =>
        InvInstance.IsValid(invInstance);

    // Queries

    public int GetCount(int itemID) => PlayerInvCollection.GetCount(itemID);

    /// <summary>
    /// For another player this reads the saved record and writes nothing back.
    /// </summary>
    public int GetCount(int itemId, int playerId) => PlayerInventories.ItemsOf(playerId).GetCount(itemId);

    /// <summary>
    /// With separate inventories, players who hold 2 and 3 units give 5. With a shared inventory of
    /// 2 units the result is 2, however many players there are.
    /// </summary>
    public int GetCountFromAllPlayers(int itemID) => PlayerInventories.SumOverPlayers(items => items.GetCount(itemID));

    public int GetNumberOfItemsCarried(bool includeMultipleInSameSlot = false) =>
        PlayerInvCollection.GetCount(includeMultipleInSameSlot);

    public int GetNumberOfItemsCarried(int playerID, bool includeMultipleInSameSlot = false) =>
        PlayerInventories.ItemsOf(playerID).GetCount(includeMultipleInSameSlot);

    public int GetNumberOfItemsCarriedByAllPlayers(bool includeMultipleInSameSlot = false) =>
        PlayerInventories.SumOverPlayers(items => items.GetCount(includeMultipleInSameSlot));

    public int GetNumberOfItemsCarriedInCategory(int categoryID, bool includeMultipleInSameSlot = false) =>
        PlayerInvCollection.GetCountInCategory(categoryID, includeMultipleInSameSlot);

    public int GetNumberOfItemsCarriedInCategory(int categoryID, int playerID, bool includeMultipleInSameSlot = false) =>
        PlayerInventories.ItemsOf(playerID).GetCountInCategory(categoryID, includeMultipleInSameSlot);

    public int GetNumberOfItemsCarriedInCategoryByAllPlayers(int categoryID, bool includeMultipleInSameSlot = false) =>
        PlayerInventories.SumOverPlayers(items => items.GetCountInCategory(categoryID, includeMultipleInSameSlot));

    public InvInstance? GetInstance(int itemID) => PlayerInvCollection.GetFirstInstance(itemID);

    public InvInstance? GetInstance(string label) => PlayerInvCollection.GetFirstInstance(label);

    public InvInstance[] GetInstances(int itemID) => PlayerInvCollection.GetAllInstances(itemID);

    public InvInstance[] GetInstances(string label) => PlayerInvCollection.GetAllInstances(label);

    /// <summary>
    /// Looks through carried stacks only, so null means that the item is not carried, not that it
    /// is undefined.
    /// </summary>
    public InvItem? GetItem(int itemID) => GetInstance(itemID)?.invItem;

    public InvItem? GetItem(string label) => GetInstance(label)?.invItem;

    public bool IsCarryingItem(int itemId) => PlayerInvCollection.Contains(itemId);

    public bool IsCarryingItem(InvItem? item) => item != null && IsCarryingItem(item.id);

    public bool IsCarryingItem(InvInstance? invInstance) => PlayerInvCollection.Contains(invInstance);

    // Crafting

    /// <summary>The crafting area of that menu element, created on first use.</summary>
    public InvCollection GetIngredientsInvCollection(string menuName, string elementName) =>
        CraftingAreas.GetOrAdd(menuName, elementName);

    /// <summary>The first recipe that the ingredients make.</summary>
    public Recipe? CalculateRecipe(InvCollection ingredients) =>
        KickStarter.Optional.inventoryManager?.recipes.Find(recipe => recipe.CanBeCrafted(ingredients));

    /// <summary>Turns the ingredients into the recipe's result in the player's inventory. False when that refuses it.</summary>
    public bool PerformCrafting(Recipe recipe, InvCollection ingredients, bool selectAfter = false)
    {
        InvInstance? result = PerformCrafting(recipe, ingredients, PlayerInvCollection);
        // The null check matters because SelectItem would take null as a request to deselect, and
        // a refused craft would cost the player the current selection.
        if (selectAfter && result != null)
            SelectItem(result);
        return result != null;
    }

    /// <summary>Returns the stack that received the result. When the target refuses it, the ingredients are kept.</summary>
    public InvInstance? PerformCrafting(Recipe recipe, InvCollection ingredients, InvCollection target)
    {
        InvInstance result = new(recipe.resultID);
        // Asked before anything is deleted, since a refusal reported by Add alone would come after
        // the ingredients were gone. CanAccept and Add therefore have to agree on what the target
        // takes.
        if (target.CanAccept(result))
            ingredients.DeleteRecipeIngredients(recipe);
        return target.Add(result);
    }

    /// <summary>Returns the ingredients of one crafting element to the player.</summary>
    public void RemoveRecipe(string menuName, string elementName)
    {
        // Uses Find rather than GetOrAdd, so an element that has had no ingredients yet does not
        // get an area just by being cleared.
        if (CraftingAreas.Find(menuName, elementName) is { } ingredients)
            PlayerInvCollection.TransferAll(ingredients);
    }

    /// <summary>Returns the ingredients of every crafting element to the player.</summary>
    public void RemoveRecipes()
    {
        foreach (InvCollection ingredients in CraftingInvCollections)
            PlayerInvCollection.TransferAll(ingredients);
    }

    /// <summary>
    /// Works on the list it is given and returns that same list, so pass a copy if the gaps are
    /// still needed.
    /// </summary>
    public List<InvInstance?> RemoveEmptySlots(List<InvInstance?> slots)
    {
        slots.RemoveAll(static slot => !InvInstance.IsValid(slot));
        return slots;
    }

    /// <summary>Closes the gaps, unless the player can arrange the items.</summary>
    public List<InvInstance?> ReorderItems(List<InvInstance?> slots) =>
        Settings.canReorderItems ? slots : RemoveEmptySlots(slots);

    // Drawing

    public void HighlightItem(int itemID, HighlightType type) => HighlightItem(GetInstance(itemID), type);

    public void HighlightItem(InvInstance? invInstance, HighlightType type) => _highlight.Start(invInstance, type);

    /// <summary>
    /// Highlights the first carried stack only. If the item is not carried, Set receives null and
    /// the present highlight goes out.
    /// </summary>
    public void HighlightItemOnInstant(int itemID) => _highlight.Set(GetInstance(itemID));

    public void HighlightItemOffInstant() => _highlight.Set(null);

    /// <summary>Draws the highlighted item and advances its pulse; called once a frame by the menu that shows it.</summary>
    public void DrawHighlighted(Rect rect) => _highlight.Draw(rect);

    /// <summary>Draws the number of selected units at the cursor.</summary>
    public virtual void DrawSelectedInventoryCount()
    {
        // A size of zero switches the number off, and the text is then not requested at all.
        if (KickStarter.cursorManager.displayCountSize > 0)
            _countLabel.Draw(GetInventoryCountText());
    }

    /// <summary>
    /// An override also changes what DrawSelectedInventoryCount shows. It is called on each draw,
    /// so keep it cheap.
    /// </summary>
    public virtual string GetInventoryCountText() => SelectedCountLabel.GetText(SelectedInstance);

    // Saving; the items themselves are in each player's record

    public MainData SaveMainData(MainData mainData)
    {
        // Only the item's ID and mode are stored. Loading therefore selects the first carried
        // stack of that item, with its number of selected units started afresh.
        mainData.selectedInventoryID = SelectedItem?.id ?? -1;
        mainData.isGivingItem = SelectedItem != null && SelectedInstance!.selectItemMode == SelectItemMode.Give;
        return mainData;
    }

    public void LoadMainData(MainData mainData)
    {
        // Selecting what is selected already would deselect it.
        SetNull();
        // The search goes through the live collection, so the player's items have to be in place
        // before this runs. A saved -1 leaves nothing selected.
        if (mainData.selectedInventoryID >= 0)
            SelectItemByID(mainData.selectedInventoryID, mainData.isGivingItem ? SelectItemMode.Give : SelectItemMode.Use);
        RemoveRecipes();
    }

    internal static void RefreshMenus() => PlayerMenus.ResetInventoryBoxes();

    /// <summary>The player's inventory or the crafting area that holds the stack.</summary>
    internal InvCollection? FindCollectionOf(InvInstance stack) =>
        PlayerInvCollection.invInstances.Contains(stack) ? PlayerInvCollection : CraftingAreas.FindHolder(stack);

    private static InvInstance? AddTo(InvCollection items, InvInstance? stack, bool addToFront) =>
        addToFront ? items.AddToFront(stack) : items.AddToEnd(stack);

    private static InvItem? DefinitionOf(InvInstance? stack) => InvInstance.IsValid(stack) ? stack.invItem : null;

    /// <summary>
    /// Replaces an earlier selection directly, without a deselect event for it, so listeners have
    /// to take a select event as the end of the previous one.
    /// </summary>
    private void SelectNew(InvInstance stack, SelectItemMode mode)
    {
        stack.SelectItemMode = mode;
        // Zero goes with stacks that move as a whole; otherwise one unit is picked and selecting
        // again adds more. Neither value exceeds 1, so the built-in count text stays empty at
        // first.
        stack.transferCount = stack.ItemStackingMode == ItemStackingMode.All ? 0 : 1;
        // Set before the event, so that listeners already see the new selection.
        SelectedInstance = stack;
        LastSelectedInstance = stack;
        EventManager.Call_OnChangeInventory(null, stack, InventoryEventType.Select);
        RefreshMenus();
        KickStarter.Optional.playerInput?.EnforcePreInventoryDragState();
    }

    private void OnInventoryInteract(InvItem? item, int iconID) => ResetVerbAfterUse();

    private void OnInventoryCombine(InvItem item, InvItem other) => ResetVerbAfterUse();

    /// <summary>
    /// Waits until no item is selected: if the interaction leaves one in hand, the cursor stays as
    /// it is.
    /// </summary>
    private void ResetVerbAfterUse()
    {
        bool usesVerbs =
            Settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot
            && Settings.InventoryInteractions == InventoryInteractions.Multiple;
        if (usesVerbs && Settings.autoCycleWhenInteract && SelectedItem == null)
            KickStarter.playerCursor.ResetSelectedCursor();
    }
}

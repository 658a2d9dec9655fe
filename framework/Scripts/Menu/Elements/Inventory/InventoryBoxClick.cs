/*
 * Applies a click to the game state from one of three entry points: OnItem for ordinary lists,
 * InContainer for a container's slots, and InInteractionMenu while a menu is open for a hotspot or
 * item. The slot's index and item are read once on construction, so an instance describes one
 * click, while the selection is read afresh at each use. InContainer deals with moving items
 * itself and hands clicks on occupied slots to OnItem where interactions are allowed. The helpers
 * that return a nullable bool use null for "not my case", and a false from them ends the click
 * just as true does.
 */
namespace TLW;

/// <summary>
/// One click on an item slot of a <see cref="MenuInventoryBox"/>. Each rule returns whether the click was handled.
/// In order: cycled interactions, conversations, placing the selected item, then the rules of the interaction method.
/// </summary>
internal sealed class InventoryBoxClick(MenuInventoryBox box, int slot, MouseState mouseState)
{
    /// <summary>
    /// Position in the whole list, not on the visible page: with an offset of 10, slot 2 gives 12.
    /// </summary>
    private readonly int _index = box.GetOffset() + slot;
    private readonly InvInstance? _clicked = box.GetInstance(slot);

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    private static InvInstance? Selection => InvInstance.OrNull(Inventory.SelectedInstance);
    private static bool HasMultipleInteractions => Settings.InventoryInteractions == InventoryInteractions.Multiple;

    private bool IsSingleClick => mouseState == MouseState.SingleClick;
    private bool IsRightClick => mouseState == MouseState.RightClick;
    /// <summary>
    /// Being within the list does not mean there is an item, as a gap or a padded slot is null,
    /// which is why later calls use "_clicked?.".
    /// </summary>
    private bool IsWithinList => _index < box.InvInstances.Count;
    /// <summary>
    /// The two prevent options count only for these box types; the other types ignore them.
    /// </summary>
    private bool IsGuarded => box.inventoryBoxType is TLW_InventoryBoxType.Default or TLW_InventoryBoxType.Container;
    private bool CanInteract => !(IsGuarded && box.preventInteractions);
    private bool CanSelect => !(IsGuarded && box.preventSelection);

    public bool OnItem()
    {
        // Only null falls through to the rules below.
        if (HasMultipleInteractions && TryCycledInteraction() is { } isHandled)
            return isHandled;
        if (ItemInteractions.AreBlockedByConversation)
            return false;

        KickStarter.playerMenus.CloseInteractionMenus();
        Inventory.HighlightItemOffInstant();
        if (box.inventoryBoxType == TLW_InventoryBoxType.Default && TryPlaceInInventory() is { } isPlaced)
            return isPlaced;
        // A selected item from another collection that was not placed above must not be combined
        // or reselected here.
        if (Selection is { } selection && !BelongsToBox(selection))
            return false;

        // With single interactions the configured method is ignored and the context-sensitive
        // rules apply. A method not listed counts as handled.
        return (HasMultipleInteractions ? Settings.interactionMethod : TLW_InteractionMethod.ContextSensitive) switch
        {
            TLW_InteractionMethod.ContextSensitive => IsRightClick
                ? ContextRightClick()
                : IsSingleClick && IsWithinList && ContextClick(),
            TLW_InteractionMethod.ChooseInteractionThenHotspot => IsSingleClick && IsWithinList && VerbFirstClick(),
            TLW_InteractionMethod.ChooseHotspotThenInteraction => ItemFirstClick(),
            _ => true,
        };
    }

    public bool InContainer(Container container)
    {
        InvInstance? entry = container.InvCollection.GetInstanceAtIndex(_index);
        // On an empty slot, or where interactions are prevented, a right click only lets go of the
        // selected item.
        if (IsRightClick)
            return entry != null && CanInteract ? OnItem() : MenuItemSlots.ReleaseSelection(entry);
        if (!IsSingleClick)
            return false;
        if (Selection is not { } selection)
            return entry != null && TakeFromContainer(entry, container);

        // Clicking the selected stack again takes one more of it, if it can stack. Otherwise
        // OnItem gets the first say on an occupied slot, inside the condition itself, and the item
        // is put into the container only if OnItem returns false.
        if (selection == entry && entry.CanStack())
            entry.AddStack();
        else if (entry == null || !CanInteract || !OnItem())
        {
            // The local variable still holds the item after the selection is cleared, so it can be
            // inserted.
            Inventory.SetNull();
            container.InvCollection.Insert(
                selection,
                _index,
                container.swapIfFull ? OccupiedSlotBehaviour.SwapItems : OccupiedSlotBehaviour.ShiftItems
            );
        }
        return true;
    }

    /// <summary>Uses the clicked item on the item or hotspot that the interaction menu is open for.</summary>
    public bool InInteractionMenu(Menu menu)
    {
        if (mouseState == MouseState.LetGo)
            return false;

        // A target item takes precedence over a target hotspot. Every path from here on returns
        // true, even for an empty slot or a missing hotspot.
        if (InvInstance.IsValid(menu.TargetInvInstance))
        {
            menu.TargetInvInstance.CombineAsOffered(_clicked);
            KickStarter.playerInput.ResetMouseClick();
        }
        else if (menu.TargetHotspot.OrNull() is not { } hotspot)
            TLWDebug.LogWarning("Cannot handle inventory click since there is no active Hotspot.");
        else if (_clicked != null)
        {
            menu.TurnOff();
            KickStarter.playerInteraction.UseInventoryOnHotspot(hotspot, _clicked, true);
            KickStarter.playerCursor.ResetSelectedCursor();
        }
        return true;
    }

    private bool TakeFromContainer(InvInstance entry, Container container)
    {
        // With CustomScript nothing is selected or moved, but the click still counts as handled.
        if (box.containerSelectMode == ContainerSelectMode.SelectItemOnly)
        {
            if (CanInteract)
                return OnItem();
            entry.Select();
        }
        else if (box.containerSelectMode != ContainerSelectMode.CustomScript)
            box.MoveToInventory(entry, container.InvCollection);
        return true;
    }

    /// <summary>Null when the click is not about a cycled interaction and goes on to the other rules.</summary>
    private bool? TryCycledInteraction()
    {
        if (KickStarter.playerMenus.interactionMenuIsOn)
            return RunChosenInteraction();
        if (Settings.SelectInteractionMethod() != SelectInteractions.CyclingCursorAndClickingHotspot)
            return null;

        bool autoCycles = IsSingleClick && Settings.autoCycleWhenInteract;
        // Must come before the chosen interaction runs below, and under the same selection test.
        if (autoCycles && (Selection == null || Settings.cycleInventoryCursors))
            KickStarter.playerInteraction.PreAutoCycle();
        if (!IsRightClick && (Selection == null || Settings.cycleInventoryCursors))
            return RunChosenInteraction();

        // Reached only with an item selected and cursors that do not cycle inventory, since the
        // other single clicks returned above. The hovered item gets its interaction back, and the
        // click ends here instead of placing the selection.
        if (autoCycles)
        {
            InvInstance? hovered = Inventory.HoverInstance;
            hovered?.RestoreInteraction();
            return InvInstance.IsValid(hovered);
        }
        return IsRightClick ? false : null;
    }

    private bool RunChosenInteraction()
    {
        KickStarter.playerMenus.CloseInteractionMenus();
        if (_clicked == null)
            return true;

        // An ID other than -1 names an inventory item, which is combined through a new instance;
        // -1 means that the cursor's use icon applies.
        int otherItemID = _clicked.GetActiveInvButtonID();
        if (otherItemID != -1)
            _clicked.CombineAsOffered(new InvInstance(otherItemID));
        else
            _clicked.Use(KickStarter.playerInteraction.GetActiveUseButtonIconID());
        return true;
    }

    /// <summary>Null when the click is on an item and does not bring one in from elsewhere.</summary>
    private bool? TryPlaceInInventory()
    {
        // With nothing selected, an empty slot ends the click, while an item goes on to the
        // interaction rules.
        if (Selection is not { } selection)
            return _clicked == null ? false : null;
        if (
            selection.GetSourceContainer() is { } container
            && !Inventory.CanTransferContainerItemsToInventory(container, selection)
        )
            return false;

        bool isFromElsewhere = selection.GetSource() is { } source && !source.IsPlayerInventory();
        // One of the player's own items dropped on another item is a combination, not a move.
        if (_clicked != null && !isFromElsewhere)
            return null;

        // When reordering is off, the player's own item stays where it was and is only deselected.
        if (isFromElsewhere || Settings.canReorderItems)
        {
            if (box.FiltersByCategory && !box.IsInShownCategory(selection))
                return false;
            Inventory.PlayerInvCollection.Insert(selection, IndexInCollection());
        }
        Inventory.SetNull();
        return true;
    }

    /// <summary>
    /// Adds the entries that the category filter left out before this position. For a collection A,
    /// x, B with x filtered out, B is shown at 1; one entry was skipped, so the result is 2, its
    /// real index.
    /// </summary>
    private int IndexInCollection() => _index + box.LimitByCategory(box.GetItemList(doLimit: false), _index).offset;

    private bool BelongsToBox(InvInstance selection) =>
        box.inventoryBoxType == TLW_InventoryBoxType.Container
            ? box.ShownContainer?.InvCollection.Contains(selection) ?? false
            : Inventory.IsCarryingItem(selection);

    private bool ContextRightClick()
    {
        if (Selection != null)
            return CanSelect && MenuItemSlots.ReleaseSelection(_clicked);
        // When right clicks cycle modes, examining is done by ContextClick instead.
        if (
            !IsWithinList
            || !CanInteract
            || KickStarter.cursorManager.lookUseCursorAction == LookUseCursorAction.RightClickCyclesModes
        )
            return false;
        _clicked?.Examine();
        return true;
    }

    private bool ContextClick()
    {
        if (Selection is { } selection)
            return CanInteract ? Combine(selection) : CanSelect && ReselectOrMerge(selection);
        if (!CanInteract)
            return TrySelect();

        bool cyclesModes = KickStarter.cursorManager.lookUseCursorAction == LookUseCursorAction.RightClickCyclesModes;
        if (cyclesModes && KickStarter.playerCursor.ContextCycleExamine)
            _clicked?.Examine();
        else
            _clicked?.Use(selectIfUnhandled: CanSelect);
        return true;
    }

    /// <summary>
    /// Used where interactions are prevented: a stack of the same item is merged into the clicked
    /// one within the selection's own collection, and anything else is left unhandled.
    /// </summary>
    private bool ReselectOrMerge(InvInstance selection)
    {
        if (_clicked == selection)
            return TrySelect();
        if (_clicked?.invItem != selection.invItem || !Settings.canReorderItems || selection.GetSource() is not { } source)
            return false;
        source.Insert(selection, source.IndexOf(_clicked), OccupiedSlotBehaviour.FailTransfer);
        Inventory.SetNull();
        return true;
    }

    private bool VerbFirstClick()
    {
        PlayerCursor cursor = KickStarter.playerCursor;
        // This test comes first because no verb is chosen yet, so the click can only pick the item
        // up.
        if (cursor.selectedCursor == PlayerCursor.NoVerb && !Settings.selectInvWithUnhandled)
            return TrySelect();
        if (cursor.selectedCursor == PlayerCursor.ItemCursor && Selection is { } selection)
            return _clicked == selection ? TrySelect() : CanInteract && Combine(selection);
        if (!CanInteract)
            return TrySelect();

        // A negative ID means there is no verb to use, and the click is reported as unhandled; 0
        // is a valid verb.
        int verb = cursor.GetSelectedCursorID();
        if (verb >= 0)
            _clicked?.Use(verb);
        return verb >= 0;
    }

    private bool ItemFirstClick()
    {
        if (Selection is { } selection)
        {
            bool isOnList = IsSingleClick && IsWithinList;
            if (isOnList && CanInteract)
                return Combine(selection);
            // A right click drops the selection over any slot, even an empty one. A left click
            // gets here only when interactions are prevented, and drops it only on the selected
            // item itself.
            bool deselects = IsRightClick ? CanSelect : isOnList && _clicked == selection;
            if (deselects)
                Inventory.SetNull();
            return deselects;
        }

        if (!IsWithinList)
            return false;
        // When this holds, the click must select the item so that it can be dragged, instead of
        // opening its interactions.
        bool startsDrag = Settings.dragThreshold > 0 && Settings.InventoryDragDrop && Settings.inventoryDropLookNoDrag;
        if (!CanInteract || (startsDrag && CanSelect))
            return TrySelect();
        Inventory.ShowInteractions(_clicked);
        return true;
    }

    private bool TrySelect()
    {
        // Returns false when selection is prevented, so the caller sees the click as unhandled.
        if (CanSelect)
            Inventory.SelectItem(_clicked);
        return CanSelect;
    }

    private bool Combine(InvInstance selection)
    {
        selection.Combine(_clicked);
        return true;
    }
}

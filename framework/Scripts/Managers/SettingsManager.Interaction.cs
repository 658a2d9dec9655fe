namespace TLW;

/// <summary>How the player chooses hotspots, what to do with them, and which items to use.</summary>
public partial class SettingsManager
{
    // Choosing hotspots and interactions
    public TLW_InteractionMethod interactionMethod;
    public SelectInteractions selectInteractions; // with ChooseHotspotThenInteraction
    public bool autoHideInteractionIcons = true; // icons for which the hotspot has no interaction
    public CancelInteractions cancelInteractions;
    public SeeInteractions seeInteractions;
    public bool closeInteractionMenuIfTapHotspot = true; // a second tap on the hotspot closes its menu
    public bool stopPlayerOnClickHotspot;
    public bool cycleInventoryCursors = true; // items take part in the cycle of interactions
    public bool autoCycleWhenInteract; // using an interaction selects the next one
    public bool showHoverInteractionInHotspotLabel;
    public bool allowDefaultinteractions; // hotspots may handle interactions they don't define
    public bool alwaysCloseInteractionMenus = true; // after a choice
    public WhenReselectHotspot whenReselectHotspot;
    public bool runConversationsWithKeys; // number keys choose dialogue options
    public bool clickUpInteractions; // interactions run when the button is released
    public bool defaultMouseClicks = true; // mouse buttons count as InteractionA and InteractionB
    public bool allowGameplayDuringConversations; // the player may act while dialogue options are shown
    public bool walkToHotspotMarkers = true;
    public float dragThreshold; // how far a press moves before it is a drag

    // Hotspots
    public HotspotDetection hotspotDetection;
    public bool closeInteractionMenusIfPlayerLeavesVicinity;
    public bool placeDistantHotspotsOnSeparateLayer = true; // with PlayerVicinity
    public HotspotsInVicinity hotspotsInVicinity;
    public bool highlightAllHotspotsInVicinity = true;
    public HotspotIconDisplay hotspotIconDisplay;
    public HotspotIcon hotspotIcon;
    public Texture? hotspotIconTexture; // not read: use hotspotIconGraphic
    public CursorIconBase hotspotIconGraphic = new();
    public string highlightMaterialPropertyOverride = ""; // the colour that highlights change
    public float hotspotIconSize = 0.04f; // as a fraction of the screen
    public bool playerFacesHotspots;
    public bool onlyFaceHotspotOnSelect; // not when the cursor merely hovers over it
    public bool scaleHighlightWithMouseProximity; // hotspots shine brighter as the cursor comes nearer
    public float highlightProximityFactor = 4;
    public bool occludeIcons; // behind other objects
    public bool hideIconUnderInteractionMenu;
    public ScreenWorld hotspotDrawing;
    public bool hideUnhandledHotspots; // those that lack the selected interaction
    public bool selectLowestOverlappingHotspot;
    public float navMeshRaycastLength = 100;
    public float hotspotRaycastLength = 100;
    public float moveableRaycastLength = 30;

    // Inventory
    public bool shareInventory; // all players hold the same items
    public bool inventoryDragDrop; // items are used by dragging them
    public bool allowInventoryInteractionsDuringConversations;
    public bool inventoryDropLook; // dropping an item on itself examines it
    public bool inventoryDropLookNoDrag; // also when it has not been moved
    public InventoryInteractions inventoryInteractions = InventoryInteractions.Single;
    public bool inventoryDisableLeft = true; // a click on nothing deselects the item
    public bool allowDefaultInventoryInteractions; // items may handle interactions they don't define
    public bool inventoryDisableUnhandled = true; // an unhandled use deselects the item
    public bool inventoryDisableDefined = true; // a defined use deselects the item
    public bool inventoryInteractionsHaltPlayer;
    public bool activeWhenHover; // items look selected under the cursor
    public InventoryActiveEffect inventoryActiveEffect = InventoryActiveEffect.Simple;
    public float inventoryPulseSpeed = 1;
    public bool activeWhenUnhandled = true; // a selected item looks active over hotspots that have no interaction for it
    public bool canReorderItems;
    public SelectInventoryDisplay selectInventoryDisplay;
    public RightClickInventory rightClickInventory;
    public bool reverseInventoryCombinations; // using B with A does what using A with B does
    public bool canMoveWhenActive = true; // while an item is selected
    public bool selectInvWithUnhandled; // an interaction that an item doesn't define selects it
    public int selectInvWithIconID;
    public bool giveInvWithUnhandled; // an interaction that an item doesn't define gives it
    public int giveInvWithIconID;
    public bool autoDisableUnhandledHotspots; // those that have no interaction for the selected item

    public SeeInteractions SeeInteractions => IsTouchWithoutCursor ? SeeInteractions.ClickOnHotspot : seeInteractions;

    public bool CanClickOffInteractionMenu() => cancelInteractions == CancelInteractions.ClickOffMenu || IsTouchWithoutCursor;

    public bool MouseOverForInteractionMenu() => seeInteractions == SeeInteractions.CursorOverHotspot && !IsTouchWithoutCursor;

    public SelectInteractions SelectInteractionMethod() =>
        inputMethod != InputMethod.TouchScreen && interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction
            ? selectInteractions
            : SelectInteractions.ClickingMenu;

    public bool ShowHoverInteractionInHotspotLabel() =>
        interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot && showHoverInteractionInHotspotLabel;

    /// <summary>Whether interactions run when the button is released, not when it is pressed.</summary>
    public bool ReleaseClickInteractions()
    {
        if (inputMethod == InputMethod.TouchScreen)
            return clickUpInteractions;
        return clickUpInteractions
            && interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction
            && selectInteractions == SelectInteractions.ClickingMenu;
    }

    public bool CanSelectItems(bool showError)
    {
        if (
            interactionMethod != TLW_InteractionMethod.ChooseHotspotThenInteraction
            || selectInteractions != SelectInteractions.CyclingCursorAndClickingHotspot
            || !cycleInventoryCursors
        )
            return true;
        if (showError)
            TLWDebug.LogWarning(
                "Inventory items cannot be selected with this combination of settings - they are included in Interaction cycles instead."
            );
        return false;
    }

    public bool CanGiveItems() => interactionMethod != TLW_InteractionMethod.ContextSensitive && CanSelectItems(false);

    public InventoryInteractions InventoryInteractions =>
        interactionMethod == TLW_InteractionMethod.ContextSensitive ? InventoryInteractions.Single : inventoryInteractions;

    public RightClickInventory RightClickInventory
    {
        get
        {
            if (!CanSelectItems(false) || inventoryDragDrop)
                return RightClickInventory.DoesNothing;
            bool cyclesThroughItems =
                interactionMethod == TLW_InteractionMethod.CustomScript
                || (interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot && cycleInventoryCursors);
            return cyclesThroughItems && inventoryInteractions != InventoryInteractions.Single
                ? RightClickInventory.DoesNothing
                : rightClickInventory;
        }
    }

    public bool InventoryDragDrop
    {
        get
        {
            if (!CanSelectItems(false))
                return false;
            if (interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot && cycleInventoryCursors)
                return false;
            if (interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction && inputMethod != InputMethod.TouchScreen)
            {
                if (selectInteractions == SelectInteractions.CyclingCursorAndClickingHotspot && cycleInventoryCursors)
                    return false;
                if (
                    selectInteractions == SelectInteractions.CyclingMenuAndClickingHotspot
                    && inventoryInteractions == InventoryInteractions.Multiple
                )
                    return false;
            }
            return inventoryDragDrop;
        }
        set => inventoryDragDrop = value;
    }

    public bool AutoDisableUnhandledHotspots => autoDisableUnhandledHotspots && CanSelectItems(false);
}

namespace TLW;

/// <summary>The cursors and interaction icons of the game.</summary>
public class CursorManager : DataAsset
{
    // The cursor itself
    public CursorRendering cursorRendering;
    public CursorMode cursorMode; // with Hardware
    public GameObject? uiCursorPrefab; // with FerrowUI
    public CursorDisplay cursorDisplay;
    public bool allowMainCursor;
    public bool lockSystemCursor = true; // also while the framework draws the cursor
    public bool keepCursorWithinScreen = true;
    public bool hideCursorWhenDraggingMoveables = true;

    // Its textures
    public CursorIconBase waitIcon = new();
    public CursorIconBase pointerIcon = new();
    public CursorIconBase walkIcon = new();
    public CursorIconBase mouseOverIcon = new();
    public CursorIconBase cameraDragIcon = new();

    // Walking
    public bool allowWalkCursor;
    public bool syncWalkCursorWithInteraction;
    public int walkCursor_ID;
    public bool addWalkPrefix;
    public HotspotPrefix walkPrefix = new("Walk to");
    public bool onlyWalkWhenOverNavMesh;

    // Interaction icons
    public bool allowInteractionCursor;
    public bool allowInteractionCursorForInventory;
    public bool cycleCursors;
    public bool allowCursorCyclingWhenPaused;
    public bool allowIconInput = true;
    public bool onlyAnimateOverHotspots;
    public bool leftClickExamine;
    public LookUseCursorAction lookUseCursorAction;
    public int lookCursor_ID;
    public List<CursorIcon> cursorIcons = [];

    /// <summary>For each icon, the list that runs when a hotspot has no matching interaction.</summary>
    public List<ActionListAsset?> unhandledCursorInteractions = [];
    public bool passUnhandledHotspotAsParameter;

    // Labels: "Use" item "on" hotspot, "Give" item "to" hotspot
    public bool addHotspotPrefix;
    public HotspotPrefix hotspotPrefix1 = new("Use");
    public HotspotPrefix hotspotPrefix2 = new("on");
    public HotspotPrefix hotspotPrefix3 = new("Give");
    public HotspotPrefix hotspotPrefix4 = new("to");
    public bool onlyShowCursorLabelOverHotspots;
    public bool onlyShowInventoryLabelOverHotspots;

    // Selected items
    public InventoryHandling inventoryHandling;
    public float inventoryCursorSize = 0.06f; // as a fraction of the screen
    public Vector2 inventoryCursorOffset;
    public float displayCountSize = 1.6f; // in percent of the view's width
    public Font? displayCountFont;
    public TextEffects displayCountTextEffects;
    public Color displayCountColor = new(1, 1, 1);

    public CursorIcon? GetCursorIconFromID(int ID)
    {
        int index = IndexOf(ID);
        return index < 0 ? null : cursorIcons[index];
    }

    public string GetLabelFromID(int ID, int languageNumber) => GetCursorIconFromID(ID)?.GetLabel(languageNumber) ?? "";

    /// <summary>The index of the last icon with this ID; 0 for an unknown ID.</summary>
    public int GetIntFromID(int ID)
    {
        int index = cursorIcons.Count - 1;
        while (index > 0 && cursorIcons[index].id != ID)
            index--;
        return Math.Max(index, 0);
    }

    /// <summary>Whether the player can choose an icon for which a hotspot has no interaction.</summary>
    public bool AllowUnhandledIcons()
    {
        if (KickStarter.Optional.settingsManager is not { } settings)
            return false;
        return settings.interactionMethod switch
        {
            TLW_InteractionMethod.ChooseInteractionThenHotspot => true,
            TLW_InteractionMethod.ChooseHotspotThenInteraction => settings.selectInteractions
                != SelectInteractions.CyclingCursorAndClickingHotspot
                && !settings.autoHideInteractionIcons,
            _ => false,
        };
    }

    public ActionListAsset? GetUnhandledInteraction(int ID)
    {
        if (!AllowUnhandledIcons())
            return null;
        int index = IndexOf(ID);
        return index >= 0 && index < unhandledCursorInteractions.Count ? unhandledCursorInteractions[index].OrNull() : null;
    }

    /// <summary>How the number of items in the selected stack is written beside the cursor.</summary>
    public TextStyle GetDisplayCountStyle()
    {
        float width = KickStarter.mainCamera?.GetPlayableScreenArea(false, false).Width ?? TLWScreen.width;
        return new TextStyle(displayCountFont, (int)(width * displayCountSize / 100), displayCountColor, TextAlign.Middle);
    }

    private int IndexOf(int ID)
    {
        for (int i = 0; i < cursorIcons.Count; i++)
        {
            if (cursorIcons[i].id == ID)
                return i;
        }
        return -1;
    }
}

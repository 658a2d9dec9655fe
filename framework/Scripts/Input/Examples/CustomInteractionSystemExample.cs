/*
 * Draws two small windows that step through the scene's hotspots and the player's items and run
 * their interactions directly. OnReady collects the hotspots and warns about unsuitable settings,
 * and OnGui draws both windows in normal gameplay. The windows share the selected hotspot, which
 * lets an item be used on it. The selected item is not stored here but read from the runtime
 * inventory each time.
 */
namespace TLW;

/// <summary>An example for the custom-script interaction method: a small window that selects and uses hotspots and items.</summary>
public class CustomInteractionSystemExample : Component
{
    private const int WindowID = 11;
    private const float Gap = 10;

    private static readonly Rect _hotspotArea = new(10, 10, 260, 21);

    /// <summary>
    /// Filled once in OnReady, so hotspots that are added later do not appear, and destroyed ones
    /// remain as entries.
    /// </summary>
    private Hotspot[] _sceneHotspots = [];
    private Hotspot? _selectedHotspot;
    /// <summary>
    /// Starts at -1 so that the first press of the button gives index 0.
    /// </summary>
    private int _hotspotIndex = -1;
    private int _inventoryItemIndex = -1;

    public override void OnReady()
    {
        _sceneHotspots = [.. KickStarter.stateHandler.Hotspots];
        // Both checks only warn; the windows work on with whatever is set.
        if (KickStarter.settingsManager.interactionMethod != TLW_InteractionMethod.CustomScript)
            TLWDebug.LogWarning(
                "This script works best when the Settings Manager's 'Interaction method' field is set to 'Custom Script'."
            );
        if (KickStarter.settingsManager.inventoryDisableLeft)
            TLWDebug.LogWarning(
                "This script works best when the Settings Manager's 'Left-click deselects active item?' field is unchecked."
            );
    }

    public override void OnGui()
    {
        if (KickStarter.stateHandler.gameState != GameState.Normal)
            return;
        // The returned rectangle places the second window: with a top of 10 and a height of 80,
        // the inventory starts at 100, after the gap of 10.
        Rect above = Gui.Window(WindowID, _hotspotArea, $"Hotspots: {_sceneHotspots.Length}", DrawHotspots);
        List<InvItem> items = KickStarter.runtimeInventory.PlayerInvCollection.InvItems;
        // The two windows need different IDs, hence the + 1.
        Gui.Window(WindowID + 1, _hotspotArea with { Y = above.Y + above.Height + Gap }, $"Inventory: {items.Count}", () =>
            DrawInventory(items)
        );
    }

    private void DrawHotspots()
    {
        if (_sceneHotspots.Length > 0 && Gui.Button("Next Hotspot"))
        {
            // Wraps round: with three hotspots, index 2 is followed by 0. The length check before
            // it also prevents a remainder by zero.
            _hotspotIndex = (_hotspotIndex + 1) % _sceneHotspots.Length;
            _selectedHotspot = _sceneHotspots[_hotspotIndex];
            KickStarter.playerInteraction.SetActiveHotspot(_selectedHotspot);
        }
        // Covers both no choice yet and a chosen hotspot that has since been destroyed.
        if (!_selectedHotspot.Alive())
            return;
        Gui.Label(_selectedHotspot.GetName(Options.GetLanguage()));
        if (Gui.Button("Use"))
            _selectedHotspot.RunUseInteraction();
        if (Gui.Button("Examine"))
            _selectedHotspot.RunExamineInteraction();
    }

    private void DrawInventory(List<InvItem> items)
    {
        RuntimeInventory inventory = KickStarter.runtimeInventory;
        if (items.Count > 0 && Gui.Button("Next item"))
        {
            // Uses the current count, so the index stays valid when items are lost: after index 4
            // with only three items left, 5 % 3 gives 2.
            _inventoryItemIndex = (_inventoryItemIndex + 1) % items.Count;
            // Selects a fresh instance made from the item, not an instance taken from the
            // collection.
            inventory.SelectItem(new InvInstance(items[_inventoryItemIndex]));
        }
        // Read after the button above, so a new choice is shown in the same pass. An instance
        // without an item counts as no selection.
        if (inventory.SelectedInstance is not { InvItem: { } item } selected)
            return;
        Gui.Label(item.GetLabel(Options.GetLanguage()));
        // The remaining buttons still use the item and instance read above, so clearing the
        // selection here does not affect them in this pass.
        if (Gui.Button("Deselect"))
            inventory.SetNull();
        if (Gui.Button("Use"))
            item.RunUseInteraction();
        if (Gui.Button("Examine"))
            item.RunExamineInteraction();
        // The button is drawn only while the hotspot exists, and passes on the selected instance
        // rather than just its item.
        if (_selectedHotspot.Alive() && Gui.Button("Use on selected Hotspot"))
            _selectedHotspot.RunInventoryInteraction(selected);
    }
}

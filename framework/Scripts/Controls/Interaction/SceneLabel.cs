/*
 * Rewrites one shared HotspotLabelData on each Update, with the hotspot that PlayerInteraction
 * passes in. Every path either sets the data or clears it, so no text is left over from an earlier
 * call.
 */
namespace TLW;

/// <summary>The hotspot label while the cursor is over the scene: for the active hotspot, else the selected item, else the verb.</summary>
internal sealed class SceneLabel
{
    public HotspotLabelData Data { get; } = new();

    public void Update(Hotspot? hotspot, int language)
    {
        InvInstance? item = KickStarter.runtimeInventory.SelectedInstance;
        // Checked first, so a conversation or cutscene hides the label even with an active
        // hotspot.
        if (ItemInteractions.AreBlockedByConversation || KickStarter.stateHandler.IsInCutscene())
            Data.ClearString();
        else if (hotspot is not null)
            Data.SetData(hotspot, item, hotspot.GetFullLabel(language));
        else if (InvInstance.IsValid(item))
            ShowItemLabel(item, language);
        else
            ShowCursorLabel(language);
    }

    private void ShowItemLabel(InvInstance item, int language)
    {
        // No hotspot is active here, so a label limited to hotspots is cleared.
        if (ItemLabels.ItemsChangeLabel && !KickStarter.cursorManager.onlyShowInventoryLabelOverHotspots)
            Data.SetData(item, item.GetHotspotPrefixLabel(language, true));
        else
            Data.ClearString();
    }

    private void ShowCursorLabel(int language)
    {
        CursorManager cursors = KickStarter.cursorManager;
        bool choosesVerbs = KickStarter.settingsManager.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot;
        // Other interaction methods get -1, which fails the test below and leaves only the walk
        // prefix or an empty label; verb 0 passes it.
        int verbID = choosesVerbs ? KickStarter.playerCursor.GetSelectedCursorID() : -1;
        if (verbID >= 0 && !cursors.onlyShowCursorLabelOverHotspots)
            Data.SetData(cursors.GetLabelFromID(verbID, language));
        else if (cursors.addWalkPrefix && KickStarter.playerCursor.IsInWalkMode())
            Data.SetData(HotspotLabel.GetWalkPrefix(language));
        else
            Data.ClearString();
    }
}

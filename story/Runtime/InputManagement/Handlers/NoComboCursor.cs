/*
 * Decides, whenever the selection or the thing under the pointer changes, whether the selected
 * item has a use there, and swaps that item's cursor texture to match. One HookUp covers
 * selection, hotspots and inventory hovering; the other covers a single switch-player button. Both
 * end in Show, which keeps no state here, so whatever blocks the cursor on entering must unblock
 * it on leaving.
 */
namespace Corvel;

/// <summary>Turns the selected item's cursor into the no-combination picture over whatever has no use for the item.</summary>
internal static class NoComboCursor
{
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;

    public static void HookUp()
    {
        // A newly selected item starts with its plain cursor, whatever was shown for it before.
        EventManager.OnInventorySelect_Alt += (_, _) => Show(isBlocked: false);
        EventManager.OnHotspotSelect += OnHotspotSelect;
        EventManager.OnHotspotDeselect += OnHotspotDeselect;
        EventManager.OnInventoryHover += (_, hovered) => OnInventoryHover(hovered);
    }

    public static void HookUp(SwitchPlayerButtonInfo buttonInfo)
    {
        FlexButton button = buttonInfo.LogicComponent!.button;
        button.OnPointerEnterEvent += _ =>
        {
            // Looks the selection up on each entry, because the item can change long after the
            // button was hooked up.
            if (Inventory.SelectedItem is { } item && !CanPass(item, buttonInfo.PlayerId))
                Show(isBlocked: true);
        };
        button.OnPointerExitEvent += _ => Show(isBlocked: false);
    }

    private static void OnHotspotSelect(Hotspot hotspot)
    {
        if (Inventory.SelectedItem is not { } item)
            return;
        bool isBlocked = !CanTake(hotspot, item);
        // Written for both results, so a hotspot blocked for one item opens again for the next
        // that fits.
        hotspot.unhandledInvButton.isDisabled = isBlocked;
        if (isBlocked)
            Show(isBlocked: true);
    }

    private static void OnHotspotDeselect(Hotspot hotspot)
    {
        if (Inventory.SelectedInstance is null)
            return;
        hotspot.unhandledInvButton.isDisabled = false;
        Show(isBlocked: false);
    }

    private static void OnInventoryHover(InvInstance? hovered)
    {
        // Over the selected item itself, the cursor stays as it is.
        if (Inventory.SelectedItem is not { } selected || hovered == Inventory.SelectedInstance)
            return;
        // Hovering over nothing gives false and so brings the plain cursor back.
        Show(hovered?.invItem is { } other && RuntimeHotspotInteraction.GetItemCombineStitchName(selected, other) is null);
    }

    /// <summary>
    /// A hotspot tagged as a player takes what may be passed to that player; any other needs a
    /// stitch name for this item.
    /// </summary>
    private static bool CanTake(Hotspot hotspot, InvItem item) =>
        MetadataTagger.Check(hotspot, tags => tags.isPlayerHotspot)
            ? CanPass(item, PlayerUtils.GetPlayerFromHotspot(hotspot).Id)
            : RuntimeHotspotInteraction.GetItemStitchName(hotspot, item) is not null;

    private static bool CanPass(InvItem item, int playerId) =>
        RuntimeHotspotInteraction.ShouldPassItemToPlayerUIBeEnabled(item.id, playerId);

    /// <summary>
    /// Null in place of a texture stands for the unblocked cursor. With nothing selected, the call
    /// does nothing.
    /// </summary>
    private static void Show(bool isBlocked) =>
        Inventory.SelectedInstance?.CursorIcon.ReplaceTexture(
            isBlocked ? SettingsResolver.AssetReferences.noComboCursorTexture : null
        );
}

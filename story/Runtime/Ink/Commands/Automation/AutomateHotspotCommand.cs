/*
 * Plays one use of a hotspot, with either a cursor icon or a carried item. BindInk finds the
 * hotspot and tries the second parameter as an icon, then as an item; RunInk passes whichever it
 * found to UseIcon or UseItem. Both throw if the interaction is impossible, before AwaitSectionsOf
 * starts it and sets the wait.
 */
namespace Corvel;

/// <summary><c>$_hotspot(hotspot, icon|item)</c> uses a cursor icon or an item on a hotspot.</summary>
public sealed class AutomateHotspotCommand : AutomationCommand
{
    public const string CommandName = "_hotspot";

    private Hotspot? _hotspot;
    private CursorIcon? _cursorIcon;
    private InvItem? _item;

    protected override void BindInk()
    {
        // Read before NextHotspot moves on to the next parameter. "Kitchen.Door" gives "Kitchen";
        // a text without a dot is kept whole.
        string scene = CurrentParamText().Split('.')[0];
        _hotspot = NextHotspot();
        _cursorIcon = NextCursorIcon(throwOnFail: false);
        // The item is tried only when no icon was found, so at most one of the two fields is set.
        _item = _cursorIcon is null ? NextItem(throwOnFail: false) : null;
        if (_cursorIcon is null && _item is null && scene == SettingsResolver.CurrentSceneName)
            throw new InkObjectReferenceException("Neither cursor icon nor inventory item found");
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // The comparison with true refuses a missing hotspot as well as one that is switched off.
        if (_hotspot?.IsOn() != true)
            throw new InkException($"Hotspot \"{_hotspot?.Name}\" is not enabled");

        if (_cursorIcon is not null)
            UseIcon(_hotspot, _cursorIcon);
        else if (_item is not null)
            UseItem(_hotspot, _item);
        return defaultPauseTime;
    }

    private static void UseIcon(Hotspot hotspot, CursorIcon icon)
    {
        Button button = HotspotUtils.GetButtonByCursorIcon(hotspot, icon, throwOnFail: false)
            ?? throw new InkException($"Interaction \"{icon.label} not found on hotspot \"{hotspot.Name}\"");
        if (button.isDisabled)
            throw new InkException($"Interaction \"{icon.label}\" is not enabled on hotspot \"{hotspot.Name}\"");

        PlayerUtils.SkipWalkInFastPlay(hotspot);
        AwaitSectionsOf(() => hotspot.RunUseInteraction(icon.id), $"Hotspot \"{hotspot.Name}\" ({icon.label})");
    }

    private static void UseItem(Hotspot hotspot, InvItem item)
    {
        RequireMenu(MenuName.Inventory, $"using item \"{item.label}\"");
        RequireCarried(item, CurrentPlayer.Name);
        KickStarter.runtimeInventory.SelectItemByID(item.id, SelectItemMode.Use);
        PlayerUtils.SkipWalkInFastPlay(hotspot);

        // A player's hotspot has no stitch lookup: the item is handed over, so the receiver
        // decides. Other hotspots need a stitch for this item.
        if (MetadataTagger.Check(hotspot, tags => tags.isPlayerHotspot))
        {
            PlayerData receiver = PlayerUtils.GetPlayerFromHotspot(hotspot);
            if (!RuntimeHotspotInteraction.ShouldPassItemToPlayerUIBeEnabled(item.id, receiver.Id))
                throw new InkException($"Item \"{item.label}\" cannot be given to player {receiver.Name}");
        }
        else if (RuntimeHotspotInteraction.GetItemStitchName(hotspot, item) is null)
        {
            throw new InkException($"Item \"{item.label}\" cannot be used on Hotspot {hotspot.Name}");
        }

        AwaitSectionsOf(() => hotspot.RunInventoryInteraction(item), $"Hotspot \"{hotspot.Name}\" ({item.label})");
    }
}

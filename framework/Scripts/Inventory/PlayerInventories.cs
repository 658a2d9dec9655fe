namespace TLW;

/// <summary>
/// The inventories of all playable characters by player ID. The current player's is live; the others are kept as text in their
/// saved records, so a change to one of those has to be written back. A negative ID means the current player.
/// </summary>
internal static class PlayerInventories
{
    /// <summary>Whether each playable character has an inventory of its own.</summary>
    public static bool IsPerPlayer => Settings.playerSwitching == PlayerSwitching.Allow && !Settings.shareInventory;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static InvCollection Live => KickStarter.runtimeInventory.PlayerInvCollection;

    public static bool IsOtherPlayer(int playerID) => playerID >= 0 && playerID != KickStarter.saveSystem.CurrentPlayerID;

    /// <summary>Changes a player's items, live or saved.</summary>
    public static void EditItemsOf(int playerID, Action<InvCollection> edit)
    {
        InvCollection items = ItemsOf(playerID);
        edit(items);
        if (IsOtherPlayer(playerID))
            KickStarter.saveSystem.AssignItemsToPlayer(items, playerID);
    }

    public static InvCollection ItemsOf(int playerID) =>
        IsOtherPlayer(playerID) ? KickStarter.saveSystem.GetItemsFromPlayer(playerID) : Live;

    /// <summary>A shared inventory counts once, not once for each player.</summary>
    public static int SumOverPlayers(Func<InvCollection, int> count) =>
        IsPerPlayer ? Settings.players.Sum(player => count(ItemsOf(player.ID))) : count(Live);

    public static bool IsCarriedOnStart(InvItem item, int playerID)
    {
        if (!item.carryOnStart)
            return false;
        item.Upgrade();
        if (item.carryOnStartNotDefault)
            return playerID >= 0 && item.carryOnStartIDs.Contains(playerID);
        return playerID == -1 || (Settings.playerSwitching == PlayerSwitching.Allow && playerID == Settings.GetDefaultPlayerID());
    }
}

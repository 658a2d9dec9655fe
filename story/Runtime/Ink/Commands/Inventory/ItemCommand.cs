namespace Corvel;

/// <summary><c>$item(item, add|remove, [player])</c> gives an item to a player or takes it away.</summary>
public sealed class ItemCommand : InkCommand, IItemCommand
{
    private InvItem _item = null!;
    private bool _isAdd;
    private PlayerData? _playerData;

    public List<InvItem> Items { get; } = [];

    /// <summary>
    /// The actions by which every command gives or takes an item. An item that is carried already is added anew, so that it
    /// moves to where new items appear.
    /// </summary>
    public static List<Action> Construct(bool isAdd, InvItem item, int playerId)
    {
        CheckOwner(item, playerId);
        bool isCarried = PlayerUtils.CarriesItem(playerId, item.id);
        if (isAdd != isCarried)
            RuntimeAutomation.RecordItem(item, playerId, isAdd);

        bool isFrontLoaded = SettingsResolver.Settings.IsInventoryFrontLoaded;
        ActionInventorySet change = isAdd
            ? ActionInventorySet.CreateNew_Add(item.id, isFrontLoaded)
            : ActionInventorySet.CreateNew_Remove(item.id);
        change.setPlayer = true;
        change.playerID = playerId;
        if (!isAdd)
            return [change];

        List<Action> actions = [];
        if (isCarried)
            actions.Add(ActionCustomRuntimeOperation.CreateNew(() => PlayerUtils.UncarryItem(playerId, item.id)));
        actions.Add(change);
        actions.Add(
            ActionCustomRuntimeOperation.CreateNew(
                isFrontLoaded ? RuntimeMenu.ShowFirstInventoryPage : RuntimeMenu.ShowLastInventoryPage
            )
        );
        return actions;
    }

    /// <summary>Throws if the player may not carry the item.</summary>
    public static void CheckOwner(InvItem item, int playerId)
    {
        if (SettingsResolver.GameMetadata.ItemOwners.GetValueOrDefault(item.id)?.Contains(playerId) == true)
            return;
        string playerName = SettingsResolver.GetPlayerById(playerId).Name;
        throw new InkException(
            $"Item \"{item.label}\" is not configured to be owned by player \"{playerName}\". The story names the owners: \"// @owners _{item.label}: {playerName}\""
        );
    }

    protected override void BindInk()
    {
        _item = NextItem();
        bool isItemKnown = !isLastParamRuntimeValue;
        RefuseBlankParam("add/remove");
        _isAdd = NextAddRemove();
        if (HasMoreParams)
            _playerData = NextPlayerData();

        if (App.IsPlaying || !isItemKnown)
            return;
        Items.Add(_item);
        if (_playerData is not null && !isLastParamRuntimeValue)
            CheckOwner(_item, _playerData.Id);
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, Construct(_isAdd, _item, _playerData?.Id ?? PlayerUtils.CurrentPlayer.ID));
}

/*
 * Each handler that OnWake registers builds one HotspotStitchInfo with an ordered list of sections
 * and a log line, and keeps it in the static _stitchData. If the player has to walk first, the
 * interaction waits there until OnHotspotReach runs it or OnHotspotStopMovingTo drops it;
 * otherwise RunStitch runs it at once. There is room for one pending interaction, so a newer one
 * replaces the older. RunStitch empties the field, logs the action, advances the action counter
 * and then passes the sections on in list order.
 */
namespace Corvel;

/// <summary>
/// Turns the player's interactions into story sections. It finds the sections by their names, lets the player walk to or face
/// the hotspot, writes the action log and hands the sections to <see cref="RuntimeInk"/>.
/// </summary>
public sealed class RuntimeHotspotInteraction : Component
{
    private const int HighestActionCount = 1025;

    /// <summary>The interaction being dispatched. It stays here while the player walks to the hotspot.</summary>
    private static HotspotStitchInfo? _stitchData;

    /// <summary>
    /// The pending interaction and the subscribers are static, so they outlive any one component
    /// and have to be cleared by the reset. Whoever listens to OnExamine must subscribe again
    /// afterwards.
    /// </summary>
    static RuntimeHotspotInteraction() =>
        GameRun.RegisterReset(() =>
        {
            _stitchData = null;
            OnExamine = null;
        });

    /// <summary>
    /// Raised at the start of ExamineItem, before any section of the examination runs.
    /// </summary>
    public static event Action<InvItem>? OnExamine;

    /// <summary>The player is on the way to a hotspot, whose sections run on arrival.</summary>
    internal static bool IsApproachingHotspot => _stitchData is { WaitUntilHotspotReached: true };

    private static Player Current => PlayerUtils.CurrentPlayer;

    /// <summary>The section for an item on a character's hotspot or on an ordinary one, whichever this is.</summary>
    public static string? GetItemStitchName(Hotspot hotspot, InvItem item) =>
        IsNpc(hotspot) ? GetItemOnNpcStitchName(hotspot, item) : GetItemOnHotspotStitchName(hotspot, item);

    /// <summary>
    /// Goes from the specific to the general: this item on this hotspot, then the hotspot's own
    /// section for unhandled items, then the item's section for unhandled hotspots. Null means that
    /// none of the three exists.
    /// </summary>
    public static string? GetItemOnHotspotStitchName(Hotspot hotspot, InvItem item) =>
        GetHotspotsOwnStitchName(hotspot, item) ?? UnhandledItemOnHotspotStitchParser.ResolveName(item);

    public static string? GetItemOnNpcStitchName(Hotspot hotspot, InvItem item) =>
        GetHotspotsOwnStitchName(hotspot, item) ?? UnhandledItemOnCharacterStitchParser.ResolveName(item);

    /// <summary>
    /// The pair is tried in both orders, so the story needs to name it in only one. For items A and
    /// B the order is A with B, B with A, unhandled A, unhandled B; null if all four are missing.
    /// </summary>
    public static string? GetItemCombineStitchName(InvItem item1, InvItem item2) =>
        CombineItemsStitchParser.ResolveName(item1, item2)
        ?? CombineItemsStitchParser.ResolveName(item2, item1)
        ?? UnhandledCombineStitchParser.ResolveName(item1)
        ?? UnhandledCombineStitchParser.ResolveName(item2);

    /// <summary>
    /// Tells only whether the receiver is another player who is configured to own the item. Whether
    /// the story currently allows the transfer is asked later, in TransferItemToPlayer.
    /// </summary>
    public static bool ShouldPassItemToPlayerUIBeEnabled(int itemId, int recieverId) =>
        recieverId != Current.ID && MayOwn(recieverId, itemId);

    /// <summary>
    /// An item without a section gets an empty name here, which RunStitch reports as an error after
    /// the pre-examine section has had its turn.
    /// </summary>
    public static void ExamineItem(InvItem item)
    {
        OnExamine?.Invoke(item);
        _stitchData = new HotspotStitchInfo(RuntimeAutomation.GetRecordExamineMessage(item))
        {
            Stitches = { new(KnownGlobalStitch._onPreExamine), new(ExamineItemStitchParser.ResolveName(item) ?? "") },
        };
        RunStitch();
    }

    /// <summary>Offers an item to another player. The story moves it, or says why not.</summary>
    public static void TransferItemToPlayer(PlayerData reciever, InvItem item)
    {
        // All three preconditions are checked before the pending interaction or the inventory is
        // touched, so a rejected call leaves both as they were.
        PlayerData giver = SettingsResolver.GetPlayerById(Current.ID);
        if (!KickStarter.runtimeInventory.IsCarryingItem(item.id))
            throw new InkException($"Giver \"{giver.Name}\" isn't carrying item \"{item.label}\"");
        if (!MayOwn(giver.Id, item.id))
            throw new InkException($"Giver \"{giver.Name}\" isn't configured to own item \"{item.label}\"");
        if (!MayOwn(reciever.Id, item.id))
            throw new InkException($"Reciever \"{reciever.Name}\" isn't configured to own item \"{item.label}\"");

        // Both players are asked, even if the first answer is no, because the refusal section
        // receives both answers. With a willing giver and an unwilling receiver its arguments are
        // item, giver, receiver, 1, 0.
        bool giverMay = RuntimeInk.CheckPlayerItemTransferEnabled(giver.Id);
        bool recieverMay = RuntimeInk.CheckPlayerItemTransferEnabled(reciever.Id);
        object[] parties = HandOver(item, reciever.Name);
        _stitchData = new HotspotStitchInfo(
            RuntimeAutomation.GetRecordTransferItemMessage(Current.Name, reciever.Name, item.label)
        );
        if (giverMay && recieverMay)
        {
            // The item in hand is let go only when the transfer goes ahead; a refusal leaves the
            // selection alone.
            KickStarter.runtimeInventory.SetNull();
            _stitchData.Add(KnownSystemStitch._onItemTransfer, parties);
        }
        else
        {
            _stitchData.Add(KnownSystemStitch._onDisabledItemTransfer, [.. parties, giverMay ? 1 : 0, recieverMay ? 1 : 0]);
        }
        RunStitch();
    }

    /// <summary>Runs the sections of the pending interaction.</summary>
    public static void RunStitch()
    {
        if (_stitchData is not { } interaction)
            return;
        // Emptied before the sections run, so that an interaction started while they run can store
        // its own data without having it wiped here.
        _stitchData = null;

        if (interaction.Stitches.Count == 0)
            Log.Error("No stitches specified for hotspot interaction");
        if (string.IsNullOrEmpty(interaction.ActionLogMessage))
            Log.Error("No ActionLogMessage specified for hotspot interaction");
        RuntimeAutomation.Log(interaction.ActionLogMessage);
        ExtendedSaveState state = RuntimeGameState.ExtendedSaveState;
        // Counts from 1 to the maximum and then starts over: 1024 becomes 1025, and 1025 becomes
        // 1. Zero or a negative value also becomes 1.
        state.ActionCounter = state.ActionCounter is > 0 and < HighestActionCount ? state.ActionCounter + 1 : 1;

        // A section that a trigger ran on the way may lead to another scene before these have their turn.
        string? sceneName = interaction.WaitUntilHotspotReached ? SettingsResolver.CurrentSceneName : null;
        // The order of the list matters: the general "pre" section was added first and so comes
        // before the specific one.
        foreach (StitchInfo stitch in interaction.Stitches)
        {
            if (string.IsNullOrWhiteSpace(stitch.Name))
                Log.Error("Empty stich name specified for hotspot interaction");
            else
                RuntimeInk.RunStitch(new InkPath(PathOf(stitch.Name), [.. stitch.Parameters]) { SceneName = sceneName });
        }
    }

    public override void OnWake()
    {
        EventManager.OnHotspotInteract += OnHotspotInteract;
        EventManager.OnHotspotReach += OnHotspotReach;
        EventManager.OnHotspotStopMovingTo += OnHotspotStopMovingTo;
        EventManager.OnInventoryCombine += OnInventoryCombine;
    }

    private static void OnHotspotInteract(Hotspot hotspot, Button? button)
    {
        // The hotspot must leave its interactions to script, because the sections are chosen and
        // run here.
        if (hotspot.interactionSource != InteractionSource.CustomScript)
        {
            throw new InvalidOperationException(
                $"Hotspot \"{hotspot.Name}\" has an invalid interaction source ({hotspot.interactionSource})"
            );
        }
        // This return comes before the pending interaction is cleared, so an event without a
        // button doesn't cancel a walk in progress.
        if (button is null)
            return;

        // A new click supersedes the walk in progress. Clearing first also means that nothing
        // stale is left to run on arrival if building the new interaction throws.
        _stitchData = null;
        bool isPlayerHotspot = MetadataTagger.Check(hotspot, tags => tags.isPlayerHotspot);
        Player? target = isPlayerHotspot ? hotspot.GameObject.Get<Player>(Scope.Parents) : null;
        // An icon id of zero or more means a cursor was used; a negative one means an item. An
        // item used on the current player's own hotspot counts as examining it. An ordinary
        // hotspot has no target, so it can't match that case and goes on to UseItem.
        if (button.iconID >= 0)
        {
            _stitchData = UseIcon(hotspot, button.iconID, target);
        }
        else if (target?.ID == Current.ID)
        {
            ExamineItem(GetUsedItem());
            return;
        }
        else
        {
            _stitchData = UseItem(hotspot, GetUsedItem(), target);
        }

        // Null comes only from UseItem, when the story has no section for the item; the player
        // then isn't sent walking for nothing.
        if (_stitchData is null)
            button.playerAction = PlayerAction.DoNothing;
        else if (Approach(hotspot, button))
            _stitchData.WaitUntilHotspotReached = true;
        else
            RunStitch();
    }

    private static void OnHotspotReach(Hotspot hotspot, Button? button)
    {
        // Only an interaction that was marked as waiting may run on arrival.
        if (_stitchData is { WaitUntilHotspotReached: true })
            RunStitch();
    }

    private static void OnHotspotStopMovingTo(Hotspot hotspot)
    {
        if (!IsApproachingHotspot)
            return;
        _stitchData = null;
        // Only a section's end would end the wait.
        if (!RuntimeGameState.IsRunningInk)
            RuntimeGameState.AwaitedAutomationDescription = null;
    }

    private static void OnInventoryCombine(InvItem item1, InvItem item2)
    {
        // An item combined with itself, or a pair without any section, changes nothing: the
        // selection and the pending interaction stay.
        if (item1.id == item2.id || GetItemCombineStitchName(item1, item2) is not { } stitch)
            return;
        _stitchData = new HotspotStitchInfo(RuntimeAutomation.GetRecordCombineMessage(item1, item2))
        {
            Stitches = { new(KnownGlobalStitch._onPreItemCombine), new(stitch) },
        };
        KickStarter.runtimeInventory.SetNull();
        RunStitch();
    }

    private static HotspotStitchInfo UseIcon(Hotspot hotspot, int iconId, Player? target)
    {
        // The check comes before the setting because it also records the last exit, which must
        // happen even while autosaving is off. The save is made before any section of this
        // interaction runs.
        if (IsAutoSavePoint(hotspot, iconId) && SettingsResolver.Settings.SaveSettings.AutoSaveOnHotspots)
            SaveUtils.AutoSave();

        CursorIcon icon = KickStarter.cursorManager.GetCursorIconFromID(iconId)!;
        HotspotStitchInfo interaction = new(RuntimeAutomation.GetRecordHotspotCursorIconMessage(hotspot, icon))
        {
            Stitches = { new(KnownGlobalStitch._onPreHotspotIcon, iconId) },
        };
        // A section named for this hotspot and icon wins. Without one, only another player's
        // hotspot has a default, the players' talk, since InitHotspot gives it a talk button that
        // no section name has to justify.
        if (HotspotInteractionStitchParser.ResolveName(hotspot, icon) is { } stitch)
            interaction.Stitches.Add(new(stitch));
        else if (target is not null)
            interaction.Add(
                KnownSystemStitch._onPlayersTalk,
                ListId(Current.Name),
                ListId(PlayerUtils.GetPlayerNameFromHotspot(hotspot))
            );
        else
            throw new NotImplementedException("Unexpected hotspot interaction");
        return interaction;
    }

    // An exit saves once, however often it is clicked on the way there.
    private static bool IsAutoSavePoint(Hotspot hotspot, int iconId)
    {
        if (iconId != SettingsResolver.Settings.ExitCursorId)
            return MetadataTagger.Check(hotspot, tags => tags.hotspotTriggersAutosave);
        // Compared before it is overwritten. Clicking exits A, A, B, A, with none recorded at
        // first, gives true, false, true, true. Other icons return earlier and leave the record
        // alone.
        bool isNewExit = RuntimeGameState.LastExitHotspot != hotspot;
        RuntimeGameState.LastExitHotspot = hotspot;
        return isNewExit;
    }

    /// <summary>Null when the story has no section for this item on this hotspot.</summary>
    private static HotspotStitchInfo? UseItem(Hotspot hotspot, InvItem item, Player? target)
    {
        HotspotStitchInfo interaction = new(RuntimeAutomation.GetRecordHotspotItemMessage(hotspot, item))
        {
            Stitches = { new(KnownGlobalStitch._onPreItemOnHotspot) },
        };
        if (target is not null)
        {
            // If the other player may not own the item, only the "pre" section runs. The result is
            // still not null, so the click counts as handled.
            if (ShouldPassItemToPlayerUIBeEnabled(item.id, target.ID))
                interaction.Add(KnownSystemStitch._onItemGive, HandOver(item, target.Name));
            return interaction;
        }

        // A character without a fitting section still gets the general refusal, with the dummy
        // player standing in as receiver because HandOver needs a player's name. An ordinary
        // hotspot gets null.
        if (GetItemStitchName(hotspot, item) is { } stitch)
            interaction.Stitches.Add(new(stitch));
        else if (IsNpc(hotspot))
            interaction.Add(KnownSystemStitch._onUnhandledItemGive, HandOver(item, SettingsResolver.DummyPlayer.Name));
        else
            return null;
        return interaction;
    }

    /// <summary>True when the framework walks the player to the hotspot and will report the arrival.</summary>
    private static bool Approach(Hotspot hotspot, Button button)
    {
        // False makes the caller run the sections at once. That happens when movement is locked,
        // in which case the player doesn't turn either, and also after a mere turn, which falls
        // through to the walking check below.
        if (PlayerUtils.CheckIsCurrentPlayersMovementLocked())
            return false;
        if (button.playerAction == PlayerAction.TurnToFace)
            CharacterUtils.SetFacingDirection(Current, hotspot);
        if (button.playerAction is not (PlayerAction.WalkTo or PlayerAction.WalkToMarker))
            return false;
        PlayerUtils.SkipWalkInFastPlay(hotspot);
        return true;
    }

    // The item in hand comes first: a script selects one without a click, and the last click may have been on another item.
    private static InvItem GetUsedItem() =>
        KickStarter.runtimeInventory.SelectedItem
        ?? KickStarter.runtimeInventory.LastClickedItem
        ?? throw new InvalidOperationException("No item found for unhandled hotspot interaction");

    private static bool IsNpc(Hotspot hotspot) => MetadataTagger.Check(hotspot, tags => tags.isNpcHotspot);

    private static string? GetHotspotsOwnStitchName(Hotspot hotspot, InvItem item) =>
        HotspotItemStitchParser.ResolveName(hotspot, item) ?? HotspotUnhandledStitchParser.ResolveName(hotspot);

    /// <summary>
    /// A name found among the scene's own sections gets the scene's prefix. Anything else, such as
    /// a path already built by HotspotStitchInfo.Add, passes unchanged.
    /// </summary>
    private static string PathOf(string stitch) =>
        InkUtils.CheckPathExistsInMetadata(stitch, isGlobal: false)
            ? InkUtils.ConstructStitchPath(SettingsResolver.CurrentSceneName, stitch)
            : stitch;

    private static bool MayOwn(int playerId, int itemId) => SettingsResolver.GameMetadata.ItemOwners[itemId].Contains(playerId);

    /// <summary>
    /// The sections take these arguments by position: item, giver, receiver. The giver is the
    /// current player in every case.
    /// </summary>
    private static object[] HandOver(InvItem item, string receiver) =>
        [RuntimeInk.GetInkListId(KnownInkList._item, item.label), ListId(Current.Name), ListId(receiver)];

    private static int ListId(string playerName) => RuntimeInk.GetInkListId(KnownInkList._player, playerName);

    /// <summary>One interaction: the sections that it runs, and its line in the action log.</summary>
    private sealed class HotspotStitchInfo(string actionLogMessage)
    {
        public List<StitchInfo> Stitches { get; } = [];
        public string ActionLogMessage { get; } = actionLogMessage;
        /// <summary>
        /// Set once the walk begins. It lets OnHotspotReach run the interaction and makes RunStitch
        /// tie the sections to the current scene.
        /// </summary>
        public bool WaitUntilHotspotReached { get; set; }

        public void Add(KnownSystemStitch stitch, params object[] arguments) =>
            Stitches.Add(new StitchInfo(InkUtils.ConstructStitchPath(stitch), arguments));
    }
}

/*
 * Checks which story sections run when the player clicks an icon on a hotspot, uses, combines or
 * hands over an item, or is interrupted on the way. The helpers of PlayTest start an interaction
 * and wait for its end, and the sections leave their names in Run.Notes for comparison. Tests
 * about the walk itself call RunUseInteraction directly, because UseIcon would return after the
 * section is over.
 */
namespace Corvel.Tests;

/// <summary>
/// The base constructor opens the run with these settings, so they hold for all tests here, though
/// the single slot and the hotspot autosaves matter to the last one.
/// </summary>
public sealed class HotspotInteractionTests()
    : PlayTest(settings =>
        settings.SaveSettings = new()
        {
            IsAutoSaveEnabled = true,
            AutoSaveSlotCount = 1,
            AutoSaveOnHotspots = true,
        }
    )
{
    // A player's own section replaces the common one: Bo gets Door_Use_Bo for Use, but has none
    // for Look and falls back to Door_Look. Talking to another player passes both ids, speaker
    // first.
    [Theory]
    [InlineData("Ann", "Door", Use, "Door_Use")]
    [InlineData("Bo", "Door", Use, "Door_Use_Bo")]
    [InlineData("Bo", "Door", Look, "Door_Look")]
    [InlineData("Ann", "BoHotspot", Talk, "_onPlayersTalk 2 3")]
    [InlineData("Bo", "AnnHotspot", Talk, "_onPlayersTalk 3 2")]
    public void An_icon_runs_the_common_section_and_then_the_players_own(string player, string hotspot, int icon, string section)
    {
        if (player != Run.Player.Name)
            Act(() => Run.Start($"$nextPlayer(_{player}, false)"));
        UseIcon(hotspot, icon);
        Assert.Equal([$"_onPreHotspotIcon {icon}", section], Run.Notes);
    }

    // The search goes from the pair (Door_Key) to the hotspot (Bench_UnhandledItem) and then to
    // the item (UnhandledHotspot_Card). Characters have their own fallbacks, ending in a general
    // give section. Using an item on the current player, Ann, examines it.
    [Theory]
    [InlineData("Door", "Key", "_onPreItemOnHotspot", "Door_Key")]
    [InlineData("Bench", "Card", "_onPreItemOnHotspot", "Bench_UnhandledItem")]
    [InlineData("Well", "Card", "_onPreItemOnHotspot", "UnhandledHotspot_Card")]
    [InlineData("Well", "Rope")]
    [InlineData("Keeper", "Rope", "_onPreItemOnHotspot", "UnhandledCharacter_Rope")]
    [InlineData("Keeper", "Card", "_onPreItemOnHotspot", "_onUnhandledItemGive 4 2 1")]
    [InlineData("BoHotspot", "Key", "_onPreItemOnHotspot", "_onItemGive 1 2 3")]
    [InlineData("BoHotspot", "Rope", "_onPreItemOnHotspot")]
    [InlineData("AnnHotspot", "Key", "_onPreExamine", "Examine_Key")]
    public void An_item_runs_the_most_specific_section(string hotspot, string item, params string[] sections)
    {
        // Rope belongs to 1 alone, while Bo is 3 in the notes, so handing it to him ends after the
        // shared section.
        SettingsResolver.GameMetadata.ItemOwners[Item("Rope").id] = [1];
        Run.Play($"$item(_{item}, add)");
        UseItem(hotspot, item);
        Assert.Equal(sections, Run.Notes);
    }

    [Fact]
    public void The_item_in_hand_is_used_although_another_was_clicked_last()
    {
        Run.Play("$item(_Key, add)", "$item(_Rope, add)");
        KickStarter.runtimeInventory.LastClickedInstance = new InvInstance(Item("Rope"));
        UseItem("Door", "Key");
        Assert.Contains("Door_Key", Run.Notes);
    }

    // One section serves both orders. A pair without a section falls back to the second item's,
    // and where that is missing too, even the shared section is left out.
    [Theory]
    [InlineData("Key", "Rope", "_onPreItemCombine", "Combine_Key_Rope")]
    [InlineData("Rope", "Key", "_onPreItemCombine", "Combine_Key_Rope")]
    [InlineData("Key", "Card", "_onPreItemCombine", "UnhandledCombine_Card")]
    [InlineData("Card", "Card")]
    [InlineData("Key", "Oil Can")]
    public void Items_combine_in_either_order(string item, string other, params string[] sections)
    {
        Combine(item, other);
        Assert.Equal(sections, Run.Notes);
    }

    [Theory]
    [InlineData(true, "_onItemTransfer 1 2 3")]
    [InlineData(false, "_onDisabledItemTransfer 1 2 3 0 0")]
    public void A_refused_hand_over_leaves_the_item_in_hand(bool isAllowed, string section)
    {
        Run.Play("$item(_Key, add)");
        RuntimeInk.SetVar("transferEnabled", isAllowed);
        Item("Key").Select();
        RuntimeHotspotInteraction.TransferItemToPlayer(SettingsResolver.GetPlayerByName("Bo"), Item("Key"));
        // Checked before the story goes on, since the hand must be right at once and not after the
        // section.
        Assert.Equal(isAllowed, KickStarter.runtimeInventory.SelectedItem is null);
        Run.UntilStoryRests();
        Assert.Equal([section], Run.Notes);
    }

    [Theory]
    [InlineData(false, -4)]
    [InlineData(true, 0)]
    public void The_section_waits_for_the_walk_unless_movement_is_locked(bool isLocked, float x)
    {
        Run.Player.upMovementLocked = isLocked;
        Spot("Door").RunUseInteraction(Use);
        // Stops at the first moment of the section, when the player stands at the Door's marker,
        // or still at 0 if movement is locked.
        Run.Until(() => RuntimeGameState.IsRunningInk);
        Assert.Equal(x, Run.Player.Transform.Position.X, tolerance: 0.3f);
    }

    // A change along z leaves the player's place in the picture alone, so in the last row the walk
    // goes on to the Door.
    [Theory]
    [InlineData("$teleport(Goal)")]
    [InlineData("$move(Goal)")]
    [InlineData("$posX(Ann, 3)")]
    [InlineData("$posZ(Ann, 3)", "_onPreHotspotIcon 2", "Door_Use")]
    public void A_section_that_moves_the_player_in_the_picture_ends_the_walk_to_a_hotspot(string line, params string[] notes)
    {
        new GameObject("Goal").Add<Marker>().Position = new Vector3(3, 0, 0);
        Spot("Door").RunUseInteraction(Use);
        Run.Seconds(0.5f);
        Run.Play(line, "<< 2");
        // Long enough for the walk to end if it were still alive, which gives the empty notes
        // their meaning.
        Run.Seconds(3);
        Assert.Equal(notes, Run.Notes);
    }

    [Fact]
    public void A_new_interaction_replaces_the_one_that_the_player_is_walking_to()
    {
        Spot("Door").RunUseInteraction(Use);
        Run.Frames(5);
        UseIcon("Bench", Use);
        Run.Seconds(3);
        Assert.Equal(["_onPreHotspotIcon 2", "Bench_Use"], Run.Notes);
        // The abandoned interaction must not be recorded either, or a replay would contain a click
        // that had no effect.
        Assert.Equal("$_hotspot(Yard.Bench, Use)", Assert.Single(RecordedCommands()));
    }

    [Fact]
    public void A_hotspot_reached_during_a_section_that_leads_away_does_not_act_in_the_next_scene()
    {
        Spot("Well").RunUseInteraction(Pick);
        Run.Play("<< 1", "$nextScene(_Cellar)");
        Assert.Empty(Run.Notes);
    }

    // The counter runs up to 1025 and then starts again at 1, not at 0.
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1024, 1025)]
    [InlineData(1025, 1)]
    public void The_action_counter_wraps(int before, int after)
    {
        RuntimeGameState.ExtendedSaveState.ActionCounter = before;
        Examine("Key");
        Assert.Equal(after, RuntimeGameState.ExtendedSaveState.ActionCounter);
    }

    [Fact]
    public void An_exit_autosaves_once_and_a_tagged_hotspot_every_time()
    {
        SaveUtils.EnsureaAutoSaveSlots();
        // The slot is filled before counting begins, so that its save isn't taken for one caused
        // by a click.
        Run.Until(() => SaveSystem.DoesSaveExist(1), atMostSeconds: 30);
        int saves = 0;
        EventManager.OnBeforeSaving += _ => saves++;

        (string Hotspot, int Icon)[] clicks = [("Fence", Exit), ("Fence", Exit), ("Bench", Use), ("Door", Use), ("Door", Look)];
        List<int> counts = [];
        foreach ((string hotspot, int icon) in clicks)
        {
            UseIcon(hotspot, icon);
            counts.Add(saves);
        }
        // The Fence saves on its first exit and not on the second, the Bench doesn't save, and the
        // Door saves on both clicks: 1, 1, 1, 2, 3.
        Assert.Equal([1, 1, 1, 2, 3], counts);
    }
}

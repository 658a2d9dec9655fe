/*
 * Tests the commands for items, objectives, achievements and acts. Lines are played through Run,
 * and the outcome is read from the saved inventory of a player, the objective's collected states,
 * the automation log or the messages. Item tests compare labels joined by commas, so the order of
 * the inventory counts as well as its content.
 */
namespace Corvel.Tests;

public sealed class InventoryCommandTests : CommandTest
{
    /// <summary>
    /// Ends with a semicolon so that a case can add its own line before the text is split. Used
    /// alone it would yield an empty last line, which ends the section.
    /// </summary>
    private const string ThreeItems = "$item(_Key, add);$item(_Rope, add);$item(_Card, add);";

    /// <summary>
    /// Adding an item that is already held moves it to the end instead of doubling it. An offset
    /// counts from the named side, so "back, 1" puts the key second to last, and offsets of -4 or
    /// 99 are held to the ends. Moving an item that is not held does nothing.
    /// </summary>
    [Theory]
    [InlineData(ThreeItems + "$item(_Rope, remove)", "Key,Card", "")]
    [InlineData(ThreeItems + "$item(_Key, add)", "Rope,Card,Key", "")]
    [InlineData("$item(_Key, add, Bo);$item(_Rope, add, Bo);$item(_Key, add, Bo)", "", "Rope,Key")]
    [InlineData("$item(_Key, add);$item(_Key, add, Bo);$item(_Key, remove, Bo)", "Key", "")]
    [InlineData(ThreeItems + "$itemMove(_Key, back)", "Rope,Card,Key", "")]
    [InlineData(ThreeItems + "$itemMove(_Key, back, 1)", "Rope,Key,Card", "")]
    [InlineData(ThreeItems + "$itemMove(_Card, front, -4)", "Card,Key,Rope", "")]
    [InlineData(ThreeItems + "$itemMove(_Key, front, 99)", "Rope,Card,Key", "")]
    [InlineData("$itemMove(_Key, front)", "", "")]
    [InlineData(ThreeItems + "$item(_Key, add, Bo);$itemsClearAll()", "", "")]
    public void Item_commands_add_remove_and_reorder_each_players_items(string lines, string ann, string bo)
    {
        Run.Play(lines.Split(';'));
        Assert.Equal((ann, bo), (ItemsOf(1), ItemsOf(2)));
    }

    [Fact]
    public void A_front_loaded_inventory_takes_new_items_first()
    {
        SettingsResolver.Settings.IsInventoryFrontLoaded = true;
        Run.Play((ThreeItems + "$item(_Rope, add)").Split(';'));
        // Key, Rope and Card each go to the front, giving Card, Rope, Key; adding the rope again
        // then brings it forward.
        Assert.Equal("Rope,Card,Key", ItemsOf(1));
    }

    [Fact]
    public void An_item_goes_only_to_its_owners()
    {
        // Item 0 is the key, from now on owned by player 1 alone.
        SettingsResolver.GameMetadata.ItemOwners[0] = [1];
        Run.AllowsErrors = true;
        Run.Play("$item(_Key, add, Bo)");
        Assert.StartsWith("Item \"Key\" is not configured to be owned by player \"Bo\"", Assert.Single(Run.Errors));
        Assert.Equal("", ItemsOf(2));
    }

    [Fact]
    public void All_items_go_to_their_owners_in_the_order_of_their_shown_names()
    {
        // Makes the shown names equal to the labels, so the labels that ItemsOf returns can show
        // the sorting.
        KickStarter.inventoryManager.items.ForEach(item => item.altLabel = item.label);
        SettingsResolver.GameMetadata.ItemOwners[0] = [1];
        Run.Play("$itemsAssignAll()");
        Assert.Equal(("Card,Key,Oil Can,Rope", "Card,Oil Can,Rope"), (ItemsOf(1), ItemsOf(2)));

        Run.Play("$itemsClearAll()", "$itemsAssignAll(random)");
        // The random order is unknown, so the items are sorted before they are compared.
        Assert.Equal(["Card", "Oil Can", "Rope"], ItemsOf(2).Split(',').Order());
    }

    [Theory]
    [InlineData("$item(_Rope, add)", "_Rope", 1)]
    [InlineData("$item(_Rope, remove)", "_Rope", 0)]
    [InlineData("$objective(_FindKey, Completed)", "Objective \"_FindKey\" Completed", 1)]
    [InlineData("$achievement(Finished)", "Achievement \"Finished\"", 2)]
    public void A_line_played_twice_is_recorded_as_often_as_it_counts(string line, string record, int times)
    {
        Run.Play(line, line);
        // Splitting gives one piece more than there are matches: two records make three pieces.
        Assert.Equal(times, RuntimeAutomation.GetActionLog().Split(record).Length - 1);
    }

    /// <summary>
    /// A later act clears an objective that was completed, but not one merely started, and act 1
    /// clears nothing. Restart drops the completed state and leaves only Started.
    /// </summary>
    [Theory]
    [InlineData("Started", "$objective(_FindKey, started)", "$act(2)")]
    [InlineData("Started,Completed", "$objective(_FindKey, Started)", "$objective(_FindKey, Completed)", "$act(1)")]
    [InlineData("Completed,Cleared", "$objective(_FindKey, Completed)", "$act(2)")]
    [InlineData("Started", "$objective(_FindKey, Completed)", "$objective(_FindKey, Restart)")]
    public void An_objective_collects_its_states(string states, params string[] lines)
    {
        Run.Play(lines);
        Assert.Equal(states, string.Join(',', ObjectiveUtils.GetValues(0)));
    }

    [Fact]
    public void An_act_completes_the_one_before()
    {
        Run.Play("$act(3)");
        Assert.Equal(["Act 2 completed", "Act 3 started"], Run.Messages);
        Assert.Equal(2, RuntimeGameState.ExtendedOptionsState.LastCompletedAct);
    }

    private static string ItemsOf(int playerId) =>
        string.Join(',', KickStarter.saveSystem.GetItemsFromPlayer(playerId).InvItems.Select(item => item.label));
}

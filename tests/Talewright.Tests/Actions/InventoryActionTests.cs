/*
 * Checks the actions that add, remove, move, select and spawn inventory items, by running them as
 * cutscenes in a test game and comparing slots written as text. In that text "coin5" is a stack of
 * five coins and "key" a single key, in slot order. Each test opens its own run first, since
 * Carry, Chest and the KickStarter state work on the game that is open, and the run is disposed
 * when the test ends. After that a test fills the inventory, starts the actions and reads back the
 * carried slots, the chest or the selection.
 */
using static TLW.Tests.TestItems;
using CarryCondition = TLW.ActionInventorySelect.CarryCondition;

namespace TLW.Tests;

public class InventoryActionTests
{
    /// <summary>
    /// Maps the name used in the test data to a function that builds the action. Building is put
    /// off until the test calls it, because the container actions need the chest made in that test;
    /// the others ignore the argument.
    /// </summary>
    private static readonly Dictionary<string, Func<Container, Action>> _changes = new()
    {
        ["add 12"] = _ => ActionInventorySet.CreateNew_Add(Coin, amountToAdd: 12),
        ["add to front"] = _ => ActionInventorySet.CreateNew_Add(Hook, addToFront: true),
        ["add a second key"] = _ => ActionInventorySet.CreateNew_Add(DoorKey),
        ["remove 2"] = _ => ActionInventorySet.CreateNew_Remove(Coin, false, 2),
        ["remove all"] = _ => ActionInventorySet.CreateNew_Remove(Coin),
        ["replace"] = _ => ActionInventorySet.CreateNew_Replace(Hook, DoorKey),
        ["take 4"] = chest => ActionContainerSet.CreateNew_Remove(chest, Coin, 4, transferToPlayer: true),
        ["take all"] = chest => ActionContainerSet.CreateNew_RemoveAll(chest, transferToPlayer: true),
        ["stock"] = chest => ActionContainerSet.CreateNew_Add(chest, Coin, 2),
    };

    /// <summary>
    /// The inventory starts as "key coin3" and the chest as "coin5 key", and a slot holds five
    /// coins. So "add 12" gives 3 + 12 = 15 coins in three full stacks, and "take 4" gives 3 + 4 =
    /// 7 as coin5 and coin2 and leaves one coin in the chest. A second key is not taken in, which
    /// is also why "take all" leaves the key in the chest.
    /// </summary>
    [Theory]
    [InlineData("add 12", "key coin5 coin5 coin5", "coin5 key")]
    [InlineData("add to front", "hook key coin3", "coin5 key")]
    [InlineData("add a second key", "key coin3", "coin5 key")]
    [InlineData("remove 2", "key coin", "coin5 key")]
    [InlineData("remove all", "key", "coin5 key")]
    [InlineData("replace", "hook coin3", "coin5 key")]
    [InlineData("take 4", "key coin5 coin2", "coin key")]
    [InlineData("take all", "key coin5 coin3", "key")]
    [InlineData("stock", "key coin3", "coin5 key coin2")]
    public void Actions_change_the_inventory_and_containers(string change, string carried, string stored)
    {
        using var run = Open();
        Carry("key coin3");
        Container chest = Chest("coin5 key");

        Cutscenes.Start(_changes[change](chest));

        Assert.Equal(carried, Carried.Slots());
        Assert.Equal(stored, chest.Slots());
    }

    /// <summary>
    /// Each receiver starts with four coins, and the text is what seven more must give. Where the
    /// existing stack is topped up, 4 + 7 = 11 coins become 5, 5 and 1. For "the inventory" and
    /// "another player" the stack of four stays as it is and the seven form new stacks of 5 and 2.
    /// At the front the later stacks go before the earlier ones, so the single coin comes first.
    /// </summary>
    [Theory]
    [InlineData("the player", "coin5 key coin5 coin")]
    [InlineData("the player's front", "coin coin5 coin5 key")]
    [InlineData("another player", "coin4 key coin5 coin2")]
    [InlineData("another player's front", "coin coin5 coin5 key")]
    [InlineData("the inventory", "coin4 key coin5 coin2")]
    [InlineData("a container", "coin5 key coin5 coin")]
    [InlineData("the key's slot", "coin5 coin5 coin")]
    public void More_coins_than_a_slot_holds_make_further_stacks(string receiver, string withSevenMore)
    {
        using var run = TestRun.OpenWithPlayers(2);
        Define();
        // Amounts up to 20 pass several stack limits, so the total and the limit of five are
        // checked for all of them, but the exact layout just for seven. The inventories and the
        // chest are filled anew in each pass, so no amount builds on the one before.
        for (int amount = 1; amount <= 20; amount++)
        {
            Carry("coin4 key");
            KickStarter.saveSystem.AssignItemsToPlayer(Fill(new InvCollection(), "coin4 key"), 1);
            Container chest = Chest("coin4 key");

            InvCollection items = AddCoins(receiver, amount, chest);

            Assert.Equal(4 + amount, items.GetCount(Coin));
            Assert.All(items.GetAllInstances(Coin), stack => Assert.InRange(stack.count, 1, 5));
            if (amount == 7)
                Assert.Equal(withSevenMore, items.Slots());
        }
    }

    [Fact]
    public void Coins_are_selected_although_not_all_of_them_fit()
    {
        using var run = Open();
        Carry("key");
        // The key takes one of the two slots, so five of the seven coins fit and the other two
        // find no place. The stack that did fit must still become the selection.
        Carried.MaxSlots = 2;

        Inventory.Add(Coin, 7, selectAfter: true);

        Assert.Equal(("key coin5", "coin5"), (Carried.Slots(), Selected));
    }

    /// <summary>
    /// Gives the receiver the coins by the route its name stands for and returns the collection
    /// that should now hold them.
    /// </summary>
    private static InvCollection AddCoins(string receiver, int amount, Container chest)
    {
        // Started by the default branch alone. The player ID of 1 has an effect there once
        // setPlayer is true, so the same action serves the current player and the other one.
        ActionInventorySet give = ActionInventorySet.CreateNew_Add(Coin, receiver.EndsWith("front"), amount, playerID: 1);
        switch (receiver)
        {
            case "the inventory":
                Inventory.Add(Coin, amount);
                return Carried;
            case "the key's slot":
                // The four coins are removed first and added to the amount that replaces the key,
                // so the total is still 4 + amount, as the caller expects.
                Inventory.Remove(Coin);
                Inventory.Replace(Coin, DoorKey, amount + 4);
                return Carried;
            case "a container":
                Cutscenes.Start(ActionContainerSet.CreateNew_Add(chest, Coin, amount));
                return chest.InvCollection;
            default:
                give.setPlayer = receiver.StartsWith("another");
                Cutscenes.Start(give);
                return give.setPlayer ? KickStarter.saveSystem.GetItemsFromPlayer(1) : Carried;
        }
    }

    [Fact]
    public void Actions_for_another_player_leave_the_current_one_alone()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Define();
        Carry("coin2 key");
        // Seven coins make stacks of 5 and 2 for the other player, and taking one lowers the first
        // stack, which gives "coin4 coin2".
        ActionInventorySet give = ActionInventorySet.CreateNew_Add(Coin, amountToAdd: 7, playerID: 1);
        ActionInventorySet take = ActionInventorySet.CreateNew_Remove(Coin, false, 1, playerID: 1);
        give.setPlayer = take.setPlayer = true;

        Cutscenes.Start(give, take);

        Assert.Equal("coin2 key", Carried.Slots());
        Assert.Equal("coin4 coin2", KickStarter.saveSystem.GetItemsFromPlayer(1).Slots());
        // The current player has 2 coins and the other one 6. Neither has 8 alone, so the check
        // for any player has to add the inventories up.
        Assert.True(
            new ActionInventoryCheck
            {
                invID = Coin,
                doCount = true,
                intValue = 8,
                playerToCheck = ActionInventoryCheck.PlayerToCheck.Any,
            }.CheckCondition()
        );
        // The key belongs to the current player, so a check aimed at player 1 must not find it.
        Assert.False(
            new ActionInventoryCheck
            {
                invID = DoorKey,
                playerID = 1,
                playerToCheck = ActionInventoryCheck.PlayerToCheck.Specific,
            }.CheckCondition()
        );
        Assert.True(ActionInventoryCheck.CreateNew_NumberOfItemsCarrying(2).CheckCondition());
    }

    /// <summary>
    /// With OnlyIfCarrying the stack that can supply three is preferred, and a smaller one gives
    /// what it has, so "coin coin2" picks 2. AddIfNotCarrying fills a stack up to three when none
    /// is large enough. IgnoreCurrentInventory selects three coins without touching the single one
    /// carried. A null pick means that nothing is selected.
    /// </summary>
    [Theory]
    [InlineData("coin coin4", CarryCondition.OnlyIfCarrying, "coin coin4", "coin4", 3)]
    [InlineData("coin coin2", CarryCondition.OnlyIfCarrying, "coin coin2", "coin2", 2)]
    [InlineData("", CarryCondition.OnlyIfCarrying, "", "_", null)]
    [InlineData("coin coin2", CarryCondition.AddIfNotCarrying, "coin3 coin2", "coin3", 3)]
    [InlineData("key", CarryCondition.AddIfNotCarrying, "key coin3", "coin3", 3)]
    [InlineData("coin", CarryCondition.IgnoreCurrentInventory, "coin", "coin3", 3)]
    public void Selecting_three_coins_depends_on_the_carry_condition(
        string before,
        CarryCondition condition,
        string after,
        string selected,
        int? picked
    )
    {
        using var run = Open();
        Carry(before);
        ActionInventorySelect Select() =>
            new()
            {
                invID = Coin,
                setAmount = true,
                amount = 3,
                carryCondition = condition,
            };

        // The action runs twice so that a repeat must change nothing: the second run finds the
        // three coins that the first one added and adds no more.
        Cutscenes.Start(Select(), Select());

        Assert.Equal(after, Carried.Slots());
        Assert.Equal(selected, Selected);
        Assert.Equal(picked, Inventory.SelectedInstance?.transferCount);
        Assert.Equal(picked != null, ActionInventoryCheckSelected.CreateNew_InSpecificCategory(Treasure).CheckCondition());
    }

    [Fact]
    public void A_property_is_copied_to_a_variable_and_back()
    {
        using var run = Open();
        Item(Gem).vars = [new(2, VariableType.Integer) { val = 10 }];
        GVar price = new()
        {
            id = 50,
            type = VariableType.Integer,
            val = 7,
        };
        KickStarter.runtimeVariables.globalVars.Add(price);
        Carry("gem3 gem");
        // Builds a new action at each call, so that changing the method or the flags of one leaves
        // the others as they were.
        ActionInvProperty Copy() => ActionInvProperty.CreateNew_ToGlobalVariable(50, 2, Gem);
        ActionInvProperty write = Copy();
        write.method = ActionInvProperty.Method.VariableToProperty;
        ActionInvProperty total = Copy();
        total.useLiveValues = total.multiplyByItemCount = true;

        // The write must come first, as it reads the 7 in the variable before the second action
        // overwrites it.
        Cutscenes.Start(write, total);
        // Both stacks now have the value 7, and the total counts a stack once whatever its size: 7
        // + 7 = 14. The variable gets the live value of the first stack times its count, 7 × 3 =
        // 21.
        Assert.Equal(14, Carried.GetTotalIntProperty(2));
        Assert.Equal(21, price.val);

        // Without live values the action reads the item's definition, which still says 10,
        // although the carried gems were changed to 7.
        Cutscenes.Start(Copy());
        Assert.Equal(10, price.val);
    }

    [Fact]
    public void A_picked_up_object_keeps_its_state_through_a_save_and_stays_when_it_is_refused()
    {
        // Contains the colon and the bar that separate fields and records in save data, and also a
        // literal *COLON*, so a careless escape would alter the text.
        const string Writing = "meet *COLON* at 5:30|";
        using var run = Open();
        GameObject template = Item(DoorKey).linkedPrefab = Assets.Find<GameObject>("Inventory/Note")!;
        List<SceneItem> spawned = [];
        EventManager.OnInventorySpawn += (_, sceneItem) => spawned.Add(sceneItem);
        // Takes the object spawned last at the moment of the call, so it has to be called after
        // the spawn that it is meant to pick up.
        ActionInventoryPrefab Move(ActionInventoryPrefab.Method method) =>
            new()
            {
                method = method,
                invID = DoorKey,
                sceneItem = spawned.LastOrDefault(),
                itemSource = ActionInventoryPrefab.ItemSource.PlayerInventory,
                removeOriginal = true,
            };

        Cutscenes.Start(ActionInventoryPrefab.CreateNew_ItemToScene(DoorKey));
        spawned[0].GameObject.Get<RememberNote>()!.text = Writing;
        // A key is already carried, so the object is refused and must stay in the scene even
        // though removeOriginal is set. The frames that follow give a wrong removal time to show.
        Carry("key");
        Cutscenes.Start(Move(ActionInventoryPrefab.Method.SceneToItem));
        run.Frames(3);
        Assert.True(spawned[0].Alive());

        Carry("");
        Cutscenes.Start(Move(ActionInventoryPrefab.Method.SceneToItem));
        run.Frames(3);
        Assert.False(spawned[0].Alive());

        // Sends the inventory through its save text and back before the key is put into the scene
        // again, so the writing has to survive as part of the item's saved state.
        Inventory.AssignPlayerInventory(InvCollection.LoadData(Carried.GetSaveData()));
        Cutscenes.Start(Move(ActionInventoryPrefab.Method.ItemToScene));
        Assert.Equal("", Carried.Slots());
        Assert.Equal(Writing, spawned[1].GameObject.Get<RememberNote>()!.text);

        // Changes the prefab itself, so the next spawn starts from an ID of 0 and has to be given
        // one of its own, which may be neither 0 nor 77.
        template.Get<RememberNote>()!.constantID = 0;
        int newID = new InvInstance(DoorKey).SpawnInScene()!.GameObject.Get<RememberNote>()!.constantID;
        Assert.DoesNotContain(newID, (int[])[0, 77]);
    }
}

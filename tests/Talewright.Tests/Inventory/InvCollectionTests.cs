/*
 * Checks how InvCollection moves, inserts, deletes and limits stacks, first case by case and then
 * in a long random run. Layouts are written as text, one word a slot: a name with its count, or _
 * for a gap. Chest and Carry build collections from such text and Slots turns them back, so a case
 * compares both sides of a move in full. A slot holds at most five coins, which decides most of
 * the numbers.
 */
using static TLW.OccupiedSlotBehaviour;
using static TLW.Tests.TestItems;

namespace TLW.Tests;

public class InvCollectionTests
{
    /// <summary>
    /// Existing stacks are topped up before a slot is opened: for 3 coins into coin4, one fills the
    /// stack and two start a new one. The amount may come from several stacks, as in the fourth
    /// case, where 4 coins are 2 + 2. If the whole amount has no room nothing moves, even though
    /// one coin would fit in the fifth case.
    /// </summary>
    [Theory]
    [InlineData("coin4", 0, "coin5", 5, "coin5 coin4", "")]
    [InlineData("coin4", 0, "coin5", 3, "coin5 coin2", "coin2")]
    [InlineData("coin4 coin4", 0, "coin5", 2, "coin5 coin5", "coin3")]
    [InlineData("key _ rope", 3, "coin2 coin3", 4, "key coin4 rope", "_ coin")]
    [InlineData("coin4", 1, "coin5", 2, "coin4", "coin5")]
    [InlineData("", 0, "coin5", 0, "", "coin5")]
    public void A_transfer_moves_exactly_the_amount_that_was_asked_for(
        string held,
        int maxSlots,
        string offered,
        int amount,
        string heldAfter,
        string left
    )
    {
        using var run = Open(canReorder: true);
        Container chest = Chest(held, maxSlots);
        Carry(offered);

        chest.InvCollection.Transfer(Coin, Carried, amount);

        Assert.Equal(heldAfter, chest.Slots());
        Assert.Equal(left, Carried.Slots());
    }

    /// <summary>
    /// ShiftItems needs a free slot: a full chest refuses the hook, while a gap takes up the shift,
    /// so "key _ rope" becomes "hook key rope". An index beyond the slot limit falls back to the
    /// first free slot. Coins merge even under FailTransfer, as far as the stack has room. A second
    /// key is refused, and in the last case the swap turns into a shift, because the carried side
    /// already has a key.
    /// </summary>
    [Theory]
    [InlineData("key rope", 2, "hook", 0, ShiftItems, "key rope", "hook")]
    [InlineData("key rope", 2, "hook", 0, FailTransfer, "key rope", "hook")]
    [InlineData("key rope", 2, "hook", 0, SwapItems, "hook rope", "key")]
    [InlineData("key rope", 2, "hook", 0, Overwrite, "hook rope", "")]
    [InlineData("key rope", 0, "hook", 1, ShiftItems, "key hook rope", "")]
    [InlineData("key _ rope", 3, "hook", 0, ShiftItems, "hook key rope", "")]
    [InlineData("key _ rope", 3, "hook", 2, ShiftItems, "key rope hook", "")]
    [InlineData("key", 3, "hook", 2, ShiftItems, "key _ hook", "")]
    [InlineData("key", 3, "hook", 7, ShiftItems, "key hook", "")]
    [InlineData("coin4", 0, "coin3", 0, FailTransfer, "coin5", "coin2")]
    [InlineData("key", 0, "key", 1, ShiftItems, "key", "key")]
    [InlineData("key", 0, "hook key", 0, SwapItems, "hook key", "_ key")]
    public void An_insert_follows_the_rule_for_its_slot(
        string held,
        int maxSlots,
        string carried,
        int index,
        OccupiedSlotBehaviour behaviour,
        string heldAfter,
        string carriedAfter
    )
    {
        using var run = Open(canReorder: true);
        Container chest = Chest(held, maxSlots);
        Carry(carried);

        chest.InvCollection.Insert(Carried.GetInstanceAtIndex(0), index, behaviour);

        Assert.Equal(heldAfter, chest.Slots());
        Assert.Equal(carriedAfter, Carried.Slots());
    }

    [Fact]
    public void A_category_limit_refuses_items_even_as_the_other_half_of_a_swap()
    {
        using var run = Open();
        Container purse = Chest("coin", category: Treasure);
        Carry("key");
        List<string> refused = [];
        EventManager.OnContainerRemoveFail += (_, stack) => refused.Add(Describe(stack));

        purse.Add(Carried.GetInstanceAtIndex(0));
        // Taking the coin would push the key into the purse, which accepts only treasure, so the
        // whole swap must fail. The event names the coin, the stack that could not leave its
        // container.
        Carried.Insert(purse.InvCollection.GetInstanceAtIndex(0), 0, SwapItems);

        Assert.Equal("coin", purse.Slots());
        Assert.Equal("key", Carried.Slots());
        Assert.Equal(["coin"], refused);
    }

    /// <summary>
    /// Deleting 4 takes three coins from the first stack and one from the last. Asking for 9
    /// removes the 5 there are, and 0 removes nothing.
    /// </summary>
    [Theory]
    [InlineData(4, "key coin")]
    [InlineData(9, "key")]
    [InlineData(0, "coin3 key coin2")]
    public void Deleting_an_amount_works_through_the_stacks_and_reports_each(int amount, string left)
    {
        using var run = Open();
        Carry("coin3 key coin2");
        int reported = 0;
        EventManager.OnInventoryRemove += (_, removed) => reported += removed;

        Carried.Delete(Coin, amount);

        Assert.Equal(left, Carried.Slots());
        Assert.Equal(Math.Min(amount, 5), reported);
    }

    [Theory]
    [InlineData(true, "coin5 coin2 _ key")]
    [InlineData(false, "coin5 coin2 key")]
    public void A_container_splits_its_starting_items_and_keeps_gaps_only_where_items_can_be_arranged(
        bool canReorder,
        string expected
    )
    {
        using var run = Open(canReorder);
        Container chest = Chest();
        // Seven coins exceed a stack and become 5 + 2. The entries -1 and 99 leave one gap between
        // them, and the gap at the end is dropped.
        chest.items = [new(Coin, 7), new(-1), new(99), new(DoorKey), new(-1)];

        chest.CreateDefaultInstances();

        Assert.Equal(expected, chest.Slots());
        // The saved text must give back the same layout, gaps included.
        Assert.Equal(expected, InvCollection.LoadData(chest.InvCollection.GetSaveData()).Slots());
    }

    /// <summary>
    /// The moves may fail or do nothing, but the totals must hold after every step. A fixed seed
    /// makes a failing sequence repeatable.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Random_moves_splits_merges_and_crafting_never_lose_or_duplicate_an_item(bool canReorder)
    {
        using var run = Open(canReorder);
        Recipe recipe = new() { resultID = Gem, ingredients = [new() { itemID = Coin, amount = 2 }] };
        InvCollection bench = Inventory.GetIngredientsInvCollection("Crafting", "Bench");
        InvCollection[] all =
        [
            Carried,
            bench,
            Chest(maxSlots: 3).InvCollection,
            Chest(maxSlots: 2, category: Treasure).InvCollection,
        ];
        // Six slots are just enough for the six stacks that each game starts with.
        Carried.MaxSlots = 6;
        Random random = new(7);
        int crafted = 0;

        for (int game = 0; game < 100; game++)
        {
            Array.ForEach(all, collection => collection.DeleteAll());
            Fill(Carried, "coin5 key coin5 gem2 rope coin3");
            for (int step = 0; step < 200; step++)
            {
                // Both picks may give the same collection, so moves within one are tried as well.
                InvCollection from = all[random.Next(all.Length)];
                InvCollection to = all[random.Next(all.Length)];
                InvInstance? stack = from.GetInstanceAtIndex(random.Next(4));
                int amount = random.Next(7);
                stack?.transferCount = amount;
                // Built anew in each step so that the moves use this step's stack and collections;
                // only the one picked runs. Insert gets indices from -1 to 7, some outside the
                // slots. Its behaviour is one of the first three values, since Overwrite destroys
                // a stack and would break the totals.
                System.Action[] moves =
                [
                    () => to.Add(stack),
                    () => to.Insert(stack, random.Next(-1, 8), (OccupiedSlotBehaviour)random.Next(3)),
                    () => Inventory.Add(stack, addToFront: true),
                    () => to.Transfer(stack, from, amount),
                    () => to.Transfer(Coin, from, amount),
                    () => to.TransferAll(from),
                    () => stack?.Combine(to.GetInstanceAtIndex(random.Next(4))),
                    () => crafted += recipe.CanBeCrafted(from) && Inventory.PerformCrafting(recipe, from, to) != null ? 1 : 0,
                    Inventory.RemoveRecipes,
                ];
                moves[random.Next(moves.Length)]();

                int Total(int itemID) => all.Sum(collection => collection.GetCount(itemID));
                // A gem is worth the two coins it is crafted from. The start has 5 + 5 + 3 coins
                // and two gems, 13 + 4 = 17, and crafting leaves that sum unchanged.
                Assert.Equal((17, 1, 1), (Total(Coin) + 2 * Total(Gem), Total(DoorKey), Total(Rope)));
                Assert.All(all, collection =>
                    Assert.True(collection.maxSlots == 0 || collection.invInstances.Count <= collection.maxSlots)
                );
                // Index 3 is the chest limited to treasure, which no move may get a tool into.
                Assert.Equal(0, all[3].GetCountInCategory(Tools));
            }
        }
        // Guards the test itself: if crafting hardly ever succeeded, the totals would say little
        // about it.
        Assert.True(crafted > 50);
    }
}

/*
 * Plays crafting from the player's side: carried stacks are clicked into ingredient slots, a
 * recipe matches, and the result is taken from the output slot. Show must run before Place or any
 * use of the element fields, because it fills them from the shown menu. The item helpers such as
 * Open, Carry and Carried come from TestItems, and the tests compare its short slot descriptions
 * before and after each step.
 */
using static TLW.Tests.TestItems;

namespace TLW.Tests;

public class MenuCraftingTests
{
    /// <summary>
    /// Collects notes of what was crafted or triggered. xUnit creates a new instance for each test
    /// case, so it starts empty.
    /// </summary>
    private readonly List<string> _ran = [];
    private MenuElement _box = null!;
    private MenuCrafting _bench = null!;
    private MenuCrafting _output = null!;

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Ingredients_are_placed_the_result_is_taken_and_leftovers_come_back(MenuSource source)
    {
        using var run = Open();
        Recipe recipe = DefineHookRecipe();
        // Position now matters: the coins go to slot 0 and the rope to slot 2, with slot 1 left
        // empty.
        recipe.useSpecificSlots = true;
        recipe.onCreateRecipe = OnCreateRecipe.SelectItem;
        EventManager.OnCraftingSucceed += (_, result) => _ran.Add(Describe(result));
        Carry("coin3 rope key");
        Show(run, source);

        Place(run, 0);
        Assert.DoesNotContain("hook", TestMenus.ShownTexts());
        Place(run, 2);
        Assert.Equal(["key", "coin (3)", "rope", "hook"], TestMenus.ShownTexts());

        run.ClickSlot(_output);
        Assert.Equal("hook", Selected);
        Assert.Equal(["hook"], _ran);
        // One coin is left of three, which is too little for the recipe to match again.
        Assert.Null(_output.ActiveRecipe);

        // The hook is still selected from the output, so it has to be put away first. The left
        // click after it can then bring the leftover coin back.
        run.ClickSlot(_bench, 0, button: 1);
        run.ClickSlot(_bench, 0);
        Assert.Equal("key hook coin", Carried.Slots());
        Assert.Equal("", _bench.IngredientsInvCollection.Slots());
    }

    [Fact]
    public void A_result_that_the_player_cannot_take_costs_no_ingredients()
    {
        using var run = Open();
        Recipe recipe = DefineHookRecipe();
        recipe.onCreateRecipe = OnCreateRecipe.RunActionList;
        recipe.invActionList = Noting(_ran, "crafted");
        // The player already carries a hook, and that is what keeps the crafted one from being
        // taken.
        Carry("coin2 rope hook");
        Show(run, MenuSource.Talewright);
        Place(run, 0);
        Place(run, 1);

        run.ClickSlot(_output);
        Assert.Equal("coin2 rope", _bench.IngredientsInvCollection.Slots());
        Assert.Empty(_ran);

        // With the old hook gone the same click succeeds, uses up the ingredients and runs the
        // recipe's action list.
        Inventory.Remove(Hook);
        run.ClickSlot(_output);
        Assert.Equal("hook", Carried.Slots());
        Assert.Equal(["crafted"], _ran);
    }

    [Fact]
    public void Without_auto_create_the_output_waits_for_the_crafting_action()
    {
        using var run = Open();
        DefineHookRecipe();
        Carry("coin2 rope");
        Show(run, MenuSource.Talewright);
        // Set on the shown element, so this has to follow Show, which assigns _output.
        _output.autoCreate = false;
        _output.actionListOnWrongIngredients = Noting(_ran, "wrong");
        var create = ActionInventoryCrafting.CreateNew(ActionInventoryCrafting.ActionCraftingMethod.CreateRecipe);

        Place(run, 0);
        // Only the coins are on the bench, so the attempt fails and notes "wrong". Adding the rope
        // afterwards produces nothing until the action runs again.
        create.Run();
        Place(run, 1);
        Assert.Equal(["wrong"], _ran);
        Assert.Null(_output.GetItem(0));

        create.Run();
        Assert.Equal(Hook, _output.GetItem(0)?.id);

        // Clearing gives the ingredients back to the player as well as emptying the output.
        ActionInventoryCrafting.CreateNew(ActionInventoryCrafting.ActionCraftingMethod.ClearRecipe).Run();
        Assert.Null(_output.GetItem(0));
        Assert.Equal("coin2 rope", Carried.Slots());
    }

    private static MenuCrafting NewElement(CraftingElementType type) =>
        new()
        {
            title = type.ToString(),
            craftingType = type,
            numSlots = type == CraftingElementType.Output ? 1 : 3,
            displayType = ConversationDisplayType.TextOnly,
            sizeType = TLW_SizeType.Manual,
            slotSize = new Vector2(20, 5),
        };

    private void Show(TestRun run, MenuSource source)
    {
        Menu menu = run.ShowMenu(
            source,
            MenuInventoryBoxTests.NewBox(),
            NewElement(CraftingElementType.Ingredients),
            NewElement(CraftingElementType.Output)
        );
        // The indexes follow the order of the definitions passed above, so the two must change
        // together.
        _box = menu.elements[0];
        _bench = (MenuCrafting)menu.elements[1];
        _output = (MenuCrafting)menu.elements[2];
    }

    /// <summary>Moves the first carried stack into an ingredient slot.</summary>
    private void Place(TestRun run, int slot)
    {
        // Selects whatever stack is first. Placing it moves it out of the box, so the next call
        // picks up the following stack.
        run.ClickSlot(_box, 0);
        run.ClickSlot(_bench, slot);
    }
}

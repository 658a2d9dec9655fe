/*
 * Checks what items do when they are selected, combined, crafted, dropped or examined, and how
 * they are handed out at the start. A typical test opens a run, changes item definitions or
 * settings, fills the carried slots from text and acts through Inventory or an item instance. It
 * then reads the slots, the selection, an event or a list of notes. Definitions must be set before
 * the action that reads them, and settings that matter from the start are passed to Open.
 */
using static TLW.Tests.TestItems;

namespace TLW.Tests;

public class ItemUseTests
{
    /// <summary>
    /// Filled by the action lists that Noting makes. xUnit creates the class anew for each case, so
    /// it starts empty.
    /// </summary>
    private readonly List<string> _ran = [];

    /// <summary>
    /// The second stack takes coins up to five: with coin4 there is room for one, with coin5 for
    /// none. In the last case the first stack is used up and its slot closes. The selection ends in
    /// all three cases.
    /// </summary>
    [Theory]
    [InlineData("coin3 coin4", "coin2 coin5")]
    [InlineData("coin3 coin5", "coin3 coin5")]
    [InlineData("coin coin2", "coin3")]
    public void Combining_two_stacks_moves_only_what_fits(string before, string after)
    {
        using var run = Open();
        Carry(before);
        Carried.invInstances[0]!.Select();

        Inventory.SelectedInstance!.Combine(Carried.invInstances[1]);

        Assert.Equal(after, Carried.Slots());
        Assert.Null(Inventory.SelectedInstance);
    }

    /// <summary>
    /// Only the rope knows a combination, the one with the key, so the key used on the rope ties.
    /// The other way round works only when combinations are reversible. When nothing matches, the
    /// used item's own unhandled list goes before the general one.
    /// </summary>
    [Theory]
    [InlineData(DoorKey, Rope, false, "tie")]
    [InlineData(Rope, DoorKey, false, "nothing fits")]
    [InlineData(Rope, DoorKey, true, "tie")]
    [InlineData(Hook, DoorKey, true, "the hook slips")]
    public void A_combination_belongs_to_its_target_and_falls_back_to_the_unhandled_lists(
        int used,
        int target,
        bool isReversible,
        string expected
    )
    {
        using var run = Open(set: settings => settings.reverseInventoryCombinations = isReversible);
        Item(Rope).combineID = [DoorKey];
        Item(Rope).combineActionList = [Noting(_ran, "tie")];
        Item(Hook).unhandledCombineActionList = Noting(_ran, "the hook slips");
        KickStarter.inventoryManager.unhandledCombine = Noting(_ran, "nothing fits");

        Item(used).CombineWithItem(target);

        Assert.Equal([expected], _ran);
    }

    /// <summary>
    /// In Stack mode each selection adds a unit until all three are taken, and the next one
    /// deselects. Single and All deselect at the second selection; All leaves transferCount at 0.
    /// </summary>
    [Theory]
    [InlineData(ItemStackingMode.Stack, "1 2 3 none")]
    [InlineData(ItemStackingMode.Single, "1 none 1 none")]
    [InlineData(ItemStackingMode.All, "0 none 0 none")]
    public void Selecting_a_stack_again_picks_another_unit_or_deselects_it(ItemStackingMode mode, string expected)
    {
        using var run = Open();
        Item(Coin).itemStackingMode = mode;
        Carry("coin3");

        // The query is lazy: the four selections are made, in order, when Join reads it.
        IEnumerable<string> picked = Enumerable
            .Range(0, 4)
            .Select(_ =>
            {
                Inventory.SelectItemByID(Coin);
                return Inventory.SelectedInstance?.transferCount.ToString() ?? "none";
            });

        Assert.Equal(expected, string.Join(' ', picked));
    }

    [Fact]
    public void Switching_an_interaction_keeps_the_cycle_position_and_leaves_a_split_stack_alone()
    {
        using var run = Open(set: UseVerbs);
        Item(Coin).interactions = [new() { disabledOnStart = true }, new(), new()];
        // The first interaction is disabled, so index 1 in the enabled ones means the third. Once
        // the first is enabled, the index has to become 2 to mean the same one.
        InvInstance coins = new(Coin, 4) { lastInteractionIndex = 1, transferCount = 2 };
        InvInteraction remembered = coins.enabledInteractions[1];
        // Split off before the switch, so it must keep the first interaction disabled.
        InvInstance half = coins.CreateTransferInstance();

        coins.SetInteractionState(0, true);

        Assert.Same(remembered, coins.enabledInteractions[coins.lastInteractionIndex]);
        Assert.Equal([0], half.disabledInteractionIDs);
    }

    /// <summary>
    /// The name is put in lower case after a verb, but keeps its capitals where it opens the label,
    /// as in "Brass Key with". In Give mode the item's own words are not used.
    /// </summary>
    [Theory]
    [InlineData("Use", "on", false, "Use brass key on")]
    [InlineData("Throw", "", false, "Throw brass key")]
    [InlineData("", "Unlock", false, "Unlock")]
    [InlineData(" ", "with", false, "Brass Key with")]
    [InlineData("Use", "on", true, "Give brass key to")]
    public void A_selected_item_prefixes_the_label_with_its_own_words(
        string verb,
        string preposition,
        bool gives,
        string expected
    )
    {
        using var run = Open(set: UseVerbs);
        InvItem key = Item(DoorKey);
        key.altLabel = "Brass Key";
        key.canBeLowerCase = key.overrideUseSyntax = true;
        key.hotspotPrefix1 = new(verb);
        key.hotspotPrefix2 = new(preposition);
        // The key is not carried in this test, so the check for that has to be bypassed.
        Inventory.SelectItemByID(DoorKey, gives ? SelectItemMode.Give : SelectItemMode.Use, ignoreInventory: true);

        Assert.Equal(expected, Inventory.SelectedInstance!.GetHotspotPrefixLabel(0, canGive: true));
    }

    [Fact]
    public void A_saved_selection_comes_back_with_its_mode_unless_the_item_is_gone()
    {
        using var run = Open(set: UseVerbs);
        Carry("key");
        Inventory.SelectItemByID(DoorKey, SelectItemMode.Give);
        MainData saved = Inventory.SaveMainData(new MainData());

        Inventory.LoadMainData(saved);
        Assert.Equal(SelectItemMode.Give, Inventory.SelectedInstance!.SelectItemMode);

        // The key is gone now, so the same saved data must give a warning and no selection.
        Carry("rope");
        Inventory.LoadMainData(saved);
        Assert.Null(Inventory.SelectedInstance);
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.Contains("Want to select inventory item key but player is not carrying it.")
        );
    }

    /// <summary>
    /// With specific slots the two coins must be in the first slot and the rope in the third.
    /// Without them the order is free and the coins may be spread over stacks, 1 + 1, but a key too
    /// many still spoils the recipe.
    /// </summary>
    [Theory]
    [InlineData(true, "coin2 _ rope", true)]
    [InlineData(true, "coin2 rope", false)]
    [InlineData(true, "coin _ rope", false)]
    [InlineData(false, "coin rope coin", true)]
    [InlineData(false, "coin2 rope key", false)]
    public void A_recipe_needs_all_its_ingredients_and_nothing_else(bool useSpecificSlots, string slots, bool fits)
    {
        using var run = Open();
        Recipe recipe = DefineHookRecipe();
        recipe.useSpecificSlots = useSpecificSlots;

        Assert.Equal(fits, recipe.CanBeCrafted(Fill(new InvCollection(), slots)));
    }

    [Fact]
    public void Each_player_starts_with_its_own_items_and_the_first_with_the_documents()
    {
        using var run = TestRun.OpenWithPlayers(2);
        Define();
        Item(Coin).count = 7;
        Item(Coin).carryOnStart = Item(DoorKey).carryOnStart = Item(DoorKey).carryOnStartNotDefault = true;
        // Sends the key to the player with ID 1 and not to the default player, who gets the coins.
        Item(DoorKey).carryOnStartID = 1;
        KickStarter.inventoryManager.documents = [new(3) { carryOnStart = true }];

        // The items are defined after the run has opened, so only a restart hands them out by
        // these definitions.
        KickStarter.RestartGame(false, "Market");
        // Loading takes several frames, and the player must exist before the carried items can be
        // read.
        run.Await(() => !KickStarter.sceneChanger.IsLoading() && KickStarter.player != null);
        run.Frames(5);

        Assert.Equal("coin5 coin2", Carried.Slots());
        Assert.Equal("key", KickStarter.saveSystem.GetItemsFromPlayer(1).Slots());
        Assert.Equal([3], KickStarter.runtimeDocuments.GetCollectedDocumentIDs());
    }

    [Fact]
    public void A_pulse_brightens_the_item_and_then_ends_the_highlight()
    {
        using var run = Open();
        Texture glow = Item(DoorKey).activeTex = new Texture(40, 40);
        Carry("key");
        // The glow can be looked for among the drawn items only while a menu shows the inventory.
        run.ShowMenu(MenuSource.Talewright, new MenuInventoryBox());

        Inventory.HighlightItem(DoorKey, HighlightType.PulseOnce);
        // The pulse is still visible after 1.5 s and must be over by 2.2 s.
        run.Seconds(1.5f);
        Assert.Contains(LastFrame.Items, item => item.Texture == glow);

        run.Seconds(0.7f);
        Assert.Null(Inventory.HighlightInstance);
        Assert.DoesNotContain(LastFrame.Items, item => item.Texture == glow);
    }

    /// <summary>
    /// With a threshold of 0 the release counts as a drop even though the item has not moved, and
    /// inventoryDropLook decides. With 0.1 it counts as a click, and inventoryDropLookNoDrag
    /// decides.
    /// </summary>
    [Theory]
    [InlineData(0, true, false, true)]
    [InlineData(0.1f, true, false, false)]
    [InlineData(0.1f, false, true, true)]
    public void An_item_let_go_where_it_was_picked_up_is_examined_by_the_drop_settings(
        float threshold,
        bool looksOnDrop,
        bool looksOnClick,
        bool isExamined
    )
    {
        using var run = Open(set: settings =>
        {
            settings.inventoryDragDrop = true;
            settings.dragThreshold = threshold;
            settings.inventoryDropLook = looksOnDrop;
            settings.inventoryDropLookNoDrag = looksOnClick;
        });
        Carry("key");
        Item(DoorKey).lookActionList = new ActionListAsset { actions = [new ActionNote("look")] };
        bool wasExamined = false;
        EventManager.OnInventoryInteract += (_, _) => wasExamined = true;
        InvInstance key = Carried.invInstances[0]!;
        key.Select();

        // Combining the key with itself stands for letting it go over its own slot. The selection
        // ends whether or not the key is examined.
        key.Combine(key);

        Assert.Equal((isExamined, null), (wasExamined, Inventory.SelectedInstance));
    }

    /// <summary>
    /// The examine list runs in both cases. The preset puts 5 into its parameter only if it is
    /// meant for Examine; meant for Use, it leaves the parameter at -1.
    /// </summary>
    [Theory]
    [InlineData(SetInventoryInteractionParameters.InteractionType.Examine, 5)]
    [InlineData(SetInventoryInteractionParameters.InteractionType.Use, -1)]
    public void Preset_parameters_reach_only_the_interaction_they_name(
        SetInventoryInteractionParameters.InteractionType type,
        int expected
    )
    {
        using var run = Open();
        KickStarter.cursorManager.lookCursor_ID = 2;
        ActionListAsset look = new() { useParameters = true, actions = [new ActionNote("look")] };
        look.DefaultParameters.Add(new ActionParameter(0) { parameterType = ParameterType.Integer });
        Item(Rope).lookActionList = look;
        SetInventoryInteractionParameters preset = new GameObject("Preset").Add<SetInventoryInteractionParameters>();
        preset.itemID = Rope;
        preset.interactionType = type;
        preset.initialGUIData = new GUIData([new(0) { parameterType = ParameterType.Integer, intValue = 5 }], [-1]);

        Item(Rope).RunExamineInteraction();

        Assert.Equal(expected, look.GetParameters()![0].intValue);
    }

    /// <summary>
    /// Shared by the tests of the interaction cycle, the label and the saved Give mode.
    /// </summary>
    private static void UseVerbs(SettingsManager settings)
    {
        settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        settings.inventoryInteractions = InventoryInteractions.Multiple;
    }
}

/*
 * Drives inventory boxes through simulated clicks, presses and frames, and checks what the player
 * ends up holding. A test opens a run, sets up items, fills the inventory with Carry and then
 * shows a menu, so settings are in place before the box first lists anything. Results are read
 * back as short strings: slot contents such as "key coin3", the selected item with "_" for none,
 * and the texts on show. Action lists made by Noting leave a word in a shared list when they run,
 * which shows both that a list ran and how often.
 */
using static TLW.Tests.TestItems;

namespace TLW.Tests;

public class MenuInventoryBoxTests
{
    /// <summary>
    /// Words noted by action lists and event handlers, in the order they ran. xUnit builds a new
    /// instance of the class for each test case, so the list starts empty for each theory row.
    /// </summary>
    private readonly List<string> _ran = [];

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Clicks_examine_select_combine_and_rearrange_items(MenuSource source)
    {
        using var run = Open(canReorder: true);
        Item(DoorKey).lookActionList = Noting(_ran, "look");
        // The interaction sits on the rope and names the key, so it is the click on the rope with
        // the key selected that finds it.
        Item(Rope).combineInteractions = [new(DoorKey, Noting(_ran, "tie"))];
        Carry("key rope coin3");
        MenuElement box = run.ShowMenu(source, NewBox()).elements[0];
        Assert.Equal(["key", "rope", "coin (3)"], TestMenus.ShownTexts());

        // Button 1 examines, which runs the look list and leaves the selection alone. The next
        // click, with the default button, selects the key, and the click on slot 1 then combines
        // it with the rope and clears the selection.
        run.ClickSlot(box, 0, button: 1);
        run.ClickSlot(box, 0);
        Assert.Equal("key", Selected);
        run.ClickSlot(box, 1);
        Assert.Equal(["look", "tie"], _ran);
        Assert.Equal("_", Selected);

        // With three items in a box of four slots, slot 3 is free. The key moves there and leaves
        // a gap at slot 0, which the inventory keeps as "_" while the box shows no text for it.
        run.ClickSlot(box, 0);
        run.ClickSlot(box, 3);
        Assert.Equal("_ rope coin3 key", Carried.Slots());
        Assert.Equal(["rope", "coin (3)", "key"], TestMenus.ShownTexts());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_stack_is_picked_up_and_put_back_unit_by_unit(MenuSource source)
    {
        using var run = Open();
        Item(Coin).itemStackingMode = ItemStackingMode.Stack;
        Carry("coin4");
        MenuElement box = run.ShowMenu(source, NewBox()).elements[0];

        // The first click takes one coin and the next two add one each, so 3 of the 4 are in hand
        // and the slot shows the 1 left behind.
        run.ClickSlot(box);
        run.ClickSlot(box);
        run.ClickSlot(box);
        Assert.Equal("3", Inventory.GetInventoryCountText());
        Assert.Contains("coin (1)", TestMenus.ShownTexts());

        // Button 1 on the same stack returns a single coin, taking the slot from 1 to 2.
        run.ClickSlot(box, button: 1);
        Assert.Contains("coin (2)", TestMenus.ShownTexts());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Items_move_out_of_and_into_an_open_container(MenuSource source)
    {
        using var run = Open();
        // Single makes a click move one coin and not the stack, which is why the chest goes from
        // coin3 to coin2 below.
        Item(Coin).itemStackingMode = ItemStackingMode.Single;
        Carry("key");
        Container chest = Chest("coin3 key", maxSlots: 3);
        MenuInventoryBox contents = NewBox(TLW_InventoryBoxType.Container);
        contents.containerSelectMode = ContainerSelectMode.MoveToInventory;
        // The menu is defined and added in two steps because appearType has to be set before it is
        // added. Opening the chest then brings it on, and the frames after that give it time to
        // appear.
        Menu menu = TestMenus.Define(source, contents, NewBox());
        menu.appearType = AppearType.OnContainer;
        menu = TestMenus.Add(menu);
        chest.Open();
        run.Frames(3);

        // Element 0 lists the chest and element 1 the player's items. The first click brings over
        // one coin. The second is on the chest's key, which stays where it is while the player
        // already carries one.
        run.ClickSlot(menu.elements[0], 0);
        run.ClickSlot(menu.elements[0], 1);
        Assert.Equal("key coin", Carried.Slots());
        Assert.Equal("coin2 key", chest.Slots());

        // The coin is selected in the player's box and dropped on slot 3 of the other. The chest
        // has only three slots, so it lands in the last of them, index 2, as a separate coin
        // beside the coin2 stack.
        run.ClickSlot(menu.elements[1], 1);
        run.ClickSlot(menu.elements[0], 3);
        Assert.Equal("key", Carried.Slots());
        Assert.Equal("coin2 key coin", chest.Slots());

        chest.Close();
        run.Frames(2);
        Assert.Empty(TestMenus.ShownTexts());
    }

    [Theory]
    [InlineData(MenuSource.Talewright, InputMethod.MouseAndKeyboard, false)]
    [InlineData(MenuSource.FerrowUiPrefab, InputMethod.MouseAndKeyboard, false)]
    [InlineData(MenuSource.Talewright, InputMethod.TouchScreen, false)]
    [InlineData(MenuSource.Talewright, InputMethod.TouchScreen, true)]
    [InlineData(MenuSource.FerrowUiPrefab, InputMethod.TouchScreen, true)]
    public void An_item_is_dragged_onto_another_to_combine_them(MenuSource source, InputMethod method, bool menusClickOnRelease)
    {
        using var run = Open(set: settings =>
        {
            // These settings are applied while the run is opened, before the menu exists.
            settings.inventoryDragDrop = true;
            settings.inputMethod = method;
            settings.touchUpWhenPaused = menusClickOnRelease;
        });
        // Lets the touch rows use the same simulated mouse steps as the mouse rows.
        Input.Touchscreen.FollowsMouse = method == InputMethod.TouchScreen;
        Item(Rope).combineInteractions = [new(DoorKey, Noting(_ran, "tie"))];
        Carry("key rope");
        MenuElement box = run.ShowMenu(source, NewBox()).elements[0];

        // The order matters: the press lands on the key and is held for three frames, which
        // selects it, and only then does the pointer move. Releasing over the rope is what
        // combines the two, so the list must have run exactly once and nothing may stay selected.
        run.PointAtSlot(box, 0);
        Input.Mouse.Press(0);
        run.Frames(3);
        Assert.Equal("key", Selected);
        run.PointAtSlot(box, 1);
        run.Seconds(0.5f);
        Input.Mouse.Release(0);
        run.Frames(3);

        Assert.Equal(["tie"], _ran);
        Assert.Equal("_", Selected);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_long_press_uses_an_item_once_where_items_can_be_dragged(MenuSource source)
    {
        using var run = Open(set: settings => settings.inventoryDragDrop = true);
        Item(DoorKey).useActionList = Noting(_ran, "use");
        Carry("key");
        run.PointAtSlot(run.ShowMenu(source, NewBox()).elements[0]);
        // Two rounds show that a finished long press leaves nothing behind that blocks the next
        // one.
        for (int press = 1; press <= 2; press++)
        {
            Input.Mouse.Press(0);
            run.Seconds(0.5f);
            Input.Mouse.Release(0);
            run.Seconds(0.5f);
            // The count must equal the number of presses so far. If holding repeated the use, or
            // the release ran it again, the first round would already give 2.
            Assert.Equal(press, _ran.Count);
        }
    }

    /// <summary>
    /// The last two columns are the words noted and the item selected after one click. Without
    /// guards, the interaction method decides what runs: the use list, the list for the chosen
    /// cursor, or the interaction menu. With preventInteractions, nothing runs and the click
    /// selects the key instead, unless preventSelection rules that out too.
    /// </summary>
    [Theory]
    [InlineData(TLW_InteractionMethod.ContextSensitive, false, false, "use", "_")]
    [InlineData(TLW_InteractionMethod.ContextSensitive, true, false, "", "key")]
    [InlineData(TLW_InteractionMethod.ContextSensitive, true, true, "", "_")]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, false, false, "verb", "_")]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, true, false, "", "key")]
    [InlineData(TLW_InteractionMethod.ChooseHotspotThenInteraction, false, false, "menu", "_")]
    [InlineData(TLW_InteractionMethod.ChooseHotspotThenInteraction, true, false, "", "key")]
    public void A_click_follows_the_interaction_method_and_the_guards_of_the_box(
        TLW_InteractionMethod method,
        bool preventInteractions,
        bool preventSelection,
        string ran,
        string selected
    )
    {
        using var run = Open(set: settings =>
        {
            settings.interactionMethod = method;
            settings.inventoryInteractions = InventoryInteractions.Multiple;
        });
        KickStarter.cursorManager.cursorIcons = [new CursorIcon { id = 4 }];
        Item(DoorKey).useActionList = Noting(_ran, "use");
        // The icon here, the one in the cursor manager and the cursor chosen before the click must
        // share id 4, or the "verb" rows would find no interaction to run.
        Item(DoorKey).interactions = [new(new CursorIcon { id = 4 }, Noting(_ran, "verb"))];
        // No interaction menu is set up here; the event alone shows that the click asked for one.
        EventManager.OnEnableInteractionMenus += (_, _) => _ran.Add("menu");
        Carry("key");
        MenuElement box = run.ShowMenu(
            MenuSource.Talewright,
            new MenuInventoryBox { preventInteractions = preventInteractions, preventSelection = preventSelection }
        ).elements[0];
        KickStarter.playerCursor.SetCursorFromID(4);

        run.ClickSlot(box);

        // Joining an empty list gives "", which matches the rows where nothing runs. A list that
        // ran twice would give "use use" and fail.
        Assert.Equal(ran, string.Join(' ', _ran));
        Assert.Equal(selected, Selected);
    }

    [Fact]
    public void An_interaction_menu_lists_the_items_that_fit_its_hotspot_and_uses_the_clicked_one()
    {
        using var run = Open(set: settings => settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction);
        KickStarter.cursorManager.addHotspotPrefix = true;
        Carry("rope key");
        Hotspot door = new GameObject("Door").Add<Hotspot>();
        door.interactionSource = InteractionSource.AssetFile;
        door.provideInvInteraction = true;
        // The door has a button for the key only, so the box leaves out the rope although the
        // player carries it first.
        door.invButtons = [new Button { invID = DoorKey, assetFile = Noting(_ran, "unlock") }];
        Menu menu = run.ShowMenu(MenuSource.Talewright, NewBox(TLW_InventoryBoxType.HotspotBased));
        // Ties the menu to the door. Its texts are read one frame later, once the box has listed
        // its items again.
        menu.MatchInteractions(door, true);
        run.Frames();
        Assert.Equal(["key"], TestMenus.ShownTexts());
        Assert.Equal("Use key on Door", menu.elements[0].GetHotspotLabelOverride(0, 0));

        // The click uses the key on the door straight away, with no selection in between, and
        // closes the menu.
        run.ClickSlot(menu.elements[0]);

        Assert.Equal(["unlock"], _ran);
        Assert.True(menu.IsOff());
    }

    [Fact]
    public void Padding_to_whole_pages_gives_a_full_container_no_room()
    {
        using var run = Open();
        Carry("hook");
        Container chest = Chest("key rope", maxSlots: 2);
        chest.Open();
        MenuInventoryBox definition = NewBox(TLW_InventoryBoxType.Container);
        // Without the scroll limit the list is filled up to whole pages: two items in a box of
        // four slots give four entries, two of them empty.
        definition.limitMaxScroll = false;
        var box = (MenuInventoryBox)run.ShowMenu(MenuSource.Talewright, definition).elements[0];
        Assert.Equal(4, box.InvInstances.Count);

        Inventory.SelectItemByID(Hook);
        // Slot 2 is one of the padded entries. The chest's two slots are both taken, so the hook
        // must stay with the player.
        run.ClickSlot(box, 2);

        Assert.Equal("hook", Carried.Slots());
        Assert.Equal("key rope", chest.Slots());
    }

    [Fact]
    public void A_category_box_scrolls_through_its_own_items_and_places_others_among_them()
    {
        using var run = Open();
        Carry("key coin rope gem hook coin2");
        var box = (MenuInventoryBox)
            run.ShowMenu(
                MenuSource.Talewright,
                new MenuInventoryBox
                {
                    maxSlots = 2,
                    limitToCategory = true,
                    categoryID = Treasure,
                }
            ).elements[0];

        // The category picks out coin, gem and coin2. Two visible slots over three items allow an
        // offset of at most 1, so a shift of 5 stops there with gem and coin2 on show.
        box.Shift(TLW_ShiftInventory.ShiftNext, 5);
        Assert.Equal("gem", Describe(box.GetInstance(0)));
        Assert.False(box.CanBeShifted(TLW_ShiftInventory.ShiftNext));

        Container chest = Chest("gem4");
        chest.InvCollection.invInstances[0]!.Select();
        // Slot 1 of the box shows coin2, which is the sixth item carried. The stack has to go in
        // just before it in the full inventory, after the hook that the box does not show. Using
        // the box's own index would put it next to the key.
        run.ClickSlot(box, 1);
        Assert.Equal("key coin rope gem hook gem4 coin2", Carried.Slots());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Clicks_open_a_document_and_select_an_objective(MenuSource source)
    {
        using var run = Open();
        KickStarter.inventoryManager.documents = [new(0) { title = "Letter" }, new(1) { title = "Map" }];
        KickStarter.inventoryManager.objectives = [new() { ID = 0, title = "Wake up" }, new() { ID = 1, title = "Escape" }];
        MenuInventoryBox tasks = NewBox(TLW_InventoryBoxType.Objectives);
        tasks.objectiveDisplayType = ObjectiveDisplayType.ActiveOnly;
        Menu menu = run.ShowMenu(source, NewBox(TLW_InventoryBoxType.CollectedDocuments), tasks);
        // Added in reverse order of their ids, so the expected "Map", "Letter" shows that the box
        // follows the order of collection.
        KickStarter.runtimeDocuments.AddToCollection(1);
        KickStarter.runtimeDocuments.AddToCollection(0);
        // State 1 takes objective 0 out of the active ones, while objective 1 keeps the state it
        // starts in. The ActiveOnly box therefore lists just "Escape", at slot 0.
        new ActionObjectiveSet { objectiveID = 0, newStateID = 1 }.Run();
        new ActionObjectiveSet { objectiveID = 1 }.Run();
        run.Frames(2);
        Assert.Equal(["Map", "Letter", "Escape"], TestMenus.ShownTexts());

        run.ClickSlot(menu.elements[0], 1);
        run.ClickSlot(menu.elements[1], 0);

        Assert.Equal("Letter", KickStarter.runtimeDocuments.ActiveDocument?.Title);
        Assert.Equal("Escape", KickStarter.runtimeObjectives.SelectedObjective?.linkedObjective?.Title);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Hovering_with_a_selected_item_names_both_and_allocates_nothing(MenuSource source)
    {
        using var run = Open();
        KickStarter.cursorManager.inventoryHandling = InventoryHandling.ChangeCursorAndHotspotLabel;
        Carry("key coin3");
        MenuElement box = run.ShowMenu(source, NewBox()).elements[0];
        run.ClickSlot(box, 0);
        run.PointAtSlot(box, 1);
        // Runs the hover for a while before measuring, so that one-time work such as building the
        // label falls outside the count.
        run.Frames(30);
        Assert.Equal("Use key on coin", KickStarter.playerMenus.GetHotspotLabel());

        // The pointer and selection stay as they are, so these frames repeat the same hover. A
        // label rebuilt each frame would show up here as a count above zero.
        Assert.Equal(0, Allocated.By(() => run.Frames(30)));
    }

    /// <summary>
    /// Gives tests a box whose texts can be read back. The tests count on its four slots: they drop
    /// items on slot 3 and expect padding up to four entries.
    /// </summary>
    internal static MenuInventoryBox NewBox(TLW_InventoryBoxType type = TLW_InventoryBoxType.Default) =>
        new()
        {
            title = type.ToString(),
            inventoryBoxType = type,
            maxSlots = 4,
            displayType = ConversationDisplayType.IconAndText,
            uiHideStyle = UIHideStyle.ClearContent,
            sizeType = TLW_SizeType.Manual,
            slotSize = new Vector2(20, 5),
        };

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_container_menu_opens_with_its_container_and_lists_it_until_it_has_faded_out(MenuSource source)
    {
        using var run = Open();
        Menu definition = TestMenus.Define(
            source,
            new MenuLabel { labelType = TLW_LabelType.ActiveContainer },
            NewBox(TLW_InventoryBoxType.Container)
        );
        definition.appearType = AppearType.OnContainer;
        definition.transitionType = MenuTransition.Fade;
        definition.uiTransitionType = UITransition.CanvasGroupFade;
        // The fade is shorter than the half seconds run below, so the menu is fully on before the
        // chest closes and fully off at the end.
        definition.fadeSpeed = 0.3f;
        Menu menu = TestMenus.Add(definition);
        Container chest = Chest("gem2");
        chest.label = "Chest";

        chest.Open();
        run.Seconds(0.5f);
        chest.Close();
        // Three frames are only a small part of the fade, so the menu is still on screen when the
        // boxes are reset. It has to go on listing the chest although that is closed by now.
        run.Frames(3);
        PlayerMenus.ResetInventoryBoxes();
        run.Frames();
        Assert.Equal(["Chest", "gem (2)"], TestMenus.ShownTexts());

        run.Seconds(0.5f);
        Assert.True(menu.IsOff());
    }
}

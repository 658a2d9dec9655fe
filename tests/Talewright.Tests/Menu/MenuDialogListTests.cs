/*
 * Checks how a dialogue list shows and runs the options of a conversation. The constructor gives
 * the shared conversation six options, a to f, and choosing one leaves its letter as a note. A
 * test first adjusts options or settings, then calls Open, which adds a menu that appears during
 * conversations and starts the talk. From there it clicks slots or presses keys and compares
 * ShownOptions, the texts on screen, with TakeNotes, the options that ran.
 */
namespace TLW.Tests;

public class MenuDialogListTests : InteractionTest
{
    private readonly Conversation _talk;

    public MenuDialogListTests()
    {
        _talk = new GameObject("Talk").Add<Conversation>();
        // The character doubles as the option's ID by widening to int, so a has ID 97 and b has
        // 98. The fixed-element test relies on this when it passes 'b' as an option ID.
        foreach (char name in "abcdef")
            _talk.options.Add(new ButtonDialog(name, $"{name}", true, NewList<DialogueOption>(new ActionNote($"{name}")), false));
    }

    public static TheoryData<MenuSource> Sources => TestMenus.Sources;

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_click_runs_the_option_and_the_list_returns_without_it(MenuSource source)
    {
        // With a off, the slots start at b, so slot 1 is c. Since c turns itself off when it runs,
        // the returning list is b, d, e, f.
        _talk.options[0].isOn = false;
        _talk.options[2].autoTurnOff = true;
        MenuDialogList list = Open(source, new MenuDialogList());
        Assert.Equal("b|c|d|e|f", ShownOptions());

        Run.ClickSlot(list, 1);
        Assert.Equal(("c", "b|d|e|f"), (TakeNotes(), ShownOptions()));
    }

    [Theory]
    [InlineData(MenuSource.Talewright, IndexPrefixDisplay.DisplayOrder, false, "1. e|2. f", "f e")]
    [InlineData(MenuSource.FerrowUiPrefab, IndexPrefixDisplay.GlobalOrder, false, "5. e|6. f", "f a")]
    [InlineData(MenuSource.FerrowUiPrefab, IndexPrefixDisplay.None, true, "c|d|e|f", "d c")]
    public void The_second_page_is_numbered_and_chosen_from_by_click_and_by_key(
        MenuSource source,
        IndexPrefixDisplay numbers,
        bool limitMaxScroll,
        string page,
        string chosen
    )
    {
        Settings.runConversationsWithKeys = true;
        MenuDialogList list = Open(
            source,
            new MenuDialogList
            {
                maxSlots = 4,
                indexPrefixDisplay = numbers,
                limitMaxScroll = limitMaxScroll,
                resetOffsetWhenRestart = false,
            }
        );
        // Six options in four slots, moved on by 4, leave e and f on the page. With limitMaxScroll
        // the offset stops at 6 - 4 = 2, which keeps the page full with c to f.
        list.Shift(TLW_ShiftInventory.ShiftNext, 4);
        Run.Frames();
        Assert.Equal(page, ShownOptions());
        Assert.False(list.CanBeShifted(TLW_ShiftInventory.ShiftNext));

        Run.ClickSlot(list, 1);
        // The key follows the numbering on show: 1 picks e under DisplayOrder but a under
        // GlobalOrder, where e is number 5. With no numbers it picks the first slot, c. The page
        // must survive the first choice, hence resetOffsetWhenRestart is false.
        Run.Press(Key.Alpha1);
        Run.Seconds(1);
        Assert.Equal(chosen, TakeNotes());
    }

    /// <summary>
    /// A fixed slot index counts through options that are off too: index 2 is c although a is off
    /// and c is the second one offered. An option that is off, or an index past the last one (5),
    /// shows nothing, and clicking there runs nothing.
    /// </summary>
    [Theory]
    [InlineData(ElementSlotMapping.FixedSlotIndex, 2, "c")]
    [InlineData(ElementSlotMapping.FixedOptionID, 'b', "b")]
    [InlineData(ElementSlotMapping.FixedOptionID, 'a', "")]
    [InlineData(ElementSlotMapping.FixedSlotIndex, 6, "")]
    public void A_fixed_element_shows_its_one_option_if_that_is_offered(
        ElementSlotMapping mapping,
        int optionToShow,
        string option
    )
    {
        _talk.options[0].isOn = false;
        MenuDialogList list = Open(
            MenuSource.FerrowUiPrefab,
            new MenuDialogList { elementSlotMapping = mapping, optionToShow = optionToShow }
        );
        Assert.Equal(option, ShownOptions());
        Run.ClickSlot(list);
        Assert.Equal(option, TakeNotes());
    }

    [Fact]
    public void Options_that_were_chosen_before_take_their_own_colour()
    {
        Color grey = new(0.5f, 0.5f, 0.5f);
        MenuDialogList list = Open(
            MenuSource.FerrowUiPrefab,
            new MenuDialogList { markAlreadyChosen = true, alreadyChosenFontColour = grey }
        );
        Run.ClickSlot(list, 1);
        Assert.Equal([false, true, false], list.uiSlots.Take(3).Select(slot => slot.uiButton!.Colors.Normal == grey));
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void Options_that_replace_the_shown_ones_appear_at_once(MenuSource source)
    {
        Open(source, new MenuDialogList());
        Conversation other = new GameObject("Other").Add<Conversation>();
        // The first conversation is still showing its options here, so a single frame has to be
        // enough to swap them.
        other.options = [new ButtonDialog(0, "yes", true), new ButtonDialog(1, "no", true)];
        other.Interact();
        Run.Frames();
        Assert.Equal("yes|no", ShownOptions());
    }

    private static string ShownOptions() => string.Join('|', TestMenus.ShownTexts());

    /// <summary>
    /// Returns the element of the menu that Add hands back, which is the one to click and inspect.
    /// The appear type has to be set on the definition before Add, and the menu must exist before
    /// the conversation starts.
    /// </summary>
    private MenuDialogList Open(MenuSource source, MenuDialogList element)
    {
        Menu definition = TestMenus.Define(source, element);
        definition.appearType = AppearType.DuringConversation;
        Menu menu = TestMenus.Add(definition);
        _talk.Interact();
        Run.Frames(2);
        return (MenuDialogList)menu.elements[0];
    }
}

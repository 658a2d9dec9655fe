/*
 * Checks that elements and menus sized by their content leave enough room for the text they show.
 * The tests put their data into the KickStarter managers, show a menu built from an element
 * definition, and then read back the rectangles that the layout produced. Widths are compared with
 * what the element's own style measures for LongName, heights with its font size. The upper end of
 * each range is the screen or the surrounding menu, so an element that spills out of its
 * surroundings fails too.
 */
namespace TLW.Tests;

public class AutomaticSizeTests
{
    private const string LongName = "A rather longer name than the first";

    [Theory]
    [InlineData("cycle")]
    [InlineData("item names")]
    [InlineData("items with pictures")]
    [InlineData("dialogue options with icons")]
    public void An_automatically_sized_slot_has_room_for_its_longest_text(string kind)
    {
        using var run = TestRun.Open("Yard");
        KickStarter.inventoryManager.items.Add(new InvItem { id = 0, label = "Key" });
        // The long name belongs to the second item while the test measures slot 0, which shows
        // "Key". The slot is wide enough only if its width comes from the longest text of the
        // whole list.
        KickStarter.inventoryManager.items.Add(new InvItem { id = 1, label = LongName });
        KickStarter.runtimeInventory.Add(0);
        KickStarter.runtimeInventory.Add(1);
        Conversation conversation = new GameObject("Conversation").Add<Conversation>();
        conversation.options = [new ButtonDialog { ID = 1, label = LongName }];
        (MenuElement definition, bool hasIcon) = kind switch
        {
            "cycle" => (new MenuCycle { optionsArray = ["One", LongName] }, false),
            "item names" => (new MenuInventoryBox { displayType = ConversationDisplayType.TextOnly }, false),
            "items with pictures" => (new MenuInventoryBox { displayType = ConversationDisplayType.IconAndText }, true),
            _ => ((MenuElement)new MenuDialogList { displayType = ConversationDisplayType.IconAndText }, true),
        };
        Menu menu = TestMenus.Add(TestMenus.Define(MenuSource.Talewright, definition));
        MenuElement element = menu.elements[0];
        (element as MenuDialogList)?.OverrideConversation = conversation;

        menu.TurnOn(false);

        Rect slot = element.GetSlotRectRelative(0);
        // A picture takes a square as wide as the slot is high, so a slot of 300 by 40 leaves 260
        // for the text.
        float roomForText = slot.Width - (hasIcon ? slot.Height : 0);
        Assert.InRange(roomForText, element.GetStyle(false).Measure(LongName).X, TLWScreen.width);
    }

    [Theory]
    [InlineData("button", false)]
    [InlineData("button", true)]
    [InlineData("toggle", false)]
    [InlineData("toggle", true)]
    public void An_open_menu_makes_room_for_a_new_text(string kind, bool isTranslation)
    {
        using var run = TestRun.Open("Yard");
        KickStarter.speechManager.Languages = [new("English", false, "", ""), new("German", false, "", "")];
        KickStarter.speechManager.lines =
        [
            new()
            {
                // The ID links this line to the element below. The first entry of translationText
                // belongs to language 1, because language 0 uses the text itself.
                lineID = 7,
                text = "Go",
                translationText = [LongName],
            },
        ];
        KickStarter.runtimeLanguages.TransferFromManager();
        MenuElement definition = kind == "button" ? new MenuButton { label = "Go" } : new MenuToggle { label = "Go" };
        definition.lineID = 7;
        Menu menu = run.ShowMenu(MenuSource.Talewright, definition);

        if (isTranslation)
            Options.SetLanguage(1);
        else
            menu.elements[0].OverrideLabel(LongName);
        // The menu was laid out for "Go" and is still open, so a frame has to pass before its size
        // can reflect the new text.
        run.Frames();

        float textWidth = menu.elements[0].GetStyle(false).Measure(LongName).X;
        Assert.InRange(menu.elements[0].GetSize().X, textWidth, menu.GetRect().Width);
    }

    [Fact]
    public void A_menu_grows_with_the_rows_of_a_subtitle_that_scrolls_in()
    {
        using var run = TestRun.Open("Yard");
        KickStarter.speechManager.scrollNarration = true;
        MenuLabel definition = new()
        {
            labelType = TLW_LabelType.DialogueLine,
            sizeType = TLW_SizeType.Manual,
            slotSize = new Vector2(20, 3),
        };
        Menu menu = run.ShowMenu(MenuSource.Talewright, definition);

        // Four copies joined by spaces make 143 characters, far too many for one row of the narrow
        // slot.
        Speech speech = KickStarter.dialog.StartDialog(null, string.Join(' ', Enumerable.Repeat(LongName, 4)))!;
        run.Until(() => !speech.IsScrolling(), 10);

        MenuElement label = menu.elements[0];
        // The manual height covers much less than this text, so at least three font sizes of
        // height show that rows were added, and the menu must have grown along with them.
        Assert.InRange(label.GetSize().Y, 3 * label.GetFontSize(), menu.GetRect().Height);
    }
}

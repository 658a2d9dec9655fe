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
        float roomForText = slot.Width - (hasIcon ? slot.Height : 0);
        Assert.InRange(roomForText, element.GetStyle(false).Measure(LongName).X, TLWScreen.width);
    }
}

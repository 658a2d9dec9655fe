/*
 * Fills the running game with one cursor icon, two coins and a conversation of two options, then
 * builds the gallery menus from content and turns them on. It writes to the managers in
 * KickStarter, so a run must be open before Show is called.
 */
namespace TLW.Tests;

/// <summary>Shows every element kind side by side, framework-drawn and on a canvas, from the files in Content/Menus.</summary>
public static class MenuGallery
{
    public static void Show()
    {
        KickStarter.cursorManager.cursorIcons = [new CursorIcon { id = 0, label = "Use" }];
        for (int id = 0; id < 2; id++)
        {
            KickStarter.inventoryManager.items.Add(
                new InvItem
                {
                    id = id,
                    label = "Coin",
                    tex = Assets.Find<Texture>("Menus/Coin"),
                }
            );
            KickStarter.runtimeInventory.Add(id);
        }
        Conversation conversation = new GameObject("Conversation").Add<Conversation>();
        conversation.options =
        [
            new ButtonDialog { ID = 1, label = "Who are you?" },
            new ButtonDialog { ID = 2, label = "Goodbye." },
        ];

        KickStarter.playerMenus.RebuildMenus(Assets.Find<MenuManager>("Menus/Gallery"));
        foreach (Menu menu in PlayerMenus.GetMenus())
        {
            // Gives the list options to show without a conversation being started. Single throws
            // unless the menu holds exactly one dialogue list.
            menu.elements.OfType<MenuDialogList>().Single().OverrideConversation = conversation;
            menu.TurnOn();
        }
    }
}

/*
 * Binds a menu name and opens that menu through RuntimeMenu, the counterpart of MenuCommand, which
 * refuses to show or hide modal menus.
 */
namespace Corvel;

/// <summary><c>$navigateTo(menu)</c> opens a modal menu on top of the navigation history.</summary>
public sealed class NavigateToCommand : InkCommand
{
    private MenuName _menu;

    protected override void BindInk()
    {
        _menu = NextEnum<MenuName>();
        // A runtime value is not settled at binding, so only a fixed name is checked.
        if (!isLastParamRuntimeValue && !MenuUtils.ModalMenus.Contains(_menu))
            throw new InkException($"Menu \"{_menu}\" is not a modal menu and must be handled using MenuCommand");
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeMenu.NavigateTo(MenuUtils.GetMenu(_menu));
        return defaultPauseTime;
    }
}

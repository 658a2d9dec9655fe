namespace Corvel;

/// <summary><c>$menu(Show|Hide|Lock|Unlock, menu, [useTransition], [async])</c> turns a menu on or off.</summary>
public sealed class MenuCommand : InkCommand
{
    public enum MenuState
    {
        Show,
        Hide,

        /// <summary>Hides the menu and keeps it from being shown.</summary>
        Lock,

        /// <summary>Lifts the lock. A manual menu stays hidden until it is shown.</summary>
        Unlock,
    }

    private MenuState _menuState;
    private MenuName _menu;
    private bool _useTransition;

    protected override void BindInk()
    {
        _menuState = NextEnum<MenuState>();
        _menu = NextEnum<MenuName>();
        _useTransition = NextBool(throwOnFail: false) ?? true;
        isAsync = NextAsync();

        // The navigation history would not know of the change.
        if (_menuState is MenuState.Show or MenuState.Hide && MenuUtils.ModalMenus.Contains(_menu))
            throw new InkException($"Menu \"{_menu}\" is a modal menu and must be handled using NavigateToCommand");
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        string title = MenuUtils.GetMenu(_menu).title;
        ActionMenuState change = _menuState is MenuState.Show or MenuState.Unlock
            ? ActionMenuState.CreateNew_TurnOnMenu(title, unlockMenu: _menuState == MenuState.Unlock, _useTransition, !isAsync)
            : ActionMenuState.CreateNew_TurnOffMenu(title, lockMenu: _menuState == MenuState.Lock, _useTransition, !isAsync);
        return Queue(inkAction, change);
    }
}

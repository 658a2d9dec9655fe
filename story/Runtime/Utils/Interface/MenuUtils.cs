/*
 * Looks menus and elements up by the text of their names; the MenuName overloads convert the
 * enumeration value with ToString, so its members must be spelt like the menus. Typed look-ups go
 * through the untyped one and then check the element's class. Nothing is cached, so each call asks
 * the framework again.
 */
namespace Corvel;

/// <summary>Finds the framework's menus and their elements by name, with errors that name what is missing.</summary>
public static class MenuUtils
{
    /// <summary>The menus that take part in the navigation history.</summary>
    public static readonly MenuName[] ModalMenus =
    [
        MenuName.Main,
        MenuName.Pause,
        MenuName.Document,
        MenuName.Save,
        MenuName.Load,
        MenuName.Options,
        MenuName.Language,
    ];

    /// <summary>
    /// The null-forgiving mark relies on throwIfNull being true by default.
    /// </summary>
    public static Menu GetMenu(MenuName menu) => GetMenuByName(menu)!;

    public static Menu? GetMenuByName(MenuName menuName, bool throwIfNull = true) =>
        GetMenuByName(menuName.ToString(), throwIfNull);

    public static Menu? GetMenuByName(string menuName, bool throwIfNull = true)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(menuName);
        // Outside play the framework is not asked and the menu counts as missing, so the default
        // call then ends in the error as well. Pass false where a missing menu is acceptable.
        return (App.IsPlaying ? PlayerMenus.GetMenuWithName(menuName) : null)
            ?? Find.Miss<Menu>(throwIfNull, $"Menu '{menuName}' not found");
    }

    public static MenuElement GetMenuElementByName(string elementName, string menuName)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(elementName);
        ArgumentException.ThrowIfNullOrWhiteSpace(menuName);
        return PlayerMenus.GetElementWithName(menuName, elementName)
            ?? throw new InvalidOperationException($"Menu element '{elementName}' not found in menu '{menuName}'");
    }

    /// <summary>
    /// A missing element and one of the wrong class raise different exceptions:
    /// InvalidOperationException from the untyped look-up, InvalidCastException from here.
    /// </summary>
    public static T GetMenuElementByName<T>(string elementName, string menuName)
        where T : MenuElement =>
        GetMenuElementByName(elementName, menuName) as T
        ?? throw new InvalidCastException($"Menu element '{elementName}' in menu '{menuName}' is no {typeof(T).Name}");

    public static T GetMenuElementByName<T>(string elementName, MenuName menu)
        where T : MenuElement => GetMenuElementByName<T>(elementName, menu.ToString());

    public static MenuButton GetMenuButton(string elementName, MenuName menu) =>
        GetMenuElementByName<MenuButton>(elementName, menu);

    /// <summary>
    /// Includes elements of classes derived from T, and gives an empty array when the menu has
    /// none.
    /// </summary>
    public static T[] GetMenuElementsByType<T>(string menuName)
        where T : MenuElement => [.. GetMenuByName(menuName)!.elements.OfType<T>()];

    /// <summary>
    /// The result must equal the name of the button in the InGame menu: player 2 gives
    /// "SwitchToPlayer2".
    /// </summary>
    public static string GetSwitchPlayerButtonName(int playerId) => $"SwitchToPlayer{playerId}";

    public static MenuButton GetSwitchPlayerButton(int playerId) =>
        GetMenuButton(GetSwitchPlayerButtonName(playerId), MenuName.InGame);

    /// <summary>
    /// A menu that is fading out does not count here unless IsOn still reports it; use
    /// IsShowingOrFadingOut to include it.
    /// </summary>
    public static bool IsShowing(Menu menu) => menu.IsOn() || menu.IsFadingIn();

    public static bool IsShowingOrFadingOut(Menu menu) => IsShowing(menu) || menu.IsFadingOut();
}

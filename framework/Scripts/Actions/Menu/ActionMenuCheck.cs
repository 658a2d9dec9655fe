/*
 * Tests one yes-or-no fact about a menu or an element of it, looking both up by name at the moment
 * of the check. AssignValues must run first: it resolves the names from the parameters and stores
 * token-converted copies, and CheckCondition reads only those copies.
 */
namespace TLW;

/// <summary>Checks whether a menu is visible or locked, or whether one of its elements is visible.</summary>
public class ActionMenuCheck : ActionCheck
{
    public MenuCheckType checkType;
    public string menuToCheck = "";
    public int menuToCheckParameterID = -1;
    public string elementToCheck = "";
    public int elementToCheckParameterID = -1;

    /// <summary>
    /// Kept apart from the public fields so that the tokens in those stay unconverted, and the next
    /// AssignValues can convert them afresh.
    /// </summary>
    private string _menuToCheck = "";
    private string _elementToCheck = "";

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Check state";
    public override string Description => "Checks the visibility or lock of a menu, or the visibility of an element.";

    /// <summary>
    /// Leaves checkType at its default, so MenuIsVisible has to stay the enum's zero value.
    /// </summary>
    public static ActionMenuCheck CreateNew_MenuIsOn(string menuName) => new() { menuToCheck = menuName };

    public static ActionMenuCheck CreateNew_MenuIsLocked(string menuName) =>
        new() { checkType = MenuCheckType.MenuIsLocked, menuToCheck = menuName };

    public static ActionMenuCheck CreateNew_ElementIsVisible(string menuName, string elementName) =>
        new()
        {
            checkType = MenuCheckType.ElementIsVisible,
            menuToCheck = menuName,
            elementToCheck = elementName,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuToCheck = AssignString(parameters, menuToCheckParameterID, menuToCheck);
        elementToCheck = AssignString(parameters, elementToCheckParameterID, elementToCheck);
        _menuToCheck = ConvertTokens(menuToCheck, parameters);
        _elementToCheck = ConvertTokens(elementToCheck, parameters);
    }

    /// <summary>
    /// A menu that isn't found fails the check whatever checkType is. The last arm also fails when
    /// the element isn't found, and it reads the element's own IsVisible without asking
    /// menu.IsVisible().
    /// </summary>
    public override bool CheckCondition() =>
        PlayerMenus.GetMenuWithName(_menuToCheck) is { } menu
        && checkType switch
        {
            MenuCheckType.MenuIsVisible => menu.IsVisible(),
            MenuCheckType.MenuIsLocked => menu.isLocked,
            _ => menu.GetElementWithName(_elementToCheck) is { IsVisible: true },
        };
}

public enum MenuCheckType
{
    MenuIsVisible,
    MenuIsLocked,
    ElementIsVisible,
}

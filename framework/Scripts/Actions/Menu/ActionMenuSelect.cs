/*
 * Picks an element and slot of a menu, makes it the menu's selection and, if asked, clicks it. The
 * target comes either from the element name and slot index or, with selectFirstVisible, from
 * FindFirstSlot. When the menu or the element can't be found, Run ends without a warning.
 */
namespace TLW;

/// <summary>Selects a slot of a menu for keyboard and controller navigation, and can click it.</summary>
public class ActionMenuSelect : Action
{
    public string menuName = "";
    public int menuNameParameterID = -1;
    public string elementName = "";
    public int elementNameParameterID = -1;
    public int slotIndex;
    public int slotIndexParameterID = -1;
    public bool selectFirstVisible;
    public bool simulateClick;

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Select element";
    public override string Description => "Selects an element of a menu, and can click it.";
    /// <summary>
    /// A repeat while skipping would click the element a second time, whereas selecting it again
    /// does no more than select it.
    /// </summary>
    public override bool RepeatsWhenSkipped => !simulateClick;

    /// <summary>
    /// Without an element name the first visible slot is used, and slotIndex is then ignored.
    /// </summary>
    public static ActionMenuSelect CreateNew(string menuName, string elementName = "", int slotIndex = 0) =>
        new()
        {
            menuName = menuName,
            elementName = elementName,
            slotIndex = slotIndex,
            selectFirstVisible = elementName.Length == 0,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuName = AssignString(parameters, menuNameParameterID, menuName);
        elementName = AssignString(parameters, elementNameParameterID, elementName);
        slotIndex = AssignInteger(parameters, slotIndexParameterID, slotIndex);
    }

    public override float Run()
    {
        if (PlayerMenus.GetMenuWithName(menuName) is not { } menu)
            return 0;
        (MenuElement? element, int slot) = selectFirstVisible
            ? FindFirstSlot(menu)
            : (menu.GetElementWithName(elementName), slotIndex);
        if (element == null)
            return 0;
        menu.Select(element, slot);
        if (simulateClick)
            PlayerMenus.SimulateClick(menuName, element, slot);
        return 0;
    }

    /// <summary>
    /// Menus that don't use Ferrow UI give their first visible element in list order, at slot 0.
    /// For the others the menu names a widget, which is traced back to its element and slot; if
    /// either step finds nothing, the element is null and Run stops.
    /// </summary>
    private static (MenuElement? Element, int Slot) FindFirstSlot(Menu menu)
    {
        if (!menu.IsFerrowUI())
            return (menu.elements.Find(static element => element.IsVisible), 0);
        if (menu.GetObjectToSelect() is { } widget && menu.GetElementWithGameObject(widget) is { } owner)
            return (owner, owner.GetSlotIndex(widget));
        return (null, 0);
    }
}

/*
 * Looks up an element by menu and element name and compares its numSlots with a number through
 * IntCondition. AssignValues resolves both names and the number first, and CheckCondition reads
 * the slot count afresh each time it is called.
 */
namespace TLW;

/// <summary>Compares the number of slots that a menu element shows with a number.</summary>
public class ActionMenuSlotCheck : ActionCheck
{
    public string menuToCheck = "";
    public int menuToCheckParameterID = -1;
    public string elementToCheck = "";
    public int elementToCheckParameterID = -1;
    public int numToCheck;
    public int numToCheckParameterID = -1;
    public IntCondition intCondition;

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Check num slots";
    public override string Description => "Checks how many slots a menu element has.";

    public static ActionMenuSlotCheck CreateNew(
        string menuName,
        string elementName,
        int numSlots,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            menuToCheck = menuName,
            elementToCheck = elementName,
            numToCheck = numSlots,
            intCondition = condition,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuToCheck = AssignString(parameters, menuToCheckParameterID, menuToCheck);
        elementToCheck = AssignString(parameters, elementToCheckParameterID, elementToCheck);
        numToCheck = AssignInteger(parameters, numToCheckParameterID, numToCheck);
    }

    /// <summary>
    /// A missing element fails the check under every condition, NotEqualTo included. The slot count
    /// is the left operand: with 3 slots and numToCheck 5, the comparison is of 3 with 5.
    /// </summary>
    public override bool CheckCondition() =>
        PlayerMenus.GetElementWithName(menuToCheck, elementToCheck) is { } element
        && intCondition.Holds(element.numSlots, numToCheck);
}

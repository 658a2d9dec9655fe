/*
 * Counts an item in a container and turns the count into a yes or no. AssignValues picks the
 * container, either the open one or the resolved reference, and CheckCondition counts in it. The
 * open container is captured during AssignValues, so one that is opened later is not seen until
 * the next call.
 */
namespace TLW;

/// <summary>Checks whether a container holds an item, or how many of it.</summary>
public class ActionContainerCheck : ActionCheck
{
    public bool useActive; // the container that is open
    public Container? container;
    public int constantID;
    public int parameterID = -1;

    public int invID;
    public int invParameterID = -1;
    public bool doCount;
    public int intValue = 1;
    public IntCondition intCondition;

    private Container? _runtimeContainer;

    public override ActionCategory Category => ActionCategory.Container;
    public override string Title => "Check";
    public override string Description => "Checks whether a container holds an item.";

    public static ActionContainerCheck CreateNew(Container containerToCheck, int itemID) =>
        new() { container = containerToCheck, invID = itemID };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, invParameterID, invID);
        _runtimeContainer = useActive
            ? KickStarter.playerInput.activeContainer
            : AssignFile(parameters, parameterID, constantID, container);
    }

    public override bool CheckCondition()
    {
        // Without a container the answer is false, even for a condition such as LessThan that a
        // count of 0 might meet.
        if (!_runtimeContainer.Alive())
            return false;
        int count = _runtimeContainer.GetCount(invID);
        // With 3 held, intValue 1 and the default EqualTo, doCount gives false, while the plain
        // test gives true.
        return doCount ? intCondition.Holds(count, intValue) : count > 0;
    }
}

/*
 * Answers yes or no from what players carry. CheckCondition first gets a count, either over all
 * players or for one owner, and then compares it with intValue or just asks whether it is above
 * zero. AssignValues has to run before that, since it puts the parameters' values into invID and
 * intValue. Upgrade moves the older setPlayer flag into playerToCheck, which is the field the
 * counting reads.
 */
namespace TLW;

/// <summary>Checks whether a player carries an item, or how many slots are filled.</summary>
public class ActionInventoryCheck : ActionCheck
{
    public enum InvCheckType
    {
        CarryingSpecificItem,
        NumberOfItemsCarrying,
    }

    public enum PlayerToCheck
    {
        Active,
        Specific,
        Any,
    }

    public InvCheckType invCheckType;
    public int invID;
    public int parameterID = -1;
    public bool checkNumberInCategory;
    public int categoryIDToCheck;

    public bool doCount;
    public int intValue = 1;
    public int intValueParameterID = -1;
    public IntCondition intCondition;

    public PlayerToCheck playerToCheck;
    public int playerID;
    public bool setPlayer; // legacy form of playerToCheck

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Check";
    public override string Description => "Checks what the player is carrying.";

    public static ActionInventoryCheck CreateNew_CarryingSpecificItem(int itemID) => new() { invID = itemID };

    public static ActionInventoryCheck CreateNew_NumberOfItemsCarrying(
        int numItems,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            invCheckType = InvCheckType.NumberOfItemsCarrying,
            intValue = numItems,
            intCondition = condition,
        };

    public override void Upgrade()
    {
        // The flag is cleared after the conversion, so a repeated Upgrade cannot overwrite a
        // playerToCheck that was chosen since.
        if (setPlayer)
            playerToCheck = PlayerToCheck.Specific;
        setPlayer = false;
        base.Upgrade();
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, parameterID, invID);
        intValue = AssignInteger(parameters, intValueParameterID, intValue);
    }

    public override bool CheckCondition()
    {
        int count = playerToCheck == PlayerToCheck.Any ? CountForAllPlayers() : CountForOnePlayer();
        // Without doCount, a specific item passes as soon as one unit is held. With 2 units held,
        // an intValue of 3 and EqualTo, the check fails if doCount is on and passes if it is off.
        bool compares = doCount || invCheckType == InvCheckType.NumberOfItemsCarrying;
        return compares ? intCondition.Holds(count, intValue) : count > 0;
    }

    private int CountForAllPlayers()
    {
        RuntimeInventory inventory = KickStarter.runtimeInventory;
        if (invCheckType == InvCheckType.CarryingSpecificItem)
            return inventory.GetCountFromAllPlayers(invID);
        return checkNumberInCategory
            ? inventory.GetNumberOfItemsCarriedInCategoryByAllPlayers(categoryIDToCheck)
            : inventory.GetNumberOfItemsCarriedByAllPlayers();
    }

    private int CountForOnePlayer()
    {
        RuntimeInventory inventory = KickStarter.runtimeInventory;
        // Unless the inventories are kept per player, playerID is ignored and -1 is passed, so
        // Specific then gives the same result as Active.
        int owner = playerToCheck == PlayerToCheck.Specific && PlayerInventories.IsPerPlayer ? playerID : -1;
        if (invCheckType == InvCheckType.CarryingSpecificItem)
            return inventory.GetCount(invID, owner);
        return checkNumberInCategory
            ? inventory.GetNumberOfItemsCarriedInCategory(categoryIDToCheck, owner)
            : inventory.GetNumberOfItemsCarried(owner);
    }
}

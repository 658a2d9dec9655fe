/*
 * Tests the selected item, or with includeLast the one selected last, against an item ID or a
 * category, or tests that nothing is selected. AssignValues must come first: it resolves invID and
 * looks up the parameter that CheckCondition writes to. That write happens before the test and
 * whatever its outcome, so evaluating the condition also changes a parameter.
 */
namespace TLW;

/// <summary>Checks which item is selected.</summary>
public class ActionInventoryCheckSelected : ActionCheck
{
    public enum SelectedCheckMethod
    {
        SpecificItem,
        InSpecificCategory,
        NoneSelected,
    }

    public SelectedCheckMethod selectedCheckMethod;
    public int invID;
    public int parameterID = -1;
    public int binID;
    public bool includeLast; // checks the item that was selected last, even when it no longer is
    public bool checkNothing; // legacy form of NoneSelected

    /// <summary>An inventory-item parameter that receives the selected item's ID.</summary>
    public int selectedItemParameterID = -1;

    /// <summary>
    /// Looked up by AssignValues. While it is null or of a type other than InventoryItem,
    /// CheckCondition writes nothing.
    /// </summary>
    private ActionParameter? _selectedItemParameter;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Check selected";
    public override string Description => "Checks which inventory item is selected.";

    public static ActionInventoryCheckSelected CreateNew_SpecificItem(int itemID, bool includeLastSelected = false) =>
        new() { invID = itemID, includeLast = includeLastSelected };

    public static ActionInventoryCheckSelected CreateNew_InSpecificCategory(int categoryID, bool includeLastSelected = false) =>
        new()
        {
            selectedCheckMethod = SelectedCheckMethod.InSpecificCategory,
            binID = categoryID,
            includeLast = includeLastSelected,
        };

    public static ActionInventoryCheckSelected CreateNew_NoneSelected() =>
        new() { selectedCheckMethod = SelectedCheckMethod.NoneSelected };

    public override void Upgrade()
    {
        // The old flag wins over the stored method, and is then cleared so that a later Upgrade
        // leaves the method alone.
        if (checkNothing)
            selectedCheckMethod = SelectedCheckMethod.NoneSelected;
        checkNothing = false;
        base.Upgrade();
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, parameterID, invID);
        _selectedItemParameter = GetParameterWithID(parameters, selectedItemParameterID);
    }

    public override bool CheckCondition()
    {
        RuntimeInventory inventory = KickStarter.runtimeInventory;
        // Receives the current selection even when includeLast makes the test look at an earlier
        // item. With nothing selected it becomes -1.
        if (_selectedItemParameter is { parameterType: ParameterType.InventoryItem })
            _selectedItemParameter.SetValue(inventory.SelectedItem?.id ?? -1);

        InvItem? item = includeLast ? inventory.LastSelectedItem : inventory.SelectedItem;
        // A null item fails both the item and the category test, because a missing ID equals no
        // number. The last case looks at the current selection and not at item, so includeLast has
        // no effect on it.
        return selectedCheckMethod switch
        {
            SelectedCheckMethod.SpecificItem => item?.id == invID,
            SelectedCheckMethod.InSpecificCategory => item?.binID == binID
                && KickStarter.inventoryManager.IsInItemsCategory(binID),
            _ => inventory.SelectedItem == null,
        };
    }
}

/*
 * Either works out the output of crafting elements or takes their ingredients back, as
 * craftingMethod says. Run sends creation to the menus and clearing to the runtime inventory, and
 * specificElement narrows both to the one element named by menuName and elementName. AssignValues
 * fills in those names from parameters, so it has to run before Run.
 */
namespace TLW;

/// <summary>Returns crafting ingredients to the player, or shows what they make in the output slots.</summary>
public class ActionInventoryCrafting : Action
{
    public enum ActionCraftingMethod
    {
        ClearRecipe,
        CreateRecipe,
    }

    public ActionCraftingMethod craftingMethod;

    public bool specificElement; // instead of every crafting element
    public string menuName = "";
    public int menuNameParameterID = -1;
    public string elementName = "";
    public int elementNameParameterID = -1;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Crafting";
    public override string Description => "Clears the crafting ingredients or creates their recipe.";
    public override bool RepeatsWhenSkipped => false;

    public static ActionInventoryCrafting CreateNew(ActionCraftingMethod craftingMethod) =>
        new() { craftingMethod = craftingMethod };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuName = AssignString(parameters, menuNameParameterID, menuName);
        elementName = AssignString(parameters, elementNameParameterID, elementName);
    }

    public override float Run()
    {
        // The names are read just when specificElement is on; otherwise both methods act without
        // them.
        if (craftingMethod == ActionCraftingMethod.CreateRecipe)
            CreateRecipe();
        else if (specificElement)
            KickStarter.runtimeInventory.RemoveRecipe(menuName, elementName);
        else
            KickStarter.runtimeInventory.RemoveRecipes();
        return 0;
    }

    /// <summary>
    /// The type pattern fails for a missing element as well as for one that is not a MenuCrafting,
    /// so the warning covers both cases and no output is set.
    /// </summary>
    private void CreateRecipe()
    {
        if (!specificElement)
            PlayerMenus.CreateRecipe();
        else if (PlayerMenus.GetElementWithName(menuName, elementName) is MenuCrafting crafting)
            crafting.SetOutput();
        else
            LogWarning($"Cannot find the crafting element '{elementName}' in the Menu '{menuName}'.");
    }
}

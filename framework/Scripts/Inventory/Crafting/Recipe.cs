namespace TLW;

/// <summary>What follows when the player takes a crafted item.</summary>
public enum OnCreateRecipe
{
    JustMoveToInventory,
    SelectItem,
    RunActionList,
}

/// <summary>A crafting recipe: the ingredients that make an item.</summary>
public class Recipe
{
    public string label = "";
    public int id;
    public List<Ingredient> ingredients = [];
    public int resultID;
    public bool useSpecificSlots;
    public OnCreateRecipe onCreateRecipe;

    /// <summary>Runs when the result is taken, with <see cref="OnCreateRecipe.RunActionList"/>.</summary>
    public ActionListAsset? invActionList;

    /// <summary>Runs when the result appears in the output slot.</summary>
    public ActionListAsset? actionListOnCreate;

    public Recipe() { }

    /// <summary>A new recipe for a list whose recipes have the given IDs.</summary>
    public Recipe(int[] idArray)
    {
        id = NewID.For(idArray);
        label = $"Recipe {id + 1}";
    }

    /// <summary>Whether the collection holds all the ingredients and nothing else.</summary>
    public bool CanBeCrafted(InvCollection collection)
    {
        if (
            ingredients.Count == 0
            || !collection.Stacks.All(stack => ingredients.Exists(ingredient => ingredient.itemID == stack.itemID))
        )
            return false;
        return useSpecificSlots ? FillsSpecificSlots(collection) : HasEnoughOfEach(collection);
    }

    /// <summary>An item that is listed twice is needed twice.</summary>
    private bool HasEnoughOfEach(InvCollection collection) =>
        ingredients
            .GroupBy(static ingredient => ingredient.itemID)
            .All(item => collection.GetCount(item.Key) >= item.Sum(static ingredient => ingredient.Amount));

    private bool FillsSpecificSlots(InvCollection collection)
    {
        int slotCount = Math.Max(collection.invInstances.Count, ingredients.Max(static ingredient => ingredient.slotNumber));
        return slotCount > 0
            && Enumerable.Range(0, slotCount).All(index => FitsSlot(collection.GetInstanceAtIndex(index), index));
    }

    private bool FitsSlot(InvInstance? stack, int index)
    {
        Ingredient? wanted = ingredients.Find(ingredient => ingredient.CraftingIndex == index);
        if (wanted == null)
            return stack == null;
        return stack != null && stack.itemID == wanted.itemID && stack.count >= wanted.Amount;
    }
}

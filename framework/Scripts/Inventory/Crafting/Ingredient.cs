namespace TLW;

/// <summary>An item that a recipe uses up.</summary>
public class Ingredient
{
    public int itemID;
    public int amount = 1;

    /// <summary>Counted from 1; only for recipes that use specific slots.</summary>
    public int slotNumber = 1;

    public int CraftingIndex => slotNumber - 1;
    public int Amount => KickStarter.inventoryManager.GetItem(itemID) is { canCarryMultiple: true } ? amount : 1;
}

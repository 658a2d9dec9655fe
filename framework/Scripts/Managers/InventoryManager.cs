namespace TLW;

/// <summary>The game's items, recipes, documents and objectives.</summary>
public class InventoryManager : DataAsset
{
}

namespace TLW;

/// <summary>Whether an item has one interaction or several.</summary>
public enum InventoryInteractions
{
    Multiple,
    Single,
}

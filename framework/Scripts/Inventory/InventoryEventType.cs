namespace TLW;

/// <summary>What happened to an inventory item.</summary>
public enum InventoryEventType
{
    Add,
    Remove,
    Select,
    Deselect,
}

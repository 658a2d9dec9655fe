/*
 * Runs the action list when a matching item is placed in the scene, and hands on both the item's
 * ID and the new object.
 */
namespace TLW;

/// <summary>An item is placed in the scene as an object.</summary>
public class EventInventorySpawn : EventBase
{
    public int itemID = -1;

    public override string EventName => "OnInventorySpawn";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.InventoryItem, "Inventory item"), new(ParameterType.GameObject, "Spawned object")];

    public override void Register() => EventManager.OnInventorySpawn += OnInventorySpawn;

    public override void Unregister() => EventManager.OnInventorySpawn -= OnInventorySpawn;

    private void OnInventorySpawn(InvInstance item, SceneItem sceneItem)
    {
        // The condition tests the item, not the object that represents it in the scene.
        if (Matches(itemID, item.ItemID))
            Run(item.ItemID, sceneItem.GameObject);
    }
}

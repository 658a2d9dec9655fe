/*
 * Runs the action list when an item enters or leaves a container, as addRemove chooses. The
 * condition concerns the container alone, so whichever item is moved counts, and its ID is handed
 * on with the container.
 */
namespace TLW;

/// <summary>An item is put into a container, or taken out.</summary>
public class EventContainerAddRemove : EventBase
{
    public AddRemove addRemove;
    public Container? container;

    public override string EventName => addRemove == AddRemove.Add ? "OnContainerAdd" : "OnContainerRemove";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.GameObject, "Container"), new(ParameterType.InventoryItem, "Inventory item")];

    public override void Register()
    {
        EventManager.OnContainerAdd += OnContainerAdd;
        EventManager.OnContainerRemove += OnContainerRemove;
    }

    public override void Unregister()
    {
        EventManager.OnContainerAdd -= OnContainerAdd;
        EventManager.OnContainerRemove -= OnContainerRemove;
    }

    private void OnContainerAdd(Container changed, InvInstance item)
    {
        // The item goes out as a plain int; Run assigns it only if the asset's parameter is of the
        // InventoryItem type declared above.
        if (addRemove == AddRemove.Add && Matches(container, changed))
            Run(changed.GameObject, item.ItemID);
    }

    private void OnContainerRemove(Container changed, InvInstance item)
    {
        if (addRemove == AddRemove.Remove && Matches(container, changed))
            Run(changed.GameObject, item.ItemID);
    }
}

/*
 * Runs the action list when the player uses a hotspot that passes the condition, and hands on the
 * hotspot and the icon it was used with.
 */
namespace TLW;

/// <summary>The player interacts with a hotspot.</summary>
public class EventHotspotInteract : EventBase
{
    public Hotspot? hotspot;

    public override string EventName => "OnHotspotInteract";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.GameObject, "Hotspot"), new(ParameterType.Integer, "Icon ID")];

    public override void Register() => EventManager.OnHotspotInteract += OnHotspotInteract;

    public override void Unregister() => EventManager.OnHotspotInteract -= OnHotspotInteract;

    private void OnHotspotInteract(Hotspot used, Button? button)
    {
        // An interaction without a button is reported with icon ID -1.
        if (Matches(hotspot, used))
            Run(used.GameObject, button?.iconID ?? -1);
    }
}

/*
 * Runs the action list when a matching hotspot is selected or deselected, and hands that hotspot
 * on. Both events are subscribed together, and onSelect is tested on arrival, so exactly one of
 * the two handlers can run the list.
 */
namespace TLW;

/// <summary>A hotspot is selected or deselected.</summary>
public class EventHotspotSelect : EventBase
{
    /// <summary>
    /// False stands for deselection, which is what a new instance listens to.
    /// </summary>
    public bool onSelect;
    public Hotspot? hotspot;

    public override string EventName => onSelect ? "OnHotspotSelect" : "OnHotspotDeselect";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Hotspot")];

    public override void Register()
    {
        EventManager.OnHotspotSelect += OnHotspotSelect;
        EventManager.OnHotspotDeselect += OnHotspotDeselect;
    }

    public override void Unregister()
    {
        EventManager.OnHotspotSelect -= OnHotspotSelect;
        EventManager.OnHotspotDeselect -= OnHotspotDeselect;
    }

    private void OnHotspotSelect(Hotspot changed)
    {
        if (onSelect && Matches(hotspot, changed))
            Run(changed.GameObject);
    }

    private void OnHotspotDeselect(Hotspot changed)
    {
        if (!onSelect && Matches(hotspot, changed))
            Run(changed.GameObject);
    }
}

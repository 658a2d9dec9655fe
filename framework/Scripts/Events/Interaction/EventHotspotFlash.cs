/*
 * Runs the action list at each flash of the hotspots, with no condition to test and no values to
 * hand on.
 */
namespace TLW;

/// <summary>All hotspots are flashed.</summary>
public class EventHotspotFlash : EventBase
{
    public override string EventName => "OnHotspotsFlash";

    public override void Register() => EventManager.OnHotspotsFlash += OnHotspotsFlash;

    public override void Unregister() => EventManager.OnHotspotsFlash -= OnHotspotsFlash;

    private void OnHotspotsFlash() => Run();
}

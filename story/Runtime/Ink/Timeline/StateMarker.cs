/*
 * Applies the three lists one after the other when TimelineMarkerReciever hands over a passed
 * marker, so a later list acts on the state that the earlier ones left.
 */
namespace Corvel;

/// <summary>Turns hotspots on, then off, then over, by the names of their objects.</summary>
public sealed class StateMarker : CustomTimelineMarker
{
    public List<string>? hotspotsToTurnOn;
    public List<string>? hotspotsToTurnOff;
    public List<string>? hotspotsToFlip;

    public static void OnNotify(StateMarker marker)
    {
        foreach (Hotspot hotspot in FindHotspots(marker.hotspotsToTurnOn))
            hotspot.TurnOn(manualSet: true);
        foreach (Hotspot hotspot in FindHotspots(marker.hotspotsToTurnOff))
            hotspot.TurnOff(manualSet: true);
        foreach (Hotspot hotspot in FindHotspots(marker.hotspotsToFlip))
        {
            if (hotspot.IsOn())
                hotspot.TurnOff(manualSet: true);
            else
                hotspot.TurnOn(manualSet: true);
        }
    }

    /// <summary>
    /// A null list gives no hotspots. The query is lazy, so each name is looked up just before its
    /// hotspot is switched.
    /// </summary>
    private static IEnumerable<Hotspot> FindHotspots(List<string>? names) =>
        names?.Select(name => Find.Component<Hotspot>(name)) ?? [];
}

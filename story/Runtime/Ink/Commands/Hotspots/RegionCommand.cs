/*
 * Binding collects the region's hotspots, and running switches each of them directly, without
 * queueing an action.
 */
namespace Corvel;

/// <summary><c>$region(region, HotspotsOn|HotspotsOff)</c> switches every hotspot inside a region.</summary>
public sealed class RegionCommand : InkCommand
{
    public enum Command
    {
        HotspotsOn,
        HotspotsOff,
    }

    private List<Hotspot> _hotspots = [];
    private Command _command;

    protected override void BindInk()
    {
        SceneRegion region = NextRequiredComponent<SceneRegion>();
        _command = NextEnum<Command>();
        // The list is fixed at binding. A null region gives an empty one, so the loop in RunInk
        // has nothing to do.
        _hotspots = region?.GetHotspotsInRegion(ensureRememberComponent: true) ?? [];
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        foreach (Hotspot hotspot in _hotspots)
        {
            if (_command == Command.HotspotsOn)
                hotspot.TurnOn(manualSet: true);
            else
                hotspot.TurnOff(manualSet: true);
        }
        return defaultPauseTime;
    }
}

/*
 * Switches a hotspot, and on request the hotspots among its children, on or off. AssignValues
 * resolves the target, and Run passes it and any children to Change.
 */
namespace TLW;

/// <summary>Turns a hotspot on or off.</summary>
public class ActionHotspotEnable : Action
{
    public Hotspot? hotspot;
    public int constantID;
    public int parameterID = -1;
    public ChangeType changeType;
    public bool affectChildren;

    private Hotspot? _hotspot;

    public override ActionCategory Category => ActionCategory.Hotspot;
    public override string Title => "Enable or disable";
    public override string Description => "Turns a hotspot on or off.";

    public static ActionHotspotEnable CreateNew(Hotspot hotspotToAffect, ChangeType changeToMake) =>
        new() { hotspot = hotspotToAffect, changeType = changeToMake };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _hotspot = AssignFile(parameters, parameterID, constantID, hotspot);

    public override float Run()
    {
        if (!_hotspot.Alive())
            return 0;
        Change(_hotspot);
        if (affectChildren)
        {
            List<Hotspot> hotspots = [];
            _hotspot.GameObject.GetAll(hotspots, Scope.Children);
            // The search may return the hotspot itself, which was changed above; removing it
            // avoids a second change, and nothing happens if it isn't in the list.
            hotspots.Remove(_hotspot);
            hotspots.ForEach(Change);
        }
        return 0;
    }

    /// <summary>
    /// Serves the target and the children alike, so they get the same state. Any change type except
    /// Enable turns the hotspot off.
    /// </summary>
    private void Change(Hotspot target)
    {
        if (changeType == ChangeType.Enable)
            target.TurnOn(true);
        else
            target.TurnOff(true);
    }
}

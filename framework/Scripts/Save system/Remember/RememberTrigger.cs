/*
 * Turns a trigger's on/off state into save text and back. The scene's start state and a loaded
 * state both go through Switch; an object without a TLW_Trigger saves an empty string and ignores
 * loads.
 */
namespace TLW;

/// <summary>Saves whether a trigger is on.</summary>
public class RememberTrigger : Remember
{
    public TLW_OnOff startState;

    private TLW_Trigger? Trigger => GameObject.Get<TLW_Trigger>();

    public override string SaveData() => Trigger is { } trigger ? Write(new TriggerData { isOn = trigger.IsOn() }) : "";

    public override void LoadData(string stringData)
    {
        if (Trigger != null && Read<TriggerData>(stringData) is { } data)
            Switch(data.isOn);
    }

    protected override void OnInitialiseScene() => Switch(startState == TLW_OnOff.On);

    private void Switch(bool isOn)
    {
        if (isOn)
            Trigger?.TurnOn();
        else
            Trigger?.TurnOff();
    }
}

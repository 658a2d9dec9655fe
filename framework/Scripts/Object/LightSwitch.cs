namespace TLW;

/// <summary>Lets the standard messages (TurnOn, TurnOff) control its object's light.</summary>
public class LightSwitch : Component
{
    public bool enableOnStart;

    public override void OnWake() => Switch(enableOnStart);

    public void TurnOn() => Switch(true);

    public void TurnOff() => Switch(false);

    public void Switch(bool turnOn) => GameObject.Get<Light>()?.Enabled = turnOn;
}

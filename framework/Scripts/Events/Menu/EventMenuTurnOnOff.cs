/*
 * Runs with a menu's title when the menu turns on or off, as onOff selects. Both engine events are
 * subscribed whatever the field says; the handler for the unwanted direction returns without
 * running.
 */
namespace TLW;

/// <summary>A menu turns on or off.</summary>
public class EventMenuTurnOnOff : EventBase
{
    public OnOff onOff;
    public string menuName = "";

    public override string EventName => onOff == OnOff.On ? "OnMenuTurnOn" : "OnMenuTurnOff";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.String, "Menu name")];

    public override void Register()
    {
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        EventManager.OnMenuTurnOff += OnMenuTurnOff;
    }

    public override void Unregister()
    {
        EventManager.OnMenuTurnOn -= OnMenuTurnOn;
        EventManager.OnMenuTurnOff -= OnMenuTurnOff;
    }

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        // The direction is tested first, then the title against menuName. An instant change counts
        // like a gradual one, because isInstant is not read.
        if (onOff == OnOff.On && Matches(menuName, menu.title))
            Run(menu.title);
    }

    private void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        if (onOff == OnOff.Off && Matches(menuName, menu.title))
            Run(menu.title);
    }

    public enum OnOff
    {
        On,
        Off,
    }
}

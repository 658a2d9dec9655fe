namespace TLW;

/// <summary>An element of a menu is clicked.</summary>
public class EventMenuClick : EventBase
{
    public string menuName = "";

    /// <summary>Counts only together with a menu name.</summary>
    public string elementName = "";

    public override string EventName => "OnMenuElementClick";

    public override ParameterReference[] GetParameterReferences() =>
        [
            new(ParameterType.String, "Menu name"),
            new(ParameterType.String, "Element name"),
            new(ParameterType.Integer, "Slot index"),
        ];

    public override void Register() => EventManager.OnMenuElementClick += OnMenuElementClick;

    public override void Unregister() => EventManager.OnMenuElementClick -= OnMenuElementClick;

    private void OnMenuElementClick(Menu menu, MenuElement element, int slot, int buttonPressed)
    {
        if (menuName.Length == 0 || (menuName == menu.title && Matches(elementName, element.title)))
            Run(menu.title, element.title, slot);
    }
}

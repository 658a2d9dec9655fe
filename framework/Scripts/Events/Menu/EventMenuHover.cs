namespace TLW;

/// <summary>The pointer moves onto a menu, or onto one of its elements.</summary>
public class EventMenuHover : EventBase
{
    public string menuName = "";

    /// <summary>Counts only together with a menu name.</summary>
    public string elementName = "";

    public override string EventName => "OnMouseOverMenu";

    public override ParameterReference[] GetParameterReferences() =>
        [
            new(ParameterType.String, "Menu name"),
            new(ParameterType.String, "Element name"),
            new(ParameterType.Integer, "Slot index"),
        ];

    public override void Register() => EventManager.OnMouseOverMenu += OnMouseOverMenu;

    public override void Unregister() => EventManager.OnMouseOverMenu -= OnMouseOverMenu;

    private void OnMouseOverMenu(Menu menu, MenuElement? element, int slot)
    {
        if (menuName.Length == 0 || (menuName == menu.title && Matches(elementName, element?.title)))
            Run(menu.title, element?.title ?? "", slot);
    }
}

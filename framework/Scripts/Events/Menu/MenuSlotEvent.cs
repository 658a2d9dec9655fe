namespace TLW;

/// <summary>The condition and the values that clicking and hovering share.</summary>
public abstract class MenuSlotEvent : EventBase
{
    public string menuName = "";

    /// <summary>Counts only together with a menu name.</summary>
    public string elementName = "";

    public override ParameterReference[] GetParameterReferences() =>
        [
            new(ParameterType.String, "Menu name"),
            new(ParameterType.String, "Element name"),
            new(ParameterType.Integer, "Slot index"),
        ];

    protected void RunForSlot(Menu menu, MenuElement? element, int slot)
    {
        if (menuName.Length == 0 || (menuName == menu.title && Matches(elementName, element?.title)))
            Run(menu.title, element?.title ?? "", slot);
    }
}

namespace TLW;

/// <summary>The pointer moves onto a menu, or onto one of its elements.</summary>
public class EventMenuHover : MenuSlotEvent
{
    public override string EventName => "OnMouseOverMenu";

    public override void Register() => EventManager.OnMouseOverMenu += RunForSlot;

    public override void Unregister() => EventManager.OnMouseOverMenu -= RunForSlot;
}

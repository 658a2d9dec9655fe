/*
 * Hands clicks on menu elements to the inherited RunForSlot, which tests the names and passes on
 * the values. The pressed button is dropped, so clicks with any button count.
 */
namespace TLW;

/// <summary>An element of a menu is clicked.</summary>
public class EventMenuClick : MenuSlotEvent
{
    public override string EventName => "OnMenuElementClick";

    public override void Register() => EventManager.OnMenuElementClick += OnMenuElementClick;

    public override void Unregister() => EventManager.OnMenuElementClick -= OnMenuElementClick;

    private void OnMenuElementClick(Menu menu, MenuElement element, int slot, int buttonPressed) =>
        RunForSlot(menu, element, slot);
}

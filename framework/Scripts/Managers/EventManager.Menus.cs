/*
 * Tells listeners about menus and their elements, and lets scripts supply some of the texts shown.
 * Notifications go one way: the Call_ method passes its arguments to a delegate and does nothing
 * if it has no listener. The two OnRequest delegates return a string to the caller instead, with
 * an empty string standing for no answer. Several methods choose their event, from a bool argument
 * or from the element's own state.
 */
namespace TLW;

/// <summary>Menus and their elements: shown, hidden, pointed at, clicked, and the texts that scripts may give them.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnMenuTurnOn(Menu _menu, bool isInstant);
    public delegate void Delegate_OnMenuElementClick(Menu _menu, MenuElement _element, int _slot, int buttonPressed);
    /// <summary>
    /// The element may be null, so listeners must check it before use; the menu is declared as
    /// always present.
    /// </summary>
    public delegate void Delegate_OnMouseOverMenu(Menu _menu, MenuElement? _element, int _slot);
    public delegate void Delegate_OnHideSelectedElement(Menu _menu, MenuElement _element, int _slot);
    public delegate void Delegate_OnMenuElementVisiblity(MenuElement _element);
    public delegate void Delegate_OnMenuElementShift(MenuElement _element, TLW_ShiftInventory shiftType);
    public delegate void Delegate_OnUpdateDragLine(Vector2 startScreenPosition, Vector2 endScreenPosition);
    public delegate void Delegate_OnEnableInteractionMenus(Hotspot? hotspot, InvItem? invItem);
    public delegate void Delegate_OnModifyJournalPage(MenuJournal journal, JournalPage page, int index);
    /// <summary>
    /// With several listeners, only the last return value is used. If the first returns "Open" and
    /// the second returns null, the Call_ method yields an empty string and "Open" is lost.
    /// </summary>
    public delegate string Delegate_OnRequestMenuElementHotspotLabel(Menu _menu, MenuElement _element, int _slot, int _language);
    public delegate string Delegate_OnRequestInventoryCountText(InvInstance invInstance, bool isSelectedCursor);

    /// <summary>
    /// A plain delegate field, so listeners should be added with +=; a bare = from another class
    /// would remove the others.
    /// </summary>
    public static Delegate_Generic? OnGenerateMenus;
    public static Delegate_OnMenuTurnOn? OnMenuTurnOn;
    public static Delegate_OnMenuTurnOn? OnMenuTurnOff;
    public static Delegate_OnMenuElementClick? OnMenuElementClick;
    public static Delegate_OnMouseOverMenu? OnMouseOverMenu;
    public static Delegate_OnHideSelectedElement? OnHideSelectedElement;
    public static Delegate_OnMenuElementVisiblity? OnMenuElementShow;
    public static Delegate_OnMenuElementVisiblity? OnMenuElementHide;
    public static Delegate_OnMenuElementShift? OnMenuElementShift;
    public static Delegate_OnUpdateDragLine? OnUpdateDragLine;
    public static Delegate_OnEnableInteractionMenus? OnEnableInteractionMenus;
    public static Delegate_OnModifyJournalPage? OnJournalPageAdd;
    public static Delegate_OnModifyJournalPage? OnJournalPageRemove;
    public static Delegate_OnRequestMenuElementHotspotLabel? OnRequestMenuElementHotspotLabel;
    public static Delegate_OnRequestInventoryCountText? OnRequestInventoryCountText;

    public static void Call_OnGenerateMenus() => OnGenerateMenus?.Invoke();

    public static void Call_OnMenuTurnOn(Menu _menu, bool isInstant) => OnMenuTurnOn?.Invoke(_menu, isInstant);

    public static void Call_OnMenuTurnOff(Menu _menu, bool isInstant) => OnMenuTurnOff?.Invoke(_menu, isInstant);

    public static void Call_OnMenuElementClick(Menu _menu, MenuElement _element, int _slot, int buttonPressed) =>
        OnMenuElementClick?.Invoke(_menu, _element, _slot, buttonPressed);

    public static void Call_OnMouseOverMenuElement(Menu _menu, MenuElement? _element, int _slot) =>
        OnMouseOverMenu?.Invoke(_menu, _element, _slot);

    public static void Call_OnHideSelectedElement(Menu _menu, MenuElement _element, int _slot) =>
        OnHideSelectedElement?.Invoke(_menu, _element, _slot);

    /// <summary>
    /// The direction is read from the element, so IsVisible must be changed before this call.
    /// Called too early, it would raise the opposite event. The element is read even when nobody
    /// listens, so it must not be null.
    /// </summary>
    public static void Call_OnMenuElementChangeVisibility(MenuElement _element) =>
        (_element.IsVisible ? OnMenuElementShow : OnMenuElementHide)?.Invoke(_element);

    public static void Call_OnMenuElementShift(MenuElement _element, TLW_ShiftInventory shiftType) =>
        OnMenuElementShift?.Invoke(_element, shiftType);

    public static void Call_OnUpdateDragLine(Vector2 startScreenPosition, Vector2 endScreenPosition) =>
        OnUpdateDragLine?.Invoke(startScreenPosition, endScreenPosition);

    /// <summary>
    /// Listeners get the item and not the instance. An invalid or null instance becomes a null
    /// item, and the event is still raised, with whatever hotspot was given. Both arguments can
    /// thus be null at once.
    /// </summary>
    public static void Call_OnEnableInteractionMenus(Hotspot? hotspot, InvInstance? invInstance) =>
        OnEnableInteractionMenus?.Invoke(hotspot, InvInstance.IsValid(invInstance) ? invInstance.invItem : null);

    /// <summary>
    /// wasAdded picks the event, while the index is passed on unchanged; its meaning relative to
    /// the journal's pages is set by the caller.
    /// </summary>
    public static void Call_OnModifyJournalPage(MenuJournal journal, JournalPage page, int index, bool wasAdded) =>
        (wasAdded ? OnJournalPageAdd : OnJournalPageRemove)?.Invoke(journal, page, index);

    /// <summary>The label that a script shows while the pointer is over an element; empty for the element's own.</summary>
    public static string Call_OnRequestMenuElementHotspotLabel(Menu _menu, MenuElement _element, int _slot, int language) =>
        OnRequestMenuElementHotspotLabel?.Invoke(_menu, _element, _slot, language) ?? "";

    /// <summary>The text that a script shows for the size of a stack of items; empty for the plain number.</summary>
    public static string Call_OnRequestInventoryCountText(InvInstance invInstance, bool isSelectedCursor) =>
        OnRequestInventoryCountText?.Invoke(invInstance, isSelectedCursor) ?? "";
}

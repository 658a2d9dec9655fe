/*
 * Carries news of hotspots, triggers and teleports from the code that causes it to the listeners
 * held in static delegates. Call_ methods that accept a null object test it first and drop the
 * event silently if the test fails. Where an event has an opposite, a bool chooses between the
 * two. The detector collection works differently: its listener returns a list, so it changes what
 * the caller gets back. Listeners run synchronously, before the Call_ method returns.
 */
namespace TLW;

/// <summary>Hotspot events, from detection to interaction, plus triggers and teleports.</summary>
public partial class EventManager
{
    public delegate void Delegate_ChangeHotspot(Hotspot hotspot);
    public delegate void Delegate_InteractHotspot(Hotspot hotspot, Button? button);
    public delegate void Delegate_OnHotspotSetInteractionState(Hotspot hotspot, Button button, bool newState);
    /// <summary>
    /// The returned list takes the place of the one passed in. With several listeners, each
    /// receives the list given to the Call_ method, and the last return value counts: if the first
    /// returns a new list with 2 of 5 hotspots and the second returns its argument, the caller gets
    /// all 5.
    /// </summary>
    public delegate List<Hotspot> Delegate_HotspotCollection(DetectHotspots hotspotDetector, List<Hotspot> hotspots);
    public delegate void Delegate_OnRunTrigger(TLW_Trigger trigger, GameObject? collidingObject);
    public delegate void Delegate_OnTeleport(GameObject gameObject);

    /// <summary>
    /// A plain delegate field, not an event, so other classes can assign it: += adds a listener,
    /// while = replaces those already there.
    /// </summary>
    public static Delegate_ChangeHotspot? OnHotspotSelect;
    public static Delegate_ChangeHotspot? OnHotspotDeselect;
    public static Delegate_ChangeHotspot? OnHotspotTurnOn;
    public static Delegate_ChangeHotspot? OnHotspotTurnOff;
    public static Delegate_ChangeHotspot? OnHotspotStopMovingTo;
    public static Delegate_ChangeHotspot? OnRegisterHotspot;
    public static Delegate_ChangeHotspot? OnUnregisterHotspot;
    public static Delegate_InteractHotspot? OnHotspotInteract;
    public static Delegate_InteractHotspot? OnDoubleClickHotspot;
    public static Delegate_InteractHotspot? OnHotspotReach;
    public static Delegate_OnHotspotSetInteractionState? OnHotspotSetInteractionState;
    public static Delegate_HotspotCollection? OnModifyHotspotDetectorCollection;
    public static Delegate_Generic? OnHotspotsFlash;
    public static event Action<HotspotLabelData>? OnHotspotAutoPosChange;
    public static Delegate_OnRunTrigger? OnRunTrigger;
    public static Delegate_OnTeleport? OnTeleport;

    /// <summary>
    /// A hotspot that is destroyed while selected fails Alive(), so no deselect event follows.
    /// Listeners that keep state per hotspot cannot rely on a deselect for every select.
    /// </summary>
    public static void Call_OnChangeHotspot(Hotspot? hotspot, bool wasSelected)
    {
        if (hotspot.Alive())
            (wasSelected ? OnHotspotSelect : OnHotspotDeselect)?.Invoke(hotspot);
    }

    public static void Call_OnTurnHotspot(Hotspot? hotspot, bool isOn)
    {
        if (hotspot.Alive())
            (isOn ? OnHotspotTurnOn : OnHotspotTurnOff)?.Invoke(hotspot);
    }

    /// <summary>Raised for destroyed hotspots too, since destruction is the usual reason for unregistering.</summary>
    public static void Call_OnRegisterHotspot(Hotspot hotspot, bool wasRegistered) =>
        (wasRegistered ? OnRegisterHotspot : OnUnregisterHotspot)?.Invoke(hotspot);

    /// <summary>
    /// The button may be null and is passed on as it is, so listeners must allow for that.
    /// </summary>
    public static void Call_OnInteractHotspot(Hotspot? hotspot, Button? button)
    {
        if (hotspot.Alive())
            OnHotspotInteract?.Invoke(hotspot, button);
    }

    public static void Call_OnDoubleClickHotspot(Hotspot? hotspot, Button? button)
    {
        if (hotspot.Alive())
            OnDoubleClickHotspot?.Invoke(hotspot, button);
    }

    public static void Call_OnHotspotReach(Hotspot? hotspot, Button? button)
    {
        if (hotspot.Alive())
            OnHotspotReach?.Invoke(hotspot, button);
    }

    public static void Call_OnHotspotStopMovingTo(Hotspot? hotspot)
    {
        if (hotspot.Alive())
            OnHotspotStopMovingTo?.Invoke(hotspot);
    }

    /// <summary>
    /// Here the button is required: a null one drops the event, because the delegate promises its
    /// listeners a button.
    /// </summary>
    public static void Call_OnHotspotSetInteractionState(Hotspot? hotspot, Button? button, bool isOn)
    {
        if (hotspot.Alive() && button != null)
            OnHotspotSetInteractionState?.Invoke(hotspot, button, isOn);
    }

    /// <summary>Lets a listener filter the hotspots within a detector's range.</summary>
    public static List<Hotspot>? Call_OnModifyHotspotDetectorCollection(
        DetectHotspots hotspotDetector,
        List<Hotspot>? hotspots
    ) =>
        hotspots is null || OnModifyHotspotDetectorCollection is null
            ? hotspots
            : OnModifyHotspotDetectorCollection(hotspotDetector, hotspots);

    public static void Call_OnHotspotsFlash() => OnHotspotsFlash?.Invoke();

    public static void Call_OnHotspotAutoPosChange(HotspotLabelData? hotspotLabelData)
    {
        if (hotspotLabelData != null)
            OnHotspotAutoPosChange?.Invoke(hotspotLabelData);
    }

    /// <summary>
    /// The trigger alone decides whether the event is raised; collidingObject is not tested and may
    /// reach listeners as null.
    /// </summary>
    public static void Call_OnRunTrigger(TLW_Trigger? trigger, GameObject? collidingObject)
    {
        if (trigger.Alive())
            OnRunTrigger?.Invoke(trigger, collidingObject);
    }

    public static void Call_OnTeleport(GameObject? gameObject)
    {
        if (gameObject.Alive())
            OnTeleport?.Invoke(gameObject);
    }
}

/*
 * Relays the grabbing, dropping, snapping and throwing of objects to listeners. The arguments go
 * on untested, so the caller must pass objects that exist.
 */
namespace TLW;

/// <summary>Objects that the player drags, picks up and throws.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnMoveable(DragBase dragBase);
    public delegate void Delegate_OnDraggableSnap(DragBase dragBase, DragTrack track, TrackSnapData trackSnapData);
    public delegate void Delegate_OnPickUpThrow(Moveable_PickUp pickUp);

    /// <summary>
    /// Declared as an event, so other classes can add or remove their own listeners but can neither
    /// raise it nor clear it.
    /// </summary>
    public static event Delegate_OnMoveable? OnGrabMoveable;
    public static event Delegate_OnMoveable? OnDropMoveable;
    public static event Delegate_OnDraggableSnap? OnDraggableSnap;
    public static event Delegate_OnPickUpThrow? OnPickUpThrow;

    public static void Call_OnGrabMoveable(DragBase dragBase) => OnGrabMoveable?.Invoke(dragBase);

    public static void Call_OnDropMoveable(DragBase dragBase) => OnDropMoveable?.Invoke(dragBase);

    public static void Call_OnDraggableSnap(DragBase dragBase, DragTrack track, TrackSnapData trackSnapData) =>
        OnDraggableSnap?.Invoke(dragBase, track, trackSnapData);

    public static void Call_OnPickUpThrow(Moveable_PickUp pickUp) => OnPickUpThrow?.Invoke(pickUp);
}

/*
 * Runs the action list when a matching draggable object is grabbed or let go, and hands on its
 * game object. Register and Unregister cover both events and must stay mirror images, or a handler
 * would outlive its registration.
 */
namespace TLW;

/// <summary>The player grabs a draggable object, or lets it go.</summary>
public class EventMoveableGrab : EventBase
{
    public GrabDrop grabDrop;
    public DragBase? draggable;

    public override string EventName => grabDrop == GrabDrop.Grabbed ? "OnGrabMoveable" : "OnDropMoveable";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Draggable")];

    public override void Register()
    {
        EventManager.OnGrabMoveable += OnGrabMoveable;
        EventManager.OnDropMoveable += OnDropMoveable;
    }

    public override void Unregister()
    {
        EventManager.OnGrabMoveable -= OnGrabMoveable;
        EventManager.OnDropMoveable -= OnDropMoveable;
    }

    private void OnGrabMoveable(DragBase moved)
    {
        // The setting is tested first, since this handler is also called when the drop is what is
        // wanted.
        if (grabDrop == GrabDrop.Grabbed && Matches(draggable, moved))
            Run(moved.GameObject);
    }

    private void OnDropMoveable(DragBase moved)
    {
        if (grabDrop == GrabDrop.Dropped && Matches(draggable, moved))
            Run(moved.GameObject);
    }

    public enum GrabDrop
    {
        Grabbed,
        Dropped,
    }
}

/*
 * Runs the action list when a matching container is opened or closed, and hands the container on.
 * Both handlers are subscribed for as long as the event is registered, and openClose decides which
 * one acts.
 */
namespace TLW;

/// <summary>A container is opened or closed.</summary>
public class EventContainerOpenClose : EventBase
{
    public OpenClose openClose;
    /// <summary>
    /// Compared with the container that the event names, so other containers in the scene do not
    /// run the list.
    /// </summary>
    public Container? container;

    public override string EventName => openClose == OpenClose.Open ? "OnContainerOpen" : "OnContainerClose";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Container")];

    public override void Register()
    {
        EventManager.OnContainerOpen += OnContainerOpen;
        EventManager.OnContainerClose += OnContainerClose;
    }

    public override void Unregister()
    {
        EventManager.OnContainerOpen -= OnContainerOpen;
        EventManager.OnContainerClose -= OnContainerClose;
    }

    private void OnContainerOpen(Container changed)
    {
        if (openClose == OpenClose.Open && Matches(container, changed))
            Run(changed.GameObject);
    }

    private void OnContainerClose(Container changed)
    {
        if (openClose == OpenClose.Close && Matches(container, changed))
            Run(changed.GameObject);
    }
}

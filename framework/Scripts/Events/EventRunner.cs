namespace TLW;

/// <summary>Holds custom events that apply while this component is enabled.</summary>
public class EventRunner : Component
{
    public List<EventBase> events = [];

    public override void OnEnable()
    {
        if (KickStarter.Optional.settingsManager is not null)
            events.ForEach(reaction => reaction.Register());
    }

    public override void OnDisable() => events.ForEach(reaction => reaction.Unregister());
}

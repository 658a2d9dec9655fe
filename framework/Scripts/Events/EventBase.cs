namespace TLW;

/// <summary>A reaction to an event of the game, set up by the game's author.</summary>
public abstract class EventBase
{
    public virtual void Register() { }

    public virtual void Unregister() { }
}

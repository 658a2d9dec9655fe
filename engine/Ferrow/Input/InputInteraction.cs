namespace Ferrow;

/// <summary>
/// Decides when a binding starts, performs and cancels its action, for gestures like holding a key; map files name it by
/// its class.
/// </summary>
public abstract class InputInteraction
{
    /// <summary>
    /// Runs at every change of the control. A timed interaction may keep the context and listen to <see cref="Input.Updated"/>.
    /// </summary>
    public abstract void Process(InteractionContext context);

    /// <summary>Called when the map is disabled, to discard a gesture in progress.</summary>
    public virtual void Reset() { }
}

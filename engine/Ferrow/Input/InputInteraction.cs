namespace Ferrow;

public abstract class InputInteraction
{
    public abstract void Process(InteractionContext context);
    public virtual void Reset() { }
}

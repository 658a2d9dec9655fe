namespace Ferrow;

/// <summary>Something that happens whenever an animator enters a state. Content lists it there; every animator has its own copy.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state, int layer) { }
}

namespace Ferrow;

/// <summary>
/// Code that runs whenever an animator enters a state. Content lists it on the state; each animator has its own copy.
/// </summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state, int layer) { }
}

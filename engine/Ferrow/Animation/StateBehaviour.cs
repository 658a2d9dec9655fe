namespace Ferrow;

/// <summary>
/// Code that runs whenever an animator enters a state. Content lists it on the state; each animator has its own copy.
/// </summary>
public abstract class StateBehaviour
{
    /// <summary>Called once for each entry into the state.</summary>
    public virtual void OnEnter(Animator animator, AnimatorState state, int layer) { }
}

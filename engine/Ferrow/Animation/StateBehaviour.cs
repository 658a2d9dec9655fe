namespace Ferrow;

public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state, int layer) { }
}

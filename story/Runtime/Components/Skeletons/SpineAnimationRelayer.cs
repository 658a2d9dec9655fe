namespace Corvel;

/// <summary>A state behaviour that plays a skeletal animation through the object's re-animator when its state is entered.</summary>
public class SpineAnimationRelayer : StateBehaviour
{
    /// <summary>Empty: the name of the state.</summary>
    public string spineAnimationName = "";

    private SpineReAnimator? _reAnimator;

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        _reAnimator = _reAnimator.OrNull() ?? animator.GameObject.Get<SpineReAnimator>();
        _reAnimator?.PlayAnimation(spineAnimationName.Length > 0 ? spineAnimationName : state.Name);
    }
}

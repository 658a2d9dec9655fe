namespace Corvel;

/// <summary>On a state of an animator: has the object's skeletons play the animation of that name when the state is entered.</summary>
public class SpineAnimationRelayer : StateBehaviour
{
    public string spineAnimationName = ""; // none: called as the state

    private SpineReAnimator? _reAnimator;

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        _reAnimator = _reAnimator.OrNull() ?? animator.GameObject.Get<SpineReAnimator>();
        _reAnimator?.PlayAnimation(spineAnimationName.Length > 0 ? spineAnimationName : state.Name);
    }
}

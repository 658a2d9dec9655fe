/*
 * Starts a clip on an object and can wait until shortly before its end: Run calls Start while
 * isRunning is clear, and otherwise asks for the time left.
 */
namespace Corvel;

/// <summary>Plays one of an object's skeletal animations.</summary>
public class ActionCustomPlayObjectAnimation : ActionAnim
{
    public bool isLooping;
    public float timeScale = 1;
    public float mixDuration = CustomAnimation.DefaultMixDuration;

    public SpineAnimationInfo? animationInfo { get; private set; }

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Play custom object animation (Pellwick)";
    public override string Description => "Plays a custom object animation in a way compatible with Spine.";

    public override float Run()
    {
        if (!isRunning)
            return WaitWhile(Start() && willWait);
        // A time scale of 0 leaves no time to wait, so a clip that stands still cannot block the
        // list.
        return CustomAnimation.GetRemainingTime(animationInfo) is > 0 and float remaining ? remaining : StopWaiting();
    }

    private bool Start()
    {
        method = AnimMethod.PlayCustom;
        animationInfo = CustomAnimation.GetInfo(runtimeAnimator, clip2D);
        if (animationInfo is null)
            return false;
        // The settings must be in place before Play, because they apply when the animator enters
        // the clip's state.
        CustomAnimation.Configure(animationInfo, isLooping, mixDuration, timeScale);
        runtimeAnimator!.Play(clip2D, layerInt, 0);
        return true;
    }
}

/*
 * Freezes an object on one frame of a clip in a single Run call, which Skip repeats so that
 * skipping leaves the same pose.
 */
namespace Corvel;

/// <summary>Holds an object in one frame of a skeletal animation.</summary>
public class ActionCustomPauseObjectAnimation : ActionAnim
{
    public int frameNumber;
    public float mixDuration = CustomAnimation.DefaultMixDuration;

    public SpineAnimationInfo? animationInfo { get; private set; }

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Pause custom object animation (Pellwick)";
    public override string Description => "Pauses a custom object animation in a way compatible with Spine.";

    public override float Run()
    {
        method = AnimMethod.PlayCustom;
        animationInfo = CustomAnimation.GetInfo(runtimeAnimator, clip2D);
        // Does nothing when the info is null. The frame is divided by 30 to get seconds, so 45
        // means 1.5.
        CustomAnimation.HoldFrame(animationInfo, clip2D, frameNumber, mixDuration);
        return 0;
    }

    public override void Skip() => Run();
}

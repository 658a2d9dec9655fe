/*
 * Freezes a character on one frame of a clip within a single Run call; Skip does the same, so the
 * pose is also set when the action is skipped.
 */
namespace Corvel;

/// <summary>Holds a character in one frame of a skeletal animation.</summary>
public class ActionCustomPauseCharacterAnimation : ActionCharAnim
{
    /// <summary>
    /// Counted at 30 frames per second: 15 holds the pose at 0.5 seconds.
    /// </summary>
    public int frameNumber;
    public float mixDuration = CustomAnimation.DefaultMixDuration;

    public SpineAnimationInfo? animationInfo { get; private set; }

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Pause custom character animation (Pellwick)";
    public override string Description => "Pauses a custom character animation in a way compatible with Spine.";

    public override float Run()
    {
        method = AnimMethodChar.PlayCustom;
        animationInfo = CustomAnimation.GetInfo(runtimeAnimChar, clip2D);
        // Info can only come from an existing character, so the null-forgiving access holds here.
        if (animationInfo is not null)
            runtimeAnimChar!.charState = CharState.Custom;
        CustomAnimation.HoldFrame(animationInfo, clip2D, frameNumber, mixDuration);
        return 0;
    }

    public override void Skip() => Run();
}

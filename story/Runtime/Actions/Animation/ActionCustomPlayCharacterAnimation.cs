/*
 * Starts a clip on a character and, if asked to wait, lasts until shortly before its end. The
 * first Run calls Start; later calls return the time left, then finish.
 */
namespace Corvel;

/// <summary>Plays one of a character's skeletal animations.</summary>
public class ActionCustomPlayCharacterAnimation : ActionCharAnim
{
    public bool isLooping;
    public float timeScale = 1;
    public float mixDuration = CustomAnimation.DefaultMixDuration;

    public SpineAnimationInfo? animationInfo { get; private set; }

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Play custom character animation (Pellwick)";
    public override string Description => "Plays a custom character animation in a way compatible with Spine.";

    public override float Run()
    {
        // Start stands left of && so that the clip also plays when willWait is false.
        if (!isRunning)
            return WaitWhile(Start() && willWait);
        // With 2 seconds of clip, 0.5 played and a time scale of 1, this waits 1.4 seconds, as 0.1
        // is kept for blending.
        if (CustomAnimation.GetRemainingTime(animationInfo) is > 0 and float remaining)
            return remaining;
        // The character may have been destroyed during the wait.
        if (idleAfter)
            runtimeAnimChar.OrNull()?.charState = CharState.Idle;
        return StopWaiting();
    }

    private bool Start()
    {
        method = AnimMethodChar.PlayCustom;
        animationInfo = CustomAnimation.GetInfo(runtimeAnimChar, clip2D);
        if (animationInfo is null)
            return false;
        runtimeAnimChar!.charState = CharState.Custom;
        CustomAnimation.Configure(animationInfo, isLooping, mixDuration, timeScale);
        runtimeAnimChar.GetAnimator()?.Play(clip2D, layerInt, 0);
        return true;
    }
}

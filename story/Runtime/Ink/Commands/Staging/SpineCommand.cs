/*
 * Binds a skeleton and a clip name, checks that the clip exists and has no duration, and plays it
 * without looping at run time. The check and the playing are static methods that take the skeleton
 * as an argument, so they work without a bound command.
 */
namespace Corvel;

/// <summary><c>$spine(object, clip)</c> sets a pose: a skeletal animation without duration.</summary>
public sealed class SpineCommand : InkCommand
{
    private SkeletonAnimation? _skeletonAnimation;
    private string _clipName = "";

    /// <summary>The pose of that name. None only in a design-time check of a skeleton without data.</summary>
    public static SkeletonClip? ValidateSpineAnimationClip(SkeletonAnimation? skeleton, string? clipName)
    {
        if (skeleton is null)
            throw new InkException($"{nameof(SkeletonAnimation)} must not be null to be used by Spine command");
        if (string.IsNullOrWhiteSpace(clipName))
            throw new InkException("Clip name must not be null to be used by Spine command");
        // Without data there are no clips to search. Outside play this is logged and accepted; in
        // play the code goes on and ends in ClipNotFound.
        if (skeleton.Data is null && !App.IsPlaying)
        {
            Log.Message($"Due to Spine editor bug, anim \"{skeleton.Name}\" doesn't have a skeleton", skeleton);
            return null;
        }

        // Missing data and an unknown name both give null here and share one exception. The
        // comparison is exact, so case matters.
        SkeletonClip clip = skeleton.Data?.Clips.FirstOrDefault(candidate => candidate.Name == clipName)
            ?? throw ClipNotFound(skeleton, clipName);
        if (clip.Duration > 0)
        {
            throw new InkException(
                $"Clip \"{clipName}\" on \"{skeleton.Name}\" has a duration and must be managed using a Timeline command instead",
                skeleton
            );
        }
        return clip;
    }

    /// <summary>
    /// Does not repeat the duration check, so a caller that needs a pose has to validate the clip
    /// first.
    /// </summary>
    public static void PlayAnimation(SkeletonAnimation skeleton, string? clipName)
    {
        if (string.IsNullOrWhiteSpace(clipName))
            throw new InkException($"Cannot play Spine animation on \"{skeleton.Name}\" with empty clip name", skeleton);
        if (skeleton.Play(clipName, loop: false) is null)
            throw ClipNotFound(skeleton, clipName);
    }

    protected override void BindInk()
    {
        _skeletonAnimation = NextComponent<SkeletonAnimation>();
        // Ensured while binding, so it is in place before RunInk changes the animation.
        _skeletonAnimation?.EnsureComponent<RememberSpineAnimation>();
        _clipName = NextString();

        // A design-time check cannot see an object of another scene, nor the value of an inline expression.
        if (App.IsPlaying || (_skeletonAnimation is not null && !isLastParamRuntimeValue))
            ValidateSpineAnimationClip(_skeletonAnimation, _clipName);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // In play, validation has already thrown for a missing skeleton, so the field is set here.
        PlayAnimation(_skeletonAnimation!, _clipName);
        return defaultPauseTime;
    }

    private static InkObjectReferenceException ClipNotFound(SkeletonAnimation skeleton, string clipName) =>
        new($"Clip \"{clipName}\" not found on \"{skeleton.Name}\"", skeleton);
}

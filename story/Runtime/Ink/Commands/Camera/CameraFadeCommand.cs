/*
 * Binds a direction, a duration and the async flag, then queues one fade action, which the story
 * waits for unless the line is async.
 */
namespace Corvel;

/// <summary><c>$fadeCam(in|out, [seconds], [async])</c> fades the view.</summary>
public sealed class CameraFadeCommand : InkCommand
{
    private const float DefaultTransitionTime = 0.4f;

    private bool _isFadeIn;
    private float _transitionTime;

    protected override void BindInk()
    {
        _isFadeIn = NextInOut();
        _transitionTime = NextFloat(throwOnFail: false) ?? DefaultTransitionTime;
        isAsync = NextAsync();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // Only a fade-out is cut to 0 while the game is hidden; a fade-in keeps its time.
        float time = !_isFadeIn && RuntimeInk.GetIsGameHidden() ? 0 : _transitionTime;
        return Queue(
            inkAction,
            ActionFade.CreateNew(_isFadeIn ? FadeType.fadeIn : FadeType.fadeOut, time, waitUntilFinish: !isAsync)
        );
    }
}

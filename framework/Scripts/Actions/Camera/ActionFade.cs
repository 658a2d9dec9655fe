/*
 * Covers the picture with a texture or uncovers it, over fadeSpeed seconds or at once. The first
 * Run starts the fade, and later Runs poll the main camera until it reports the end, so the wait
 * follows the fade itself and not a timer. Skip makes the same change with a length of 0.
 */
namespace TLW;

/// <summary>Fades the screen out to a texture, black by default, or in from it.</summary>
public class ActionFade : Action
{
    public FadeType fadeType;
    public bool isInstant;

    /// <summary>The duration in seconds.</summary>
    public float fadeSpeed = 0.5f;
    public int fadeSpeedParameterID = -1;

    public bool setTexture;
    public Texture? tempTexture;
    public int tempTextureParameterID = -1;

    public bool forceCompleteTransition = true;
    public CameraFadePauseBehaviour cameraFadePauseBehaviour;
    public Curve fadeCurve = Curve.Linear();

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Fade";
    public override string Description => "Fades the screen in or out.";

    /// <param name="transitionTime">Below 0, the change is instant.</param>
    public static ActionFade CreateNew(FadeType fadeType, float transitionTime = 1, bool waitUntilFinish = true) =>
        new()
        {
            fadeType = fadeType,
            fadeSpeed = transitionTime,
            isInstant = transitionTime < 0,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        fadeSpeed = AssignFloat(parameters, fadeSpeedParameterID, fadeSpeed);
        tempTexture = AssignObject(parameters, tempTextureParameterID, tempTexture);
    }

    public override float Run()
    {
        // Without a main camera the comparison yields false, so the wait ends.
        if (isRunning)
            return WaitWhile(KickStarter.mainCamera?.isFading() == true);
        // CreateNew with a time of -1 also sets isInstant, so the fade gets 0 here and not -1.
        float seconds = isInstant ? 0 : fadeSpeed;
        Fade(seconds);
        return seconds > 0 ? WaitWhile(willWait) : StopWaiting();
    }

    public override void Skip() => Fade(0);

    private void Fade(float seconds)
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return;
        // Ended first, so that a crossfade and this fade do not run at the same time.
        mainCamera.StopCrossfade();
        // Settled before the fade starts, so the right texture is in place from its beginning;
        // without setTexture, one left by an earlier fade is released and not used again.
        if (setTexture)
            mainCamera.SetFadeTexture(tempTexture);
        else
            mainCamera.ReleaseFadeTexture();

        if (fadeType == FadeType.fadeIn)
            mainCamera.FadeIn(seconds, forceCompleteTransition, cameraFadePauseBehaviour, fadeCurve);
        else
            mainCamera.FadeOut(seconds, forceCompleteTransition, cameraFadePauseBehaviour, fadeCurve);
    }
}

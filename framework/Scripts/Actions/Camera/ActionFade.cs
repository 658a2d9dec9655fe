namespace TLW;

/// <summary>Hides the scene behind a picture, mostly black, or shows it again.</summary>
public class ActionFade : Action
{
    public FadeType fadeType;
    public bool isInstant;
    public float fadeSpeed = 0.5f; // seconds
    public int fadeSpeedParameterID = -1;

    public bool setTexture;
    public Texture? tempTexture;
    public int tempTextureParameterID = -1;

    public bool forceCompleteTransition = true;
    public CameraFadePauseBehaviour cameraFadePauseBehaviour;
    public Curve fadeCurve = Curve.Linear();

    private float _seconds;
    private Texture? _texture;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Fade";
    public override string Description => "Hides the scene behind a picture, or shows it again.";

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
        _seconds = AssignFloat(parameters, fadeSpeedParameterID, fadeSpeed);
        _texture = AssignObject(parameters, tempTextureParameterID, tempTexture);
    }

    public override float Run()
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return 0;
        if (isRunning)
        {
            isRunning = mainCamera.isFading();
            return isRunning ? defaultPauseTime : 0;
        }

        Fade(mainCamera, isInstant ? 0 : _seconds);
        isRunning = willWait && !isInstant && _seconds > 0;
        return isRunning ? defaultPauseTime : 0;
    }

    public override void Skip()
    {
        if (KickStarter.mainCamera is { } mainCamera)
            Fade(mainCamera, 0);
    }

    private void Fade(MainCamera mainCamera, float seconds)
    {
        if (setTexture)
            mainCamera.SetFadeTexture(_texture);
        if (fadeType == FadeType.fadeIn)
            mainCamera.FadeIn(seconds, forceCompleteTransition, cameraFadePauseBehaviour, fadeCurve);
        else
            mainCamera.FadeOut(seconds, forceCompleteTransition, cameraFadePauseBehaviour, fadeCurve);
    }
}

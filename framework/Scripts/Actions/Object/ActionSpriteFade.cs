/*
 * Starts a sprite's fade on the first Run call, waits for its duration and finishes on the next
 * call. AssignValues has to resolve the fader beforehand.
 */
namespace TLW;

/// <summary>Fades a sprite in or out through its <see cref="SpriteFader"/>.</summary>
public class ActionSpriteFade : Action
{
    public SpriteFader? spriteFader;
    public int constantID;
    public int parameterID = -1;

    public FadeType fadeType;

    /// <summary>The duration in seconds.</summary>
    public float fadeSpeed;

    private SpriteFader? _fader;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Fade sprite";
    public override string Description => "Fades a sprite in or out.";

    public static ActionSpriteFade CreateNew(
        SpriteFader spriteFaderToAffect,
        FadeType fadeType,
        float transitionTime = 1,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            spriteFader = spriteFaderToAffect,
            fadeType = fadeType,
            fadeSpeed = transitionTime,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _fader = AssignFile(parameters, parameterID, constantID, spriteFader);

    public override float Run()
    {
        // A second call while running must stop here, as it would start the fade again. A missing
        // fader ends the action at once.
        if (isRunning || !_fader.Alive())
            return StopWaiting();
        _fader.Fade(fadeType, fadeSpeed);
        return WaitSeconds(fadeSpeed);
    }

    /// <summary>
    /// A duration of 0 replaces fadeSpeed, so a skip does not wait for the fade.
    /// </summary>
    public override void Skip() => _fader.OrNull()?.Fade(fadeType, 0);
}

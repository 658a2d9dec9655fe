/*
 * Hands the main camera a new target and can hold up its list until the transition, and on request
 * the clip of an animated camera, is over. AssignValues resolves the chosen camera into _camera.
 * The first Run starts the switch, and later Runs, told apart by isRunning, poll for its end. Skip
 * makes the switch without asking for a transition.
 */
namespace TLW;

/// <summary>Switches the main camera to another game camera, with a cut or a transition.</summary>
public class ActionCamera : Action
{
    public _Camera? linkedCamera;
    public int constantID;
    public int parameterID = -1;

    /// <summary>Switches to the last gameplay camera instead.</summary>
    public bool returnToLast;

    public float transitionTime;
    public int transitionTimeParameterID = -1;
    public MoveMethod moveMethod;
    public Curve timeCurve = Curve.Ease();
    public bool retainPreviousSpeed;

    /// <summary>Waiting also lasts until the clip of an animated camera has ended.</summary>
    public bool waitForAnimation;

    private _Camera? _camera;
    /// <summary>
    /// Null unless waitForAnimation is set and the target is an animated camera, so the poll in Run
    /// ignores a clip that is not awaited.
    /// </summary>
    private GameCameraAnimated? _awaitedAnimation;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Switch";
    public override string Description => "Switches to another game camera.";

    public static ActionCamera CreateNew(
        _Camera newCamera,
        float duration = 0,
        bool waitUntilFinish = true,
        MoveMethod moveMethod = MoveMethod.Smooth
    ) =>
        new()
        {
            linkedCamera = newCamera,
            transitionTime = duration,
            willWait = waitUntilFinish,
            moveMethod = moveMethod,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _camera = AssignFile(parameters, parameterID, constantID, linkedCamera);
        transitionTime = AssignFloat(parameters, transitionTimeParameterID, transitionTime);
    }

    public override float Run()
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return StopWaiting();
        if (isRunning)
            return WaitWhile(mainCamera.IsInTransition() || _awaitedAnimation.Alive() && _awaitedAnimation.IsPlaying());

        // Looked up at the switch and not in AssignValues, so returnToLast means the last gameplay
        // camera of this very moment.
        _Camera? target = FindTarget(mainCamera);
        if (!target.Alive())
            return StopWaiting();
        var animated = target as GameCameraAnimated;
        animated?.PlayClip();
        _awaitedAnimation = waitForAnimation ? animated : null;

        float seconds = transitionTime;
        if (target is GameCamera25D && seconds > 0)
        {
            LogWarning($"Switching to a 2.5D camera ({target.Name}) must be instantaneous.", target);
            seconds = 0;
        }
        mainCamera.SetGameCamera(target, seconds, moveMethod, timeCurve, retainPreviousSpeed);
        // A cut without an awaited clip leaves nothing to wait for, so it ends the action even
        // when willWait is set; 2 seconds, or 0 seconds with an awaited clip, leave the decision
        // to willWait.
        return seconds > 0 || _awaitedAnimation != null ? WaitWhile(willWait) : StopWaiting();
    }

    public override void Skip()
    {
        if (KickStarter.mainCamera is not { } mainCamera || FindTarget(mainCamera).OrNull() is not { } target)
            return;
        (target as GameCameraAnimated)?.SkipClip();
        mainCamera.SetGameCamera(target);
    }

    private _Camera? FindTarget(MainCamera mainCamera) => returnToLast ? mainCamera.GetLastGameplayCamera() : _camera;
}

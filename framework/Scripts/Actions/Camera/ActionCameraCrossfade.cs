/*
 * Blends the picture of the main camera into that of another camera over a set time. AssignValues
 * settles the target, the first Run starts the blend, and the wait goes by its length and not by
 * asking the camera. Skip puts a direct switch in place of the blend.
 */
namespace TLW;

/// <summary>Dissolves from the current view into that of another game camera.</summary>
public class ActionCameraCrossfade : Action
{
    public _Camera? linkedCamera;
    public int constantID;
    public int parameterID = -1;

    /// <summary>Crossfades to the last gameplay camera instead.</summary>
    public bool returnToLast;

    public float transitionTime;
    public int transitionTimeParameterID = -1;
    public Curve fadeCurve = Curve.Linear();

    private _Camera? _camera;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Crossfade";
    public override string Description => "Crossfades to another game camera.";

    public static ActionCameraCrossfade CreateNew(_Camera newCamera, float transitionTime = 1, bool waitUntilFinish = true) =>
        new()
        {
            linkedCamera = newCamera,
            transitionTime = transitionTime,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        transitionTime = AssignFloat(parameters, transitionTimeParameterID, transitionTime);
        // With returnToLast, the last gameplay camera is fixed here, so Run and Skip both work
        // with the camera found at this point.
        _camera = returnToLast
            ? KickStarter.mainCamera?.GetLastGameplayCamera()
            : AssignFile(parameters, parameterID, constantID, linkedCamera);
    }

    public override float Run()
    {
        // A call with isRunning set comes after the timed wait, so it ends the action and does not
        // start the blend again.
        if (isRunning || !_camera.Alive() || KickStarter.mainCamera is not { } mainCamera)
            return StopWaiting();
        (_camera as GameCameraAnimated)?.PlayClip();
        mainCamera.Crossfade(transitionTime, _camera, fadeCurve);
        return WaitSeconds(transitionTime);
    }

    public override void Skip()
    {
        (_camera.OrNull() as GameCameraAnimated)?.SkipClip();
        // A blend still under way is stopped before the target is set, so that it cannot go on
        // over the new view.
        KickStarter.mainCamera?.StopCrossfade();
        KickStarter.mainCamera?.SetGameCamera(_camera);
        KickStarter.mainCamera?.FadeIn(0);
    }
}

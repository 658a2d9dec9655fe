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

    private _Camera? _camera;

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

    // Not built yet: the 3D camera kinds. An animated camera starts its clip here and is waited for with waitForAnimation, a
    // switch to a 2.5D camera is made instant with a warning, and ActionCameraTP steers the third-person camera.
    public override float Run()
    {
        if (isRunning)
            return WaitWhile(KickStarter.mainCamera?.IsInTransition() == true);
        return WaitWhile(Switch(transitionTime) && willWait && transitionTime > 0);
    }

    public override void Skip() => Switch(0);

    private bool Switch(float seconds)
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return false;
        _Camera? target = returnToLast ? mainCamera.GetLastGameplayCamera() : _camera;
        mainCamera.SetGameCamera(target, seconds, moveMethod, timeCurve, retainPreviousSpeed);
        return target.Alive();
    }
}

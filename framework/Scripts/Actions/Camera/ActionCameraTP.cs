/*
 * Passes one of four operations to a third-person camera. AssignValues resolves the camera, the
 * object to look at and the angles. The first Run starts the operation through Steer and later
 * Runs poll the camera, while Skip goes through Steer with a duration of 0. A move to a rotation
 * is the one operation that can hold up the list.
 */
namespace TLW;

/// <summary>Steers a third-person camera: makes it look at an object, or turns it to given angles.</summary>
public class ActionCameraTP : Action
{
    public enum NewTPCamMethod
    {
        SetLookAtOverride,
        ClearLookAtOverride,
        MoveToRotation,
        SnapToMainCamera,
    }

    public GameCameraThirdPerson? thirdPersonCamera;
    public int thirdPersonCameraConstantID;
    public int thirdPersonCameraParameterID = -1;
    public NewTPCamMethod method;

    public Transform? lookAtOverride;
    public int lookAtOverrideConstantID;
    public int lookAtOverrideParameterID = -1;

    /// <summary>Pitch in x and spin in y. While it is zero, the two single angles count.</summary>
    public Vector3 newRotation;
    public int newRotationParameterID = -1;
    public float newPitchAngle;
    public float newSpinAngle;
    public bool isRelativeToTarget;

    public float transitionTime;
    public int transitionTimeParameterID = -1;

    private GameCameraThirdPerson? _camera;
    private Transform? _lookAt;
    /// <summary>
    /// The resolved angles, with pitch in x and spin in y; kept apart from newRotation, which stays
    /// as it was entered.
    /// </summary>
    private Vector3 _rotation;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Rotate third-person";
    public override string Description => "Turns a third-person camera to given angles or towards an object.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _camera = AssignFile(parameters, thirdPersonCameraParameterID, thirdPersonCameraConstantID, thirdPersonCamera);
        _lookAt = AssignFile(parameters, lookAtOverrideParameterID, lookAtOverrideConstantID, lookAtOverride);
        transitionTime = AssignFloat(parameters, transitionTimeParameterID, transitionTime);
        // A pitch of 20 and a spin of 90 give (20, 90, 0) while newRotation is zero; otherwise
        // newRotation wins and both single angles are ignored. The result is what a list parameter
        // may then replace.
        Vector3 rotation = newRotation == Vector3.Zero ? new Vector3(newPitchAngle, newSpinAngle, 0) : newRotation;
        _rotation = AssignVector3(parameters, newRotationParameterID, rotation);
    }

    public override float Run()
    {
        if (!_camera.Alive())
            return StopWaiting();
        if (!isRunning)
            Steer(_camera, transitionTime);

        // A camera that is switched off never finishes its move.
        return WaitWhile(
            willWait && method == NewTPCamMethod.MoveToRotation && _camera.IsActiveAndEnabled && _camera.IsAutoMoving()
        );
    }

    public override void Skip()
    {
        if (_camera.Alive())
            Steer(_camera, 0);
    }

    private void Steer(GameCameraThirdPerson camera, float seconds)
    {
        switch (method)
        {
            case NewTPCamMethod.SetLookAtOverride:
                camera.SetLookAtOverride(_lookAt, seconds);
                break;
            case NewTPCamMethod.ClearLookAtOverride:
                camera.ClearLookAtOverride(seconds);
                break;
            // The camera takes a speed, so 4 seconds become 0.5, and a duration of 0 is passed on
            // as 0 to avoid a division by zero. It also takes spin before pitch, hence Y before X.
            case NewTPCamMethod.MoveToRotation:
                // An interpolation takes 2 / speed seconds.
                camera.BeginAutoMove(seconds > 0 ? 2 / seconds : 0, new Vector2(_rotation.Y, _rotation.X), isRelativeToTarget);
                break;
            // Copies the direction of the current view and ignores the duration. Without a main
            // camera transform the guard fails and nothing happens.
            case NewTPCamMethod.SnapToMainCamera when KickStarter.CameraMainTransform is { } view:
                camera.SnapToDirection(view.Forward, view.Right);
                break;
        }
    }
}

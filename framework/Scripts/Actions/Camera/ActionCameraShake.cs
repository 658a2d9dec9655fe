/*
 * Starts a shake of the main camera with a given strength, length and intensity curve. List
 * parameters can supply the strength and the length. The first Run starts the shake, and the wait
 * goes by its duration, without asking the camera whether it still shakes.
 */
namespace TLW;

/// <summary>Shakes the main camera for a time. A skip starts the shake as well, without waiting for it.</summary>
public class ActionCameraShake : Action
{
    public int shakeIntensity;
    public int shakeIntensityParameterID = -1;
    public float duration = 1;
    public int durationParameterID = -1;
    /// <summary>
    /// A straight fall from 1 at time 0 to 0 at time 1, since both keys have a slope of -1;
    /// halfway, the value is 0.5.
    /// </summary>
    public Curve intensityCurve = new() { Keys = { new(0, 1, -1, -1), new(1, 0, -1, -1) } };
    public CameraShakeEffect cameraShakeEffect = CameraShakeEffect.TranslateAndRotate;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Shake";
    public override string Description => "Shakes the camera.";

    public static ActionCameraShake CreateNew(int intensity, float duration = 1, bool waitUntilFinish = true) =>
        new()
        {
            shakeIntensity = intensity,
            duration = duration,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        shakeIntensity = AssignInteger(parameters, shakeIntensityParameterID, shakeIntensity);
        duration = AssignFloat(parameters, durationParameterID, duration);
    }

    public override float Run()
    {
        // A later call means that the time is up, so the shake is not started twice.
        if (isRunning || KickStarter.mainCamera is not { } mainCamera)
            return StopWaiting();
        mainCamera.Shake(shakeIntensity, duration, cameraShakeEffect, intensityCurve);
        return WaitSeconds(duration);
    }
}

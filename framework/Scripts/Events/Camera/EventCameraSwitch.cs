/*
 * Runs the action list when the main camera switches to a camera that passes the condition, and
 * hands on that camera and the transition time.
 */
namespace TLW;

/// <summary>The main camera switches to another camera.</summary>
public class EventCameraSwitch : EventBase
{
    public _Camera? camera;

    public override string EventName => "OnSwitchCamera";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.GameObject, "Camera"), new(ParameterType.Float, "Transition time")];

    public override void Register() => EventManager.OnSwitchCamera += OnSwitchCamera;

    public override void Unregister() => EventManager.OnSwitchCamera -= OnSwitchCamera;

    private void OnSwitchCamera(_Camera? fromCamera, _Camera toCamera, float transitionTime)
    {
        // Only the target is tested, so the camera being left, which may be null, plays no part.
        if (Matches(camera, toCamera))
            Run(toCamera.GameObject, transitionTime);
    }
}

/*
 * Runs the action list when a split screen starts or stops, as startStop chooses. Register
 * subscribes to both events whatever the setting, and each handler tests the setting when its
 * event arrives, so a change of startStop takes effect without registering again.
 */
namespace TLW;

/// <summary>The screen is split between two cameras, or joined again.</summary>
public class EventCameraSplitScreen : EventBase
{
    public StartStop startStop;

    public override string EventName => startStop == StartStop.Start ? "OnCameraSplitScreenStart" : "OnCameraSplitScreenStop";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Camera")];

    public override void Register()
    {
        EventManager.OnCameraSplitScreenStart += OnCameraSplitScreenStart;
        EventManager.OnCameraSplitScreenStop += OnCameraSplitScreenStop;
    }

    public override void Unregister()
    {
        EventManager.OnCameraSplitScreenStart -= OnCameraSplitScreenStart;
        EventManager.OnCameraSplitScreenStop -= OnCameraSplitScreenStop;
    }

    private void OnCameraSplitScreenStart(
        _Camera splitCamera,
        CameraSplitOrientation orientation,
        float amountMain,
        float amountOther,
        bool isTopLeft
    )
    {
        // Only the camera is handed on; orientation, amounts and side have no entry in
        // GetParameterReferences.
        if (startStop == StartStop.Start)
            Run(splitCamera.GameObject);
    }

    private void OnCameraSplitScreenStop(_Camera splitCamera)
    {
        if (startStop == StartStop.Stop)
            Run(splitCamera.GameObject);
    }
}

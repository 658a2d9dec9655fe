namespace TLW;

/// <summary>The main camera begins to shake.</summary>
public class EventCameraShake : EventBase
{
    /// <summary>The camera that the main camera has to be attached to.</summary>
    public _Camera? camera;

    public override string EventName => "OnShakeCamera";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Float, "Duration")];

    public override void Register() => EventManager.OnShakeCamera += OnShakeCamera;

    public override void Unregister() => EventManager.OnShakeCamera -= OnShakeCamera;

    private void OnShakeCamera(float intensity, float duration)
    {
        if (Matches(camera, KickStarter.mainCamera?.attachedCamera))
            Run(duration);
    }
}

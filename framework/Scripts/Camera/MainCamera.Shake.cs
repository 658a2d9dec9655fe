namespace TLW;

/// <summary>Screen shake: the public calls and events around <see cref="ViewShake"/>.</summary>
public partial class MainCamera
{
    private ViewShake ViewShake => field ??= new ViewShake(Transform);

    /// <summary>Starts a shake. A curve shapes the intensity over the duration; without one it decays linearly.</summary>
    public void Shake(
        float intensity,
        float duration,
        CameraShakeEffect effect = CameraShakeEffect.TranslateAndRotate,
        Curve? curve = null
    )
    {
        ViewShake.Start(intensity, duration, effect, curve);
        EventManager.Call_OnShakeCamera(intensity, duration);
    }

    public bool IsShaking() => ViewShake.Intensity > 0;

    public void StopShaking()
    {
        ViewShake.Stop();
        ViewShake.RemoveOffset();
        EventManager.Call_OnShakeCamera(0, 0);
    }

    private void UpdateShake()
    {
        if (ViewShake.Intensity < 0)
            StopShaking();
        ViewShake.Update();
    }
}

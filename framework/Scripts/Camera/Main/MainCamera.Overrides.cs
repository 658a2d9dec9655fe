namespace TLW;

/// <summary>What changes the view on top of the attached camera: screen shake, and a timeline's camera track.</summary>
public partial class MainCamera
{
    /// <summary>How strong a timeline's shake is, compared with an ordinary one of the same intensity.</summary>
    private const float TimelineShake = 0.2f;

    private bool _timelineOverride;

    /// <summary>Starts a shake. A curve shapes the intensity over the duration; without one it decays linearly.</summary>
    public void Shake(
        float intensity,
        float duration,
        CameraShakeEffect effect = CameraShakeEffect.TranslateAndRotate,
        Curve? curve = null
    )
    {
        _shake.Start(intensity, duration, effect, curve);
        EventManager.Call_OnShakeCamera(intensity, duration);
    }

    public bool IsShaking() => _shake.Intensity > 0;

    public void StopShaking()
    {
        _shake.Stop();
        _shake.RemoveOffset();
        EventManager.Call_OnShakeCamera(0, 0);
    }

    /// <summary>Shows one game camera or a mix of two; with neither, the attached camera is shown again.</summary>
    public void SetTimelineOverride(_Camera? cam1, _Camera? cam2, float cam2Weight, float shakeIntensity = 0)
    {
        if (!cam1.Alive() && !cam2.Alive())
        {
            ReleaseTimelineOverride();
            return;
        }
        if (!_timelineOverride)
        {
            _timelineOverride = true;
            if (cam1.Alive())
                cam1.MoveCameraInstant();
            if (cam2.Alive())
                cam2.MoveCameraInstant();
        }

        _shake.Override(Math.Max(shakeIntensity, 0) * TimelineShake);

        if (!cam1.Alive())
            ApplyCameraData(CurrentFrameCameraData ??= new GameCameraData(this), new GameCameraData(cam2!), cam2Weight);
        else
            ApplyCameraData(cam1, cam2, cam2Weight);
    }

    public void ReleaseTimelineOverride()
    {
        _timelineOverride = false;
        _shake.Stop();
    }

    /// <summary>Writes into the debug window.</summary>
    public void DrawStatus()
    {
        if (!IsEnabled())
            Gui.Label("MainCamera: Disabled");
        else if (_timelineOverride)
            Gui.Label("Current camera: Set by Timeline");
        else
            Gui.Label($"Current camera: {attachedCamera?.Name}");
    }
}

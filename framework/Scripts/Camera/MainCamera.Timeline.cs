namespace TLW;

/// <summary>Timeline overrides of camera and fade, which a playing timeline sets every frame.</summary>
public partial class MainCamera
{
    /// <summary>How strong a timeline's shake is, compared with an ordinary one of the same intensity.</summary>
    private const float TimelineShake = 0.2f;

    private bool _timelineOverride;
    private Texture? _timelineFadeTexture;
    private float _timelineFadeWeight;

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

        ViewShake.Override(Math.Max(shakeIntensity, 0) * TimelineShake);

        if (!cam1.Alive())
            ApplyCameraData(CurrentFrameCameraData ??= new GameCameraData(this), new GameCameraData(cam2!), cam2Weight);
        else
            ApplyCameraData(cam1, cam2, cam2Weight);
    }

    public void ApplyCameraData(
        _Camera? cam1,
        _Camera? cam2,
        float weight,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    )
    {
        if (cam1.Alive() && cam2.Alive())
            ApplyCameraData(new GameCameraData(cam1), new GameCameraData(cam2), weight, moveMethod, timeCurve);
        else if ((cam1.OrNull() ?? cam2.OrNull()) is { } only)
            ApplyCameraData(new GameCameraData(only));
    }

    public void ReleaseTimelineOverride()
    {
        _timelineOverride = false;
        ViewShake.Stop();
    }

    /// <summary>Covers the screen with a texture; null ends the override.</summary>
    public void SetTimelineFadeOverride(Texture? texture, float weight)
    {
        _timelineFadeTexture = texture;
        _timelineFadeWeight = weight;
    }

    public void ReleaseTimelineFadeOverride() => _timelineFadeTexture = null;
}

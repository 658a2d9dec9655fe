using System.Collections;

namespace TLW;

/// <summary>A picture or video that the <see cref="BackgroundCamera"/> draws behind the scene while it is turned on.</summary>
public class BackgroundImage : RegisteredComponent
{
    public enum BackgroundImageSource
    {
        Texture,
        VideoClip,
    }

    private const float FarClipPlane = 0.02f;

    /// <summary>A shake keeps at least this intensity until its time is over.</summary>
    private const float LeastIntensity = 0.001f;

    public BackgroundImageSource backgroundImageSource;
    public VideoClip? backgroundVideo;

    /// <summary>With a video as the source, it is shown until the video is ready.</summary>
    public Texture? backgroundTexture;

    private VideoPlayer? _videoPlayer;
    private Routine? _videoStart;
    private Routine? _shake;

    private bool ShowsVideo => backgroundImageSource == BackgroundImageSource.VideoClip;

    public override void OnWake()
    {
        if (ShowsVideo)
            PrepareVideo();
    }

    public void SetImage(Texture? texture) => backgroundTexture = texture;

    public void SetBackgroundTexture(Texture? texture) => SetImage(texture);

    public void TurnOn()
    {
        if (BackgroundCamera.FindLayer(this) is { } layer)
            GameObject.Layer = layer;
        TurnOnUI();
    }

    /// <summary>Puts the picture, and then the video, on the background canvas; the object's layer stays as it is.</summary>
    public void TurnOnUI()
    {
        SetBackgroundCameraFarClipPlane(FarClipPlane);
        BackgroundImageUI.Instance.SetTexture(backgroundTexture);
        if (!ShowsVideo || !App.IsPlaying)
            return;

        CancelVideoPlayback();
        KickStarter.Optional.stateHandler?.BackgroundImages.Each(static image => image.CancelVideoPlayback());
        _videoStart = StartRoutine(PlayVideo(_videoPlayer.OrNull() ?? PrepareVideo()));
    }

    public void TurnOff()
    {
        GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);
        TurnOffUI();
    }

    /// <summary>Takes this image off the background canvas, unless another has replaced it there.</summary>
    public void TurnOffUI()
    {
        CancelVideoPlayback();
        if (_videoPlayer?.Texture is { } videoTexture)
            BackgroundImageUI.Instance.ClearTexture(videoTexture);
        if (backgroundTexture.Alive())
            BackgroundImageUI.Instance.ClearTexture(backgroundTexture);
    }

    public void CancelVideoPlayback()
    {
        _videoStart?.Stop();
        _videoPlayer?.Stop();
    }

    /// <param name="shakeCurve">Shapes the intensity over the duration; without one it falls evenly.</param>
    public void Shake(float intensity, float duration, Curve? shakeCurve = null)
    {
        _shake?.Stop();
        _shake = StartRoutine(ShakeOverTime(intensity, Transition.Start(duration, MoveMethod.Linear, null), shakeCurve));
    }

    private VideoPlayer PrepareVideo()
    {
        _videoPlayer = GameObject.Get<VideoPlayer>();
        if (_videoPlayer is null)
        {
            _videoPlayer = GameObject.Add<VideoPlayer>();
            _videoPlayer.IsLooping = true;
        }
        _videoPlayer.PlayOnEnable = false;
        _videoPlayer.Stop();
        _videoPlayer.Target = VideoTarget.None;
        _videoPlayer.Clip = backgroundVideo;
        return _videoPlayer;
    }

    private static IEnumerator PlayVideo(VideoPlayer player)
    {
        yield return Wait.FrameEnd;
        player.Prepare();
        while (player.IsPreparing)
            yield return Wait.FrameEnd;

        // The player has logged why it failed; the still picture stays.
        if (!player.IsPrepared)
            yield break;
        player.Play();
        yield return Wait.FrameEnd;
        BackgroundImageUI.Instance.SetTexture(player.Texture);
    }

    private static IEnumerator ShakeOverTime(float startIntensity, Transition transition, Curve? curve)
    {
        BackgroundImageUI canvas = BackgroundImageUI.Instance;
        while (startIntensity > 0 && !transition.IsOver)
        {
            float share = curve?.At(transition.Progress) ?? 1 - transition.Progress;
            canvas.SetShakeIntensity(Chance.Float(0, MathF.Max(startIntensity * share, LeastIntensity)) * 0.2f);
            yield return Wait.FrameEnd;
        }
        canvas.SetShakeIntensity(0);
    }

    private void SetBackgroundCameraFarClipPlane(float value)
    {
        if (BackgroundCamera.Instance is { } camera)
            camera.Camera.Far = value;
        else
            TLWDebug.LogWarning("Cannot find BackgroundCamera", this);
    }
}

using System.Collections;

namespace TLW;

/// <summary>A picture that the <see cref="BackgroundCamera"/> draws behind the scene while it is turned on.</summary>
public class BackgroundImage : Component
{
    // Not built yet: a video as the source (backgroundImageSource, backgroundVideo), and the state handler's set of background
    // images, through which a starting video cancels the others.

    private const float FarClipPlane = 0.02f;

    /// <summary>A shake keeps at least this intensity until its time is over.</summary>
    private const float LeastIntensity = 0.001f;

    public Texture? backgroundTexture;

    private Routine? _shake;

    public void SetImage(Texture? texture) => backgroundTexture = texture;

    public void SetBackgroundTexture(Texture? texture) => SetImage(texture);

    public void TurnOn()
    {
        if (BackgroundCamera.FindLayer(this) is { } layer)
            GameObject.Layer = layer;
        SetBackgroundCameraFarClipPlane(FarClipPlane);
        BackgroundImageUI.Instance.SetTexture(backgroundTexture);
    }

    public void TurnOff()
    {
        GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);
        if (backgroundTexture.Alive())
            BackgroundImageUI.Instance.ClearTexture(backgroundTexture);
    }

    /// <param name="shakeCurve">Shapes the intensity over the duration; without one it falls evenly.</param>
    public void Shake(float intensity, float duration, Curve? shakeCurve = null)
    {
        _shake?.Stop();
        _shake = StartRoutine(ShakeOverTime(intensity, Transition.Start(duration, MoveMethod.Linear, null), shakeCurve));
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

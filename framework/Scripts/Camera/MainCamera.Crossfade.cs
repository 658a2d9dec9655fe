using System.Collections;

namespace TLW;

/// <summary>Crossfades and overlays: a screenshot drawn over the next game camera or the next scene.</summary>
public partial class MainCamera
{
    private Routine? _crossfade;

    /// <summary>The screenshot of the old view while it fades out.</summary>
    private Texture? _crossfadeTexture;

    /// <summary>Switches to another game camera and fades out a screenshot of the current view over it.</summary>
    public void Crossfade(float transitionDuration, _Camera? linkedCamera, Curve? fadeCurve = null)
    {
        StopCrossfade();
        _crossfade = StartRoutine(RunCrossfade(transitionDuration, linkedCamera, fadeCurve));
    }

    public void StopCrossfade()
    {
        _crossfade?.Stop();
        _crossfade = null;
        if (_crossfadeTexture == null)
            return;
        _crossfadeTexture.Destroy();
        _crossfadeTexture = null;
        EndFade(0);
    }

    /// <summary>Shows a screenshot until the next scene appears. Call it at the end of a frame.</summary>
    public void TakeOverlayScreenshot()
    {
        Texture picture = CaptureScreen();
        picture.Name = "OverlayTexture";
        FadeOut(0, picture);
        KickStarter.sceneChanger.SetTransitionTexture(picture);
    }

    private IEnumerator RunCrossfade(float duration, _Camera? camera, Curve? fadeCurve)
    {
        yield return Wait.FrameEnd;
        Texture picture = CaptureScreen();
        SetGameCamera(camera);
        FadeIn(duration, true, CameraFadePauseBehaviour.Cancel, fadeCurve);
        if (isFading())
            _crossfadeTexture = picture;
    }

    private static Texture CaptureScreen()
    {
        Texture picture = Screen.Capture();
        if (KickStarter.settingsManager.linearColorTextures)
            MakeLinear(picture);
        return picture;
    }

    internal static void MakeLinear(Texture picture)
    {
        Span<byte> linear = stackalloc byte[256];
        for (int i = 0; i < linear.Length; i++)
        {
            float shade = i / 255f;
            shade = shade <= 0.04045f ? shade / 12.92f : MathF.Pow((shade + 0.055f) / 1.055f, 2.4f);
            linear[i] = (byte)MathF.Round(shade * 255);
        }
        foreach (ref uint pixel in picture.Pixels)
        {
            uint opacity = pixel & 0xFF000000;
            pixel =
                opacity | (uint)linear[(byte)(pixel >> 16)] << 16 | (uint)linear[(byte)(pixel >> 8)] << 8 | linear[(byte)pixel];
        }
        picture.Apply();
    }
}

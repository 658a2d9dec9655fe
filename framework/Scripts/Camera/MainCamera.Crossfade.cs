using System.Collections;

namespace TLW;

/// <summary>Pictures of the screen that lie over what comes next: over another game camera, or over another scene.</summary>
public partial class MainCamera
{
    private Routine? _crossfade;

    /// <summary>The old view, for as long as it fades away.</summary>
    private Texture? _crossfadeTexture;

    /// <summary>Shows another game camera, over which the present picture fades away.</summary>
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

    /// <summary>Holds the present picture until the next scene is shown. To be called at the end of a frame.</summary>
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

namespace TLW;

/// <summary>Covering the screen and showing it again.</summary>
public partial class MainCamera
{
    public Texture? fadeTexture;

    /// <summary>How many more frames the screen stays black.</summary>
    public int overlayFrames;

    public virtual void FadeIn(float duration, bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel, Curve? fadeCurve = null) { }

    public virtual void FadeOut(float duration, bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel, Curve? fadeCurve = null) { }

    public virtual bool isFading() => false;
    public void SetFadeTexture(Texture? texture) { }
    public void TakeOverlayScreenshot() { }
    public void ForceOverlayForFrames(int numFrames) => overlayFrames = numFrames;
    public bool IsShowingForcedOverlay() => overlayFrames > 0;
    public virtual void OnInitialiseScene() { }
    public void DrawCameraFade() { }
}

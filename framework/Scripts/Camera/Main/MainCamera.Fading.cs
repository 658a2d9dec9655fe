namespace TLW;

/// <summary>
/// Screen fades, drawn by <see cref="ScreenFade"/> with a texture that is usually black. A fade in reveals the scene; a fade out
/// hides it and leaves it hidden. A forced overlay covers a scene's first frames completely, and fades wait until it ends.
/// </summary>
public partial class MainCamera
{
    /// <summary>More frames than any scene needs to initialise; the end of initialisation lifts the overlay.</summary>
    private const int UntilSceneIsReady = 2000;

    public Texture? fadeTexture;
    public bool renderFading = true;
    public int drawDepth = -1000;

    /// <summary>For how many more frames the forced overlay covers the screen.</summary>
    public int overlayFrames;

    public void SetDefaultFadeTexture(Texture? texture)
    {
        if (texture.Alive())
            fadeTexture = texture;
    }

    /// <summary>Uses another fade texture until the scene has faded in again.</summary>
    public void SetFadeTexture(Texture? texture) => _fade.SetTempTexture(texture);

    public void ReleaseFadeTexture() => _fade.SetTempTexture(null);

    public Texture? GetFadeTexture() => _fade.Texture;

    public float GetFadeAlpha() => _fade.Alpha;

    /// <summary>
    /// Fades in. Unless a complete fade is forced, it continues from the current opacity at the same rate, and so takes less
    /// time. Only a complete fade uses the curve.
    /// </summary>
    public virtual void FadeIn(
        float duration,
        bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel,
        Curve? fadeCurve = null
    ) => _fade.FadeIn(duration, forceCompleteTransition, pauseBehaviour, fadeCurve);

    /// <summary>Fades out, with the same options as a fade in.</summary>
    public virtual void FadeOut(
        float duration,
        bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel,
        Curve? fadeCurve = null
    ) => _fade.FadeOut(duration, forceCompleteTransition, pauseBehaviour, fadeCurve);

    public void FadeOut(
        float duration,
        Texture? tempTexture,
        bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel,
        Curve? fadeCurve = null
    )
    {
        if (tempTexture.Alive())
            SetFadeTexture(tempTexture);
        FadeOut(duration, forceCompleteTransition, pauseBehaviour, fadeCurve);
    }

    public virtual bool isFading() => _fade.IsRunning;

    /// <summary>Switches to another game camera and fades out a screenshot of the current view over it.</summary>
    public void Crossfade(float transitionDuration, _Camera? linkedCamera, Curve? fadeCurve = null) =>
        _fade.Crossfade(transitionDuration, linkedCamera, fadeCurve);

    public void StopCrossfade() => _fade.StopCrossfade();

    /// <summary>Shows a screenshot until the next scene appears. Call it at the end of a frame.</summary>
    public void TakeOverlayScreenshot()
    {
        Texture picture = Screenshot.Take();
        picture.Name = "OverlayTexture";
        FadeOut(0, picture);
        KickStarter.sceneChanger.SetTransitionTexture(picture);
    }

    /// <summary>Covers the screen with a texture, for a timeline that sets it every frame; null ends the override.</summary>
    public void SetTimelineFadeOverride(Texture? texture, float weight) => _fade.SetTimelineOverride(texture, weight);

    public void ReleaseTimelineFadeOverride() => _fade.SetTimelineOverride(null, 0);

    public void ForceOverlayForFrames(int numFrames) => overlayFrames = numFrames;

    public bool IsShowingForcedOverlay() => overlayFrames > 0;

    /// <summary>Called even while the cameras are switched off, because the game is in a cutscene until the overlay ends.</summary>
    internal void CountOverlayFrame()
    {
        if (overlayFrames > 0)
            overlayFrames--;
    }

    public virtual void OnInitialiseScene()
    {
        if (KickStarter.settingsManager.blackOutWhenInitialising)
            overlayFrames = UntilSceneIsReady;
    }

    public virtual void OnAfterChangeScene(LoadingGame loadingGame) =>
        overlayFrames = KickStarter.settingsManager.blackOutWhenInitialising ? 2 : 0;

    public void DrawCameraFade() => _fade.Draw();
}

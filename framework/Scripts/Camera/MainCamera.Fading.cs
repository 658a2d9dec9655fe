/*
 * Keeps one opacity, _alpha, for how far the scene is hidden, and draws a texture over the whole
 * screen with it. FadeIn and FadeOut stop a crossfade, then either jump to the end value through
 * EndFade or set up a countdown through BeginFade. UpdateCameraFade turns that countdown into a
 * new opacity, and DrawCameraFade puts the result on the screen. A timeline's texture takes
 * precedence over forced overlay frames, and those over the ordinary fade. Crossfades share the
 * same timer and opacity, but draw their screenshot instead of the fade texture.
 */
namespace TLW;

/// <summary>
/// Screen fades, drawn with a texture that is usually black. A fade in reveals the scene; a fade out hides it and leaves it
/// hidden. A scene's first frames can also be covered completely, and fades wait until those have passed.
/// </summary>
public partial class MainCamera
{
    /// <summary>More frames than any scene needs to initialise; the end of initialisation lifts the cover.</summary>
    private const int UntilSceneIsReady = 2000;
    private const float MinAlpha = 0.01f;

    private static readonly Curve _evenly = Curve.Linear();

    public Texture? fadeTexture;
    public bool renderFading = true;
    public int drawDepth = -1000;

    /// <summary>How many more frames the screen is covered.</summary>
    public int overlayFrames;

    private Texture? _tempFadeTexture;
    private FadeType _fadeType;
    private CameraFadePauseBehaviour _pauseBehaviour;
    private Curve _fadeCurve = _evenly;
    private float _fadeDuration;
    /// <summary>
    /// Time left, counted down to 0, which also means that no fade is running. It starts below
    /// _fadeDuration when a fade continues from a partial opacity.
    /// </summary>
    private float _fadeTimer;

    /// <summary>The fade's opacity, from 0 to 1.</summary>
    private float _alpha;

    public void SetDefaultFadeTexture(Texture? texture)
    {
        if (texture.Alive())
            fadeTexture = texture;
    }

    /// <summary>Uses another fade texture until the scene has faded in again.</summary>
    public void SetFadeTexture(Texture? texture) => _tempFadeTexture = texture;

    public void ReleaseFadeTexture() => _tempFadeTexture = null;

    public Texture? GetFadeTexture() => _timelineFadeTexture.OrNull() ?? _tempFadeTexture.OrNull() ?? fadeTexture.OrNull();

    public float GetFadeAlpha() => _timelineFadeTexture.Alive() ? _timelineFadeWeight : _alpha;

    /// <summary>
    /// Fades in. Unless a complete fade is forced, it continues from the current opacity at the same rate, and so takes less
    /// time.
    /// </summary>
    public virtual void FadeIn(
        float duration,
        bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel,
        Curve? fadeCurve = null
    )
    {
        // If a crossfade is showing its screenshot, this also resets _alpha to 0, so an unforced
        // fade in then ends at once.
        StopCrossfade();
        if (duration <= 0 || !forceCompleteTransition && _alpha <= 0)
        {
            EndFade(0);
            ReleaseFadeTexture();
            return;
        }
        if (forceCompleteTransition)
            _alpha = 1;
        // With _alpha at 0.4 and a duration of 2, an unforced fade gets a timer of 0.8;
        // UpdateCameraFade then starts from a share of 0.6 and an opacity of 0.4, without a jump.
        // A custom curve would break that match, so it is used only for a complete fade.
        BeginFade(FadeType.fadeIn, duration, _alpha, pauseBehaviour, forceCompleteTransition ? fadeCurve : null);
    }

    /// <summary>Fades out, with the same options as a fade in.</summary>
    public virtual void FadeOut(
        float duration,
        bool forceCompleteTransition = true,
        CameraFadePauseBehaviour pauseBehaviour = CameraFadePauseBehaviour.Cancel,
        Curve? fadeCurve = null
    )
    {
        StopCrossfade();
        if (duration <= 0 || !forceCompleteTransition && _alpha >= 1)
        {
            EndFade(1);
            return;
        }
        // Just above zero, so that DrawCameraFade draws the fade from the start instead of leaving
        // at its zero-opacity exit.
        if (forceCompleteTransition || _alpha <= 0)
            _alpha = MinAlpha;
        BeginFade(
            FadeType.fadeOut,
            duration,
            forceCompleteTransition ? 1 : 1 - _alpha,
            pauseBehaviour,
            forceCompleteTransition ? fadeCurve : null
        );
    }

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

    /// <summary>
    /// The opacity counts as well as the timer: a curve that reaches its end value early makes this
    /// false while time is still left.
    /// </summary>
    public virtual bool isFading() => _fadeTimer > 0 && (_fadeType == FadeType.fadeOut ? _alpha < 1 : _alpha > 0);

    public void ForceOverlayForFrames(int numFrames) => overlayFrames = numFrames;

    public bool IsShowingForcedOverlay() => overlayFrames > 0;

    public virtual void OnInitialiseScene()
    {
        if (KickStarter.settingsManager.blackOutWhenInitialising)
            overlayFrames = UntilSceneIsReady;
    }

    public virtual void OnAfterChangeScene(LoadingGame loadingGame) =>
        overlayFrames = KickStarter.settingsManager.blackOutWhenInitialising ? 2 : 0;

    public void DrawCameraFade()
    {
        if (_timelineFadeTexture.Alive())
        {
            if (!renderFading)
                return;
            Color color = Gui.Color;
            Cover(_timelineFadeTexture, _timelineFadeWeight);
            Gui.Color = color;
            return;
        }

        if (overlayFrames > 0 && renderFading && GetFadeTexture() is { } overlay)
        {
            Cover(overlay, 1);
            return;
        }

        if (_alpha <= 0)
        {
            // A fade out whose curve still gives 0 counts as fading, so its temporary texture is
            // kept for when it becomes visible.
            if (!isFading())
                ReleaseFadeTexture();
            return;
        }
        if (KickStarter.stateHandler.IsPaused())
        {
            // Cancel ends the fade and reveals the scene, whereas Hide only skips the drawing. A
            // finished fade out is affected too, because its opacity stays at 1.
            if (_pauseBehaviour == CameraFadePauseBehaviour.Cancel)
                FadeIn(0);
            if (_pauseBehaviour is CameraFadePauseBehaviour.Cancel or CameraFadePauseBehaviour.Hide)
                return;
        }

        // Tested before renderFading, so turning that off hides ordinary fades but not a
        // crossfade.
        if (_crossfadeTexture.Alive())
            Cover(_crossfadeTexture, _alpha);
        else if (_crossfadeTexture != null)
            TLWDebug.LogWarning("Cannot crossfade as the crossfade texture was not succesfully generated.", this);
        else if (!renderFading)
            return;
        else if (GetFadeTexture() is { } texture)
            Cover(texture, _alpha);
        else
            TLWDebug.LogWarning("Cannot fade camera as no fade texture has been assigned.", this);
    }

    private void BeginFade(
        FadeType fadeType,
        float duration,
        float shareLeft,
        CameraFadePauseBehaviour pauseBehaviour,
        Curve? fadeCurve
    )
    {
        _fadeType = fadeType;
        _fadeDuration = duration;
        _fadeTimer = duration * shareLeft;
        _pauseBehaviour = pauseBehaviour;
        _fadeCurve = fadeCurve ?? _evenly;
    }

    private void EndFade(float alpha)
    {
        _alpha = alpha;
        _fadeDuration = _fadeTimer = 0;
    }

    private void UpdateCameraFade()
    {
        // Waiting during forced overlay frames keeps a fade from passing unseen beneath the cover.
        if (_fadeTimer <= 0 || overlayFrames > 0)
            return;

        _fadeTimer -= _pauseBehaviour == CameraFadePauseBehaviour.Continue ? Time.RealDelta : Time.Delta;
        if (_fadeTimer <= 0)
        {
            EndFade(_fadeType == FadeType.fadeIn ? 0 : 1);
            StopCrossfade();
            return;
        }

        float share = 1 - _fadeTimer / _fadeDuration;
        // The curve's time is stretched to the fade: if its last key is at 2, a half-finished fade
        // reads it at 1. A curve without keys leaves the share linear.
        if (_fadeCurve.Keys.Count > 0)
            share = _fadeCurve.At(share * _fadeCurve.Keys[^1].Time);
        _alpha = Math.Clamp(_fadeType == FadeType.fadeIn ? 1 - share : share, 0, 1);
    }

    private void Cover(Texture texture, float alpha)
    {
        Gui.Color = Gui.Color with { A = alpha };
        Gui.Depth = drawDepth;
        Gui.Draw(texture, new Rect(0, 0, TLWScreen.width, TLWScreen.height));
    }
}

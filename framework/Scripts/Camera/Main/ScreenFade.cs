/*
 * Runs the fades that cover the screen with a texture of changing opacity. FadeIn, which uncovers
 * the picture, and FadeOut, which covers it, set up a countdown; Update turns the time left into
 * an opacity, and Draw paints the result. A crossfade is a FadeIn that shows a screenshot of the
 * old view while the new camera already renders beneath it. The screenshot is owned here and must
 * be destroyed when the crossfade ends.
 */
using System.Collections;

namespace TLW;

/// <summary>
/// The texture that the main camera draws over the screen, and its opacity. In order of precedence: a timeline's fade, the forced
/// overlay, a crossfade's screenshot, an ordinary fade.
/// </summary>
internal sealed class ScreenFade(MainCamera camera)
{
    private const float MinAlpha = 0.01f;

    private static readonly Curve _linear = Curve.Linear();

    private Texture? _tempTexture;
    private FadeType _type;
    private CameraFadePauseBehaviour _pauseBehaviour;
    private Curve _curve = _linear;
    private float _duration;
    private float _timeLeft;
    private float _alpha;

    private Routine? _crossfade;
    private Texture? _crossfadeTexture;

    /// <summary>
    /// Kept apart from the ordinary fade, which keeps its own opacity and countdown and shows again
    /// once the timeline lets go.
    /// </summary>
    private Texture? _timelineTexture;
    private float _timelineAlpha;

    public Texture? Texture => _timelineTexture.OrNull() ?? _tempTexture.OrNull() ?? camera.fadeTexture.OrNull();
    public float Alpha => _timelineTexture.Alive() ? _timelineAlpha : _alpha;
    public bool IsRunning => _timeLeft > 0 && (_type == FadeType.fadeOut ? _alpha < 1 : _alpha > 0);

    public void SetTempTexture(Texture? texture) => _tempTexture = texture;

    public void SetTimelineOverride(Texture? texture, float alpha)
    {
        _timelineTexture = texture;
        _timelineAlpha = alpha;
    }

    public void FadeIn(float duration, bool isComplete, CameraFadePauseBehaviour pauseBehaviour, Curve? curve)
    {
        StopCrossfade();
        if (duration <= 0 || !isComplete && _alpha <= 0)
        {
            End(0);
            _tempTexture = null;
            return;
        }
        if (isComplete)
            _alpha = 1;
        // An incomplete fade goes on from the present opacity in a share of the time. With a
        // duration of 2 and an opacity of 0.25, 0.5 is left, so Update starts at a progress of
        // 0.75 and an opacity of 0.25. A custom curve could make the picture jump there, so it is
        // used only for complete fades.
        Begin(FadeType.fadeIn, duration, _alpha, pauseBehaviour, isComplete ? curve : null);
    }

    public void FadeOut(float duration, bool isComplete, CameraFadePauseBehaviour pauseBehaviour, Curve? curve)
    {
        StopCrossfade();
        if (duration <= 0 || !isComplete && _alpha >= 1)
        {
            End(1);
            return;
        }
        // Above zero, so that Draw takes the fade's branch at once and not the one that can drop
        // the temporary texture.
        if (isComplete || _alpha <= 0)
            _alpha = MinAlpha;
        Begin(FadeType.fadeOut, duration, isComplete ? 1 : 1 - _alpha, pauseBehaviour, isComplete ? curve : null);
    }

    public void Crossfade(float duration, _Camera? to, Curve? curve)
    {
        StopCrossfade();
        _crossfade = camera.StartRoutine(RunCrossfade(duration, to, curve));
    }

    public void StopCrossfade()
    {
        _crossfade?.Stop();
        _crossfade = null;
        // Without a screenshot the opacity is left alone, as FadeIn and FadeOut may have to
        // continue from it.
        if (_crossfadeTexture == null)
            return;
        _crossfadeTexture.Destroy();
        _crossfadeTexture = null;
        End(0);
    }

    public void Update()
    {
        if (_timeLeft <= 0 || camera.IsShowingForcedOverlay())
            return;

        _timeLeft -= _pauseBehaviour == CameraFadePauseBehaviour.Continue ? Time.RealDelta : Time.Delta;
        if (_timeLeft <= 0)
        {
            // Sets the exact end value, wherever the curve ends.
            End(_type == FadeType.fadeIn ? 0 : 1);
            StopCrossfade();
            return;
        }

        float progress = 1 - _timeLeft / _duration;
        // Stretches progress over the curve's own length: halfway through a fade, a curve whose
        // last key is at 3 is read at 1.5. A curve without keys gives a linear fade.
        if (_curve.Keys.Count > 0)
            progress = _curve.At(progress * _curve.Keys[^1].Time);
        _alpha = Math.Clamp(_type == FadeType.fadeIn ? 1 - progress : progress, 0, 1);
    }

    public void Draw()
    {
        if (_timelineTexture.Alive())
            DrawTimelineFade(_timelineTexture);
        else if (IsBlackedOut && Texture is { } overlay)
            Cover(overlay, 1);
        else if (_alpha > 0)
            DrawFade();
        else if (!camera.isFading())
            _tempTexture = null;
    }

    /// <summary>A slot that is saved while a cutscene is skipped must not get a black picture.</summary>
    private bool IsBlackedOut =>
        camera.IsShowingForcedOverlay() && camera.renderFading && !KickStarter.saveSystem.IsTakingSaveScreenshot;

    private void Begin(FadeType type, float duration, float shareLeft, CameraFadePauseBehaviour pauseBehaviour, Curve? curve)
    {
        _type = type;
        _duration = duration;
        _timeLeft = duration * shareLeft;
        _pauseBehaviour = pauseBehaviour;
        _curve = curve ?? _linear;
    }

    private void End(float alpha)
    {
        _alpha = alpha;
        _timeLeft = 0;
    }

    private IEnumerator RunCrossfade(float duration, _Camera? to, Curve? curve)
    {
        // Waits for the frame to be finished, so that the screenshot shows the old view complete.
        yield return Wait.FrameEnd;
        Texture screenshot = Screenshot.Take();
        camera.ResetMoving();
        camera.SetGameCamera(to);
        // Starting this fade stops the routine that is running, so no yield may follow; the steps
        // below still run as part of the same resumption.
        camera.FadeIn(duration, true, CameraFadePauseBehaviour.Cancel, curve);

        // Set last, because starting a fade ends any crossfade.
        if (camera.isFading())
            _crossfadeTexture = screenshot;
        else
            screenshot.Destroy();
    }

    private void DrawTimelineFade(Texture texture)
    {
        if (!camera.renderFading)
            return;
        Color color = Gui.Color;
        Cover(texture, _timelineAlpha);
        Gui.Color = color;
    }

    private void DrawFade()
    {
        if (KickStarter.stateHandler.IsPaused())
        {
            // Cancel ends the fade for good, while Hide only skips the drawing and lets it show
            // again after the pause.
            if (_pauseBehaviour == CameraFadePauseBehaviour.Cancel)
                camera.FadeIn(0);
            if (_pauseBehaviour is CameraFadePauseBehaviour.Cancel or CameraFadePauseBehaviour.Hide)
                return;
        }

        // Tested before renderFading, so a crossfade is drawn even when that is off.
        if (_crossfadeTexture.Alive())
            Cover(_crossfadeTexture, _alpha);
        else if (_crossfadeTexture != null)
            TLWDebug.LogWarning("Cannot crossfade as the crossfade texture was not succesfully generated.", camera);
        else if (!camera.renderFading)
            return;
        else if (Texture is { } texture)
            Cover(texture, _alpha);
        else
            TLWDebug.LogWarning("Cannot fade camera as no fade texture has been assigned.", camera);
    }

    /// <summary>
    /// Changes only the alpha of the current GUI colour, so its tint also affects the texture.
    /// Colour and depth stay set afterwards.
    /// </summary>
    private void Cover(Texture texture, float alpha)
    {
        Gui.Color = Gui.Color with { A = alpha };
        Gui.Depth = camera.drawDepth;
        Gui.Draw(texture, new Rect(0, 0, TLWScreen.width, TLWScreen.height));
    }
}

/*
 * Shows up to four direction arrows and runs the action list of the one chosen. TurnOn registers
 * the prompt as the player input's active arrows and fades it in; only then does Choose, behind
 * the four Do methods, accept a direction. Choosing starts a fade-out in which the chosen arrow
 * grows, and runs its list at once without waiting for the fade. The fade routines change the
 * shared alpha and size, which DrawArrows reads on each call, so only one may run at a time.
 */
using System.Collections;

namespace TLW;

public enum TLW_Direction
{
    None,
    Up,
    Down,
    Left,
    Right,
}

/// <summary>Which input chooses an arrow.</summary>
public enum ArrowPromptType
{
    KeyOnly,
    ClickOnly,
    KeyAndClick,
}

/// <summary>Up to four arrows on the screen; choosing one by key or click runs its action list.</summary>
public class ArrowPrompt : RegisteredComponent
{
    private const float RestingSize = 0.05f;
    private const float AlphaPerStep = 0.05f;
    private const float GrowthPerStep = 0.005f;

    public ActionListSource source;
    public ArrowPromptType arrowPromptType = ArrowPromptType.KeyAndClick;
    public Arrow upArrow = new();
    public Arrow downArrow = new();
    public Arrow leftArrow = new();
    public Arrow rightArrow = new();
    public bool disableHotspots = true; // while the prompt is on
    public float positionFactor = 1; // distance from the screen's edges, in tenths of the screen
    public float scaleFactor = 1;

    /// <summary>
    /// True from the end of the fade-in until an arrow is chosen or the prompt is turned off.
    /// </summary>
    private bool _isOn;
    /// <summary>
    /// None until an arrow is chosen; TurnOn resets it.
    /// </summary>
    private TLW_Direction _directionToAnimate;
    private float _alpha;
    /// <summary>
    /// Shared by all arrows, though only the chosen one's rectangle follows its growth.
    /// </summary>
    private float _arrowSize = RestingSize;

    public float LargeSize => 2 * SmallSize;
    public float SmallSize => _arrowSize * scaleFactor;

    /// <summary>Fades the arrows in; they can be chosen once they are opaque.</summary>
    public void TurnOn()
    {
        // A prompt without arrows must not become the active one, as nothing could be chosen to
        // end it.
        if (!upArrow.isPresent && !downArrow.isPresent && !leftArrow.isPresent && !rightArrow.isPresent)
            return;

        KickStarter.playerInput.activeArrows = this;
        _directionToAnimate = TLW_Direction.None;
        _arrowSize = RestingSize;
        // A fade-out still running from the last choice would otherwise pull the alpha down
        // against the new fade-in.
        StopRoutines();
        StartRoutine(FadeIn());
    }

    public void TurnOff()
    {
        Disable();
        StopRoutines();
        // Hides the arrows at once, since stopping the routines leaves the alpha wherever the fade
        // was.
        _alpha = 0;
    }

    public void DoUp() => Choose(upArrow, TLW_Direction.Up);

    public void DoDown() => Choose(downArrow, TLW_Direction.Down);

    public void DoLeft() => Choose(leftArrow, TLW_Direction.Left);

    public void DoRight() => Choose(rightArrow, TLW_Direction.Right);

    public void DrawArrows()
    {
        if (_alpha <= 0)
            return;

        Color guiColor = Gui.Color;
        Gui.Color = guiColor with { A = _alpha };
        // A positionFactor of 1 gives a margin of 0.1, so the arrows sit at 0.1 and 0.9 of the
        // screen.
        float margin = 0.1f * positionFactor;
        Draw(upArrow, TLW_Direction.Up, TaleGame.GUIRect(0.5f, margin, LargeSize, SmallSize));
        Draw(downArrow, TLW_Direction.Down, TaleGame.GUIRect(0.5f, 1 - margin, LargeSize, SmallSize));
        Draw(leftArrow, TLW_Direction.Left, TaleGame.GUIRect(margin, 0.5f, SmallSize, LargeSize));
        Draw(rightArrow, TLW_Direction.Right, TaleGame.GUIRect(1 - margin, 0.5f, SmallSize, LargeSize));
        // The colour is global to the GUI, so it is put back for whatever is drawn next.
        Gui.Color = guiColor;
    }

    /// <summary>While the chosen arrow grows, the others keep their rectangles.</summary>
    private void Draw(Arrow arrow, TLW_Direction direction, Rect area)
    {
        if (!arrow.isPresent)
            return;
        // Without a main camera the area is used as it is.
        if (_directionToAnimate == TLW_Direction.None || _directionToAnimate == direction)
            arrow.rect = KickStarter.mainCamera?.LimitMenuToAspect(area) ?? area;
        arrow.Draw();
    }

    private void Choose(Arrow arrow, TLW_Direction direction)
    {
        if (!arrow.isPresent || !_isOn || _directionToAnimate != TLW_Direction.None)
            return;

        _directionToAnimate = direction;
        StopRoutines();
        StartRoutine(FadeOut());
        // Must come before the list runs. A list that turns this same prompt on again would
        // otherwise have its new registration cleared.
        Disable();
        arrow.Run(source);
    }

    private void Disable()
    {
        // Leaves the registration alone when another prompt has taken over in the meantime.
        if (KickStarter.Optional.playerInput is { } input && input.activeArrows == this)
            input.activeArrows = null;
        _isOn = false;
    }

    private IEnumerator FadeIn()
    {
        _alpha = 0;
        // Stops one step short of 1, after about 19 steps, and the exact value is set below so
        // that rounding cannot push it past 1.
        while (_alpha < 1 - AlphaPerStep)
        {
            _alpha += AlphaPerStep;
            yield return Wait.Step;
        }
        _alpha = 1;
        _isOn = true;
    }

    private IEnumerator FadeOut()
    {
        _alpha = 1;
        _arrowSize = RestingSize;
        while (_alpha > AlphaPerStep)
        {
            // Over about 19 steps the size grows from 0.05 to roughly 0.145, nearly three times as
            // large.
            _arrowSize += GrowthPerStep;
            _alpha -= AlphaPerStep;
            yield return Wait.Step;
        }
        _alpha = 0;
    }
}

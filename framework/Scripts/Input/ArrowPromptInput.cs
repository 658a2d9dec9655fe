/*
 * Turns a key, stick, drag or click into a call of the matching Do method of an arrow prompt.
 * Update tries the direction first unless the prompt is click-only, then a single click unless it
 * is key-only. Each attempt calls at most one method, the first that matches in its own order.
 */
namespace TLW;

/// <summary>Chooses an arrow of the active arrow prompt by key, swipe or click.</summary>
internal static class ArrowPromptInput
{
    private const float KeyThreshold = 0.05f;
    private const float StickThreshold = 0.95f;

    private static SettingsManager Settings => KickStarter.settingsManager;

    public static void Update(PlayerInput input, ArrowPrompt prompt)
    {
        if (prompt.arrowPromptType != ArrowPromptType.ClickOnly)
            PressByDirection(prompt, ReadDirection(input));
        if (prompt.arrowPromptType != ArrowPromptType.KeyOnly && input.GetMouseState() == MouseState.SingleClick)
        {
            PressAt(prompt, input.GetInvertedMouse());
            // The click is used up only if the prompt is no longer the active one; a click that
            // leaves it active stays readable for other code.
            if (input.activeArrows != prompt)
                input.ResetMouseClick();
        }
    }

    /// <summary>The direction with y downwards, as in a drag.</summary>
    private static Vector2 ReadDirection(PlayerInput input)
    {
        // Divides by both thresholds in turn: a drag of 100 with thresholds of 10 and 5 gives 2.
        if (input.dragState == DragState.ScreenArrows)
            return input.GetDragVector() / Settings.dragRunThreshold / Settings.dragWalkThreshold;
        // The vertical axis is positive upwards, so it is negated to match a drag.
        return new Vector2(input.InputGetAxis("Horizontal"), -input.InputGetAxis("Vertical"));
    }

    private static void PressByDirection(ArrowPrompt prompt, Vector2 direction)
    {
        float threshold = Settings.inputMethod == InputMethod.MouseAndKeyboard ? KeyThreshold : StickThreshold;
        // Horizontal wins over vertical, whichever is larger: with the keyboard, (0.5, -0.9) means
        // right, not up.
        if (direction.X > threshold)
            prompt.DoRight();
        else if (direction.X < -threshold)
            prompt.DoLeft();
        else if (direction.Y < -threshold)
            prompt.DoUp();
        else if (direction.Y > threshold)
            prompt.DoDown();
    }

    private static void PressAt(ArrowPrompt prompt, Vector2 point)
    {
        if (prompt.upArrow.rect.Contains(point))
            prompt.DoUp();
        else if (prompt.downArrow.rect.Contains(point))
            prompt.DoDown();
        else if (prompt.leftArrow.rect.Contains(point))
            prompt.DoLeft();
        else if (prompt.rightArrow.rect.Contains(point))
            prompt.DoRight();
    }
}

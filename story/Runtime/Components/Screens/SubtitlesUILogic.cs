/*
 * Multiplies the label's font size once, on waking, by the dialogue modifier that
 * TryApplySmallUIFontSize returns.
 */
namespace Corvel;

/// <summary>Sizes the subtitles for the input method.</summary>
public sealed class SubtitlesUILogic : Component
{
    public UiText label = null!;

    public override void OnWake()
    {
        float modifier = ScreenUtils.TryApplySmallUIFontSize(RuntimeGameState.InputHandlerInfo.Settings.DialogueFontModifier);
        label.SetFontSize(label.Style.Size * modifier);
    }
}

/*
 * Sets the label's font, size and material once when ready and again at each language change.
 */
namespace Corvel;

/// <summary>Chooses the hotspot label's font: the English one lacks other languages' letters.</summary>
public sealed class HotspotUILogic : Component
{
    /// <summary>
    /// Base sizes, multiplied by the input method's modifier: at 1.5, English gets 30 and the
    /// fallback 27.
    /// </summary>
    private const float EnglishFontSize = 20;
    private const float FallbackFontSize = 18;

    public RectTransform? rectTransform;
    public UiText text = null!;

    public Font? englishFont;
    public Font? fallbackFont;
    public Material? englishFontMaterial;
    public Material? fallbackFontMaterial;

    public static bool IsUsingOrgFont => TranslationUtils.IsCurrentLanguageEnglish;

    public override void OnReady()
    {
        EventManager.OnChangeLanguage += UpdateFont;
        UpdateFont(TranslationUtils.CurrentLanguageId);
    }

    public override void OnDestroy() => EventManager.OnChangeLanguage -= UpdateFont;

    /// <summary>
    /// The choice rests on TranslationUtils and not on the parameter, so the current language must
    /// have changed before the event is raised.
    /// </summary>
    private void UpdateFont(int language)
    {
        float modifier = RuntimeGameState.InputHandlerInfo.Settings.HotspotFontModifier;
        text.Style = IsUsingOrgFont
            ? text.Style with
            {
                Font = englishFont,
                Size = EnglishFontSize * modifier,
            }
            : text.Style with
            {
                Font = fallbackFont,
                Size = FallbackFontSize * modifier,
            };
        // Without an assigned material the label keeps the one it has.
        text.Material = (IsUsingOrgFont ? englishFontMaterial : fallbackFontMaterial).OrNull() ?? text.Material;
    }
}

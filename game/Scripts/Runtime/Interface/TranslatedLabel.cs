using Corvel;

namespace Veskar;

/// <summary>Translates the text on its object each time it appears; for canvases that are not framework menus.</summary>
public sealed class TranslatedLabel : Component
{
    public int lineID = -1;

    private string? _englishText;

    public override void OnEnable()
    {
        UiText label = Find.Component<UiText>(GameObject);
        _englishText ??= label.Text;
        label.Text = TranslationUtils.GetTranslationInGame(lineID, _englishText);
    }
}

namespace Corvel;

/// <summary>The credits, followed by the backers. Filled on waking and when the language changes.</summary>
public sealed class CreditsDocument : ScrollingDocument
{
    public UiText textLabel = null!;

    public override string DocumentTitle => "Credits";

    public override void OnDestroy()
    {
        base.OnDestroy();
        EventManager.OnChangeLanguage -= OnChangeLanguage;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        FillText();
        EventManager.OnChangeLanguage += OnChangeLanguage;
    }

    protected override void OnShow()
    {
        scrollRect.Position = Vector2.UnitY; // the top, wherever they were closed
        base.OnShow();
    }

    private void OnChangeLanguage(int language) => FillText();

    private void FillText() =>
        textLabel.Text = string.Join('\n', GetCustomStrings(DocumentTitle).Concat(GetCustomStrings(BackersListDocument.Title)));
}

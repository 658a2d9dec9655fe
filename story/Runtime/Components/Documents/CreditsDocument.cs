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
        Rewind();
        base.OnShow();
    }

    /// <summary>Starts the credits over. By themselves, the scroll position and an animator go on from where they were closed.</summary>
    private void Rewind()
    {
        scrollRect.Position = Vector2.UnitY;
        if (scrollRect.Content?.GameObject.Get<Animator>() is not { } roll)
            return;
        roll.Play(roll.Current().Name, layer: 0, time: 0);
        roll.Advance(0);
    }

    private void OnChangeLanguage(int language) => FillText();

    private void FillText() =>
        textLabel.Text = string.Join('\n', GetCustomStrings(DocumentTitle).Concat(GetCustomStrings(BackersListDocument.Title)));
}

namespace Corvel;

/// <summary>The credits, followed by the backers. They are not translated.</summary>
public sealed class CreditsDocument : ScrollingDocument
{
    public UiText textLabel = null!;

    public override string DocumentTitle => "Credits";

    protected override void OnAwake()
    {
        base.OnAwake();
        textLabel.Text = string.Join('\n', GetCustomStrings(DocumentTitle).Concat(GetCustomStrings(BackersListDocument.Title)));
    }
}

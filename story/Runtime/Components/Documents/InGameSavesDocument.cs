namespace Corvel;

/// <summary>The page that explains the quick-save button.</summary>
public sealed class InGameSavesDocument : DocumentBehaviour
{
    public UiText text = null!;

    public override string DocumentTitle => "InGameSaves";

    protected override void Translate() => Fill(text, KnownSystemText.InGameSaves_Instructions);
}

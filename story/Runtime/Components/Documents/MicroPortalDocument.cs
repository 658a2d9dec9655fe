namespace Corvel;

/// <summary>The page that explains the micro portal.</summary>
public sealed class MicroPortalDocument : DocumentBehaviour
{
    public UiText text = null!;

    public override string DocumentTitle => "MicroPortal";

    protected override void Translate() => Fill(text, KnownSystemText.MicroPortal_Instructions);
}

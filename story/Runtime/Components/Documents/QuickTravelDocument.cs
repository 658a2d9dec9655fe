namespace Corvel;

/// <summary>The page that explains quick travel.</summary>
public sealed class QuickTravelDocument : DocumentBehaviour
{
    public UiText text = null!;

    public override string DocumentTitle => "QuickTravel";

    protected override void Translate() => Fill(text, KnownSystemText.QuickTravel_Instructions);
}

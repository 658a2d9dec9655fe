/*
 * Pairs the touch instructions with the text that all the help pages share, refreshed before each
 * showing.
 */
namespace Corvel;

/// <summary>The help page for a touch screen.</summary>
public sealed class Help_TouchDocument : DocumentBehaviour
{
    public UiText bodyLabel = null!;
    public UiText psLabel = null!;

    public override string DocumentTitle => "Help_Touch";

    protected override void Translate()
    {
        Fill(bodyLabel, KnownSystemText.Help_Touch_Body);
        Fill(psLabel, KnownSystemText.Help_PS);
    }
}

/*
 * Fills a body text of its own and a second one shared with the other help pages, before each
 * showing.
 */
namespace Corvel;

/// <summary>The help page for mouse and keyboard.</summary>
public sealed class Help_MouseDocument : DocumentBehaviour
{
    public UiText bodyLabel = null!;
    public UiText psLabel = null!;

    public override string DocumentTitle => "Help_Mouse";

    protected override void Translate()
    {
        Fill(bodyLabel, KnownSystemText.Help_Mouse_Body);
        Fill(psLabel, KnownSystemText.Help_PS);
    }
}

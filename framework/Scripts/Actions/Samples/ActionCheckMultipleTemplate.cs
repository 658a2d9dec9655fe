/*
 * Picks an output at random. The constructor sets the number of sockets, and the draw takes its
 * bound from numSockets, so the two stay in step.
 */
namespace TLW;

/// <summary>A template for a new action with several outputs.</summary>
public class ActionCheckMultipleTemplate : ActionCheckMultiple
{
    public ActionCheckMultipleTemplate() => numSockets = 3;

    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "Check multiple template";
    public override string Description => "This is a blank 'Check multiple' Action template.";

    public override int GetNextOutputIndex() => Chance.Int(0, numSockets);
}

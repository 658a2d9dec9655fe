namespace TLW;

/// <summary>Follows all its outputs at once.</summary>
public class ActionParallel : Action
{
    public int numSockets;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Run in parallel";
    public override string Description => "Follows all its outputs at once.";
    public override int NumSockets => numSockets;
    public override bool RunAllOutputs => true;

    public static ActionParallel CreateNew(ActionEnd[] actionEnds) =>
        new() { endings = [.. actionEnds.Select(end => new ActionEnd(end))] };
}

namespace TLW;

/// <summary>An action with any number of outputs, of which it chooses one.</summary>
public class ActionCheckMultiple : Action
{
    public int numSockets = 2;

    public override int NumSockets => numSockets;
}

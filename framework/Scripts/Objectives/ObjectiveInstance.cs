namespace TLW;

/// <summary>An objective that the player has been given, and where it stands.</summary>
public class ObjectiveInstance
{
    public Objective linkedObjective => throw new NotImplementedException();
    public ObjectiveState CurrentState => throw new NotImplementedException();
}

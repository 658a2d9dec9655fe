namespace TLW;

/// <summary>An objective that the player has been given, and where it stands.</summary>
public class ObjectiveInstance(Objective linkedObjective, ObjectiveState state)
{
    public Objective linkedObjective { get; } = linkedObjective;
    public ObjectiveState CurrentState { get; set; } = state;
}

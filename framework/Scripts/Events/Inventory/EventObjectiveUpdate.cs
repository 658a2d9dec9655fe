/*
 * Runs with the ID of an objective when its state changes, provided Matches accepts that ID
 * against objectiveID. Register and Unregister name the same handler, which is what ends the
 * subscription.
 */
namespace TLW;

/// <summary>An objective changes its state.</summary>
public class EventObjectiveUpdate : EventBase
{
    public int objectiveID = -1;

    public override string EventName => "OnObjectiveUpdate";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Objective, "Objective")];

    public override void Register() => EventManager.OnObjectiveUpdate += OnObjectiveUpdate;

    public override void Unregister() => EventManager.OnObjectiveUpdate -= OnObjectiveUpdate;

    /// <summary>
    /// The new state is ignored, so a change to any state counts, null included.
    /// </summary>
    private void OnObjectiveUpdate(Objective objective, ObjectiveState? state)
    {
        if (Matches(objectiveID, objective.ID))
            Run(objective.ID);
    }
}

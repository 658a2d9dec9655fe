/*
 * Runs the action list when a matching objective is selected, and hands on its ID.
 */
namespace TLW;

/// <summary>An objective is selected.</summary>
public class EventObjectiveSelect : EventBase
{
    public int objectiveID = -1;

    public override string EventName => "OnObjectiveSelect";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Objective, "Objective")];

    public override void Register() => EventManager.OnObjectiveSelect += OnObjectiveSelect;

    public override void Unregister() => EventManager.OnObjectiveSelect -= OnObjectiveSelect;

    private void OnObjectiveSelect(Objective objective, ObjectiveState? state)
    {
        // The state may be null and is neither tested nor handed on.
        if (Matches(objectiveID, objective.ID))
            Run(objective.ID);
    }
}

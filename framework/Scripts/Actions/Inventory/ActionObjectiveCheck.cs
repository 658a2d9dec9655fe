namespace TLW;

/// <summary>Branches on an objective's state: output 0 when it has not started, then one output for each of its states.</summary>
public class ActionObjectiveCheck : ActionCheckMultiple
{
    public int objectiveID;
    public int objectiveParameterID = -1;
    public bool setPlayer; // only matters for per-player objectives
    public int playerID;

    public override ActionCategory Category => ActionCategory.Objective;
    public override string Title => "Check state";
    public override string Description => "Branches on an objective's state.";

    public override void AssignValues(List<ActionParameter>? parameters) =>
        objectiveID = AssignObjectiveID(parameters, objectiveParameterID, objectiveID);

    public override int GetNextOutputIndex()
    {
        if (numSockets <= 0 || KickStarter.inventoryManager.GetObjective(objectiveID) is not { } objective)
            return -1;
        ObjectiveState? state = KickStarter.runtimeObjectives.GetObjectiveState(objectiveID, setPlayer ? playerID : -1);
        return state == null ? 0 : objective.states.IndexOf(state) + 1;
    }
}

namespace TLW;

/// <summary>Branches on whether an objective has not started, is active, is complete or has failed, in that order.</summary>
public class ActionObjectiveCheckType : ActionCheckMultiple
{
    public int objectiveID;
    public int objectiveParameterID = -1;
    public bool setPlayer; // only matters for per-player objectives
    public int playerID;

    public ActionObjectiveCheckType() => numSockets = 4;

    public override ActionCategory Category => ActionCategory.Objective;
    public override string Title => "Check state type";
    public override string Description => "Branches on the type of an objective's state.";

    public override void AssignValues(List<ActionParameter>? parameters) =>
        objectiveID = AssignObjectiveID(parameters, objectiveParameterID, objectiveID);

    public override int GetNextOutputIndex() =>
        (int?)KickStarter.runtimeObjectives.GetObjectiveState(objectiveID, setPlayer ? playerID : -1)?.stateType ?? 0;
}

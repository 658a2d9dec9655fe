namespace TLW;

/// <summary>Starts an objective or moves it to another state.</summary>
public class ActionObjectiveSet : Action
{
    public int objectiveID;
    public int objectiveParameterID = -1;
    public bool setPlayer; // only matters for per-player objectives
    public int playerID;
    public int newStateID;
    public bool selectAfter;

    public override ActionCategory Category => ActionCategory.Objective;
    public override string Title => "Set state";
    public override string Description => "Sets an objective's state.";

    /// <summary>A repeat would take the objective through its earlier states again, and announce each of them.</summary>
    public override bool RepeatsWhenSkipped => false;

    public override void AssignValues(List<ActionParameter>? parameters) =>
        objectiveID = AssignObjectiveID(parameters, objectiveParameterID, objectiveID);

    public override float Run()
    {
        if (setPlayer && KickStarter.inventoryManager.ObjectiveIsPerPlayer(objectiveID))
            KickStarter.runtimeObjectives.SetObjectiveState(objectiveID, newStateID, playerID);
        else
            KickStarter.runtimeObjectives.SetObjectiveState(objectiveID, newStateID, selectAfter);

        foreach (Menu menu in PlayerMenus.GetMenus(true))
            menu.Recalculate();
        return 0;
    }
}

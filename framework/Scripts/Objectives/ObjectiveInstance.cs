namespace TLW;

/// <summary>An objective that has been started, and the state it is in.</summary>
public class ObjectiveInstance
{
    private int _currentStateID;

    public ObjectiveInstance(int objectiveID, int startingStateID = 0)
    {
        linkedObjective = KickStarter.Optional.inventoryManager?.GetObjective(objectiveID);
        _currentStateID = startingStateID;
    }

    /// <summary>Reads <see cref="SaveData"/>. A malformed text leaves the instance without a definition.</summary>
    public ObjectiveInstance(string saveData)
    {
        if (saveData.Split(':') is not [string objective, string state] || !SaveText.TryInt(objective, out int objectiveID))
            return;
        linkedObjective = KickStarter.Optional.inventoryManager?.GetObjective(objectiveID);
        _currentStateID = SaveText.Int(state);
    }

    /// <summary>Null for an unknown ID; <see cref="RuntimeObjectives"/> keeps no such instance.</summary>
    public Objective? linkedObjective { get; }

    /// <summary>Null when the objective was started in a state that it does not define.</summary>
    public ObjectiveState? CurrentState => linkedObjective?.GetState(_currentStateID);

    public string SaveData => linkedObjective == null ? "" : $"{SaveText.Of(linkedObjective.ID)}:{SaveText.Of(_currentStateID)}";

    /// <summary>Setting it is refused once the objective is locked by completion or failure.</summary>
    public int CurrentStateID
    {
        get => _currentStateID;
        set
        {
            if (linkedObjective == null)
                return;
            if (FindLockReason(linkedObjective) is { } reason)
            {
                if (value != _currentStateID)
                    TLWDebug.Log($"Cannot update the state of {reason} Objective {linkedObjective.Title} as it is locked.");
            }
            else if (linkedObjective.GetState(value) == null)
                TLWDebug.LogWarning(
                    $"Cannot set the state of objective {linkedObjective.ID} to {value} because it does not exist!"
                );
            else if (value != _currentStateID)
            {
                _currentStateID = value;
                EventManager.Call_OnObjectiveUpdate(this);
            }
        }
    }

    private string? FindLockReason(Objective objective) =>
        CurrentState?.stateType switch
        {
            ObjectiveStateType.Complete when objective.lockStateWhenComplete => "completed",
            ObjectiveStateType.Fail when objective.lockStateWhenFail => "failed",
            _ => null,
        };
}

/*
 * Tracks progress in two live lists, one for the current player and one shared, and converts them
 * to and from text for saving. A state change first looks for a started instance in both lists and
 * otherwise adds a new one to the list that the definition calls for. For another player's own
 * objectives, the saved record is read, changed and written back instead. Loading replaces the
 * instances in a list, so it also drops the selection.
 */
namespace TLW;

/// <summary>
/// The started objectives: those that all playable characters share, and the current player's own.
/// The other players' own objectives live in their saved records, as "objective ID:state ID" joined by "|".
/// </summary>
public class RuntimeObjectives : Component
{
    /// <summary>
    /// Both lists hold only instances with a definition: SetObjectiveState and Read turn the others
    /// away. Find and GetObjectives depend on this and would fail on a null linkedObjective.
    /// </summary>
    private List<ObjectiveInstance> _playerObjectiveInstances = [];
    private List<ObjectiveInstance> _globalObjectiveInstances = [];

    /// <summary>The objective whose details the menus show.</summary>
    public ObjectiveInstance? SelectedObjective
    {
        get;
        set
        {
            // Stored before the event is raised, so that listeners already see the new selection.
            // Deselecting raises no event.
            field = value;
            if (value != null)
                EventManager.Call_OnObjectiveSelect(value);
        }
    }

    public void OnInitPersistentEngine() => ClearAll();

    /// <summary>Moves the objective to that state, starting it when it has not been started.</summary>
    public void SetObjectiveState(int objectiveID, int newStateID, bool selectAfter = false)
    {
        if (GetObjective(objectiveID) is { } started)
        {
            // The setter applies the locks and rejects undefined states. The objective is selected
            // afterwards even if the change was refused.
            started.CurrentStateID = newStateID;
            if (selectAfter)
                SelectedObjective = started;
            return;
        }

        ObjectiveInstance instance = new(objectiveID, newStateID);
        // An unknown ID still yields an instance, but one without a definition, which must not get
        // into the lists.
        if (instance.linkedObjective == null)
        {
            TLWDebug.LogWarning($"Cannot set the state of objective {objectiveID} because that ID does not exist!");
            return;
        }
        bool isPerPlayer = KickStarter.inventoryManager.ObjectiveIsPerPlayer(objectiveID);
        (isPerPlayer ? _playerObjectiveInstances : _globalObjectiveInstances).Add(instance);
        // For a newly started objective the selection event comes before the update event; for one
        // already started it comes after.
        if (selectAfter)
            SelectedObjective = instance;
        EventManager.Call_OnObjectiveUpdate(instance);
    }

    /// <summary>Moves the objective to its last state of that type.</summary>
    public void SetObjectiveState(int objectiveID, ObjectiveStateType newStateType, bool selectAfter = false)
    {
        Objective? objective = KickStarter.inventoryManager.GetObjective(objectiveID);
        // With states 0 Active, 1 Complete and 2 Complete, asking for Complete picks state 2.
        // Nothing happens when the objective is unknown or has no state of that type.
        if (objective?.states.FindLast(state => state.stateType == newStateType) is { } newState)
            SetObjectiveState(objectiveID, newState.ID, selectAfter);
    }

    public void SetObjectiveState(int objectiveID, int newStateID, int playerID)
    {
        // Shared objectives and the current player's own are in the live lists, so the ordinary
        // method handles them.
        if (!BelongsToOtherPlayer(objectiveID, playerID))
        {
            SetObjectiveState(objectiveID, newStateID);
            return;
        }

        // These are fresh instances parsed from the saved text, so changes to them are lost unless
        // they are written back below.
        List<ObjectiveInstance> instances = ReadObjectivesOf(playerID);
        if (Find(instances, objectiveID) is { } started)
            started.CurrentStateID = newStateID;
        else
            instances.Add(new ObjectiveInstance(objectiveID, newStateID));
        KickStarter.saveSystem.AssignObjectivesToPlayer(Write(instances), playerID);
    }

    /// <summary>Null when the objective has not been started.</summary>
    public ObjectiveState? GetObjectiveState(int objectiveID) => GetObjective(objectiveID)?.CurrentState;

    /// <summary>
    /// Another player's state is read from the saved record, which is left unchanged. Null when
    /// that player has not started the objective.
    /// </summary>
    public ObjectiveState? GetObjectiveState(int objectiveID, int playerID) =>
        BelongsToOtherPlayer(objectiveID, playerID)
            ? Find(ReadObjectivesOf(playerID), objectiveID)?.CurrentState
            : GetObjectiveState(objectiveID);

    public void CancelObjective(int objectiveID)
    {
        // Remove returns false when the instance is not in the player's list, which means that it
        // is in the shared one.
        if (GetObjective(objectiveID) is { } instance && !_playerObjectiveInstances.Remove(instance))
            _globalObjectiveInstances.Remove(instance);
    }

    /// <summary>
    /// The player's own list is searched first, so it wins if an ID is in both.
    /// </summary>
    public ObjectiveInstance? GetObjective(int objectiveID) =>
        Find(_playerObjectiveInstances, objectiveID) ?? Find(_globalObjectiveInstances, objectiveID);

    /// <summary>The player's own objectives, then the shared ones; of the given categories only, when there is a list.</summary>
    public ObjectiveInstance[] GetObjectives(IReadOnlyList<int>? categoryIDs = null) =>
        [
            .. _playerObjectiveInstances
                .Concat(_globalObjectiveInstances)
                .Where(instance => categoryIDs?.Contains(instance.linkedObjective!.binID) ?? true),
        ];

    /// <summary>
    /// An instance whose current state is undefined matches no type and is left out.
    /// </summary>
    public ObjectiveInstance[] GetObjectives(ObjectiveStateType stateType, IReadOnlyList<int>? categoryIDs = null) =>
        Array.FindAll(GetObjectives(categoryIDs), instance => instance.CurrentState?.stateType == stateType);

    public ObjectiveInstance[] GetObjectives(ObjectiveDisplayType displayType, IReadOnlyList<int>? categoryIDs = null) =>
        Array.FindAll(GetObjectives(categoryIDs), instance =>
            instance.CurrentState?.DisplayTypeMatches(displayType) ?? displayType == ObjectiveDisplayType.All
        );

    /// <summary>
    /// An objective that has not been started gives null, which clears the selection.
    /// </summary>
    public void SelectObjective(int objectiveID) => SelectedObjective = GetObjective(objectiveID);

    public void DeselectObjective() => SelectedObjective = null;

    public void ClearUniqueToPlayer() => _playerObjectiveInstances.Clear();

    public void ClearAll()
    {
        _playerObjectiveInstances.Clear();
        _globalObjectiveInstances.Clear();
        DeselectObjective();
    }

    public PlayerData SavePlayerObjectives(PlayerData playerData)
    {
        playerData.playerObjectivesData = Write(_playerObjectiveInstances);
        return playerData;
    }

    public void AssignPlayerObjectives(PlayerData playerData)
    {
        // The list is about to get new instances, and a selection kept from before could point to
        // one that is no longer in it.
        DeselectObjective();
        _playerObjectiveInstances = Read(playerData.playerObjectivesData);
    }

    public MainData SaveGlobalObjectives(MainData mainData)
    {
        mainData.globalObjectivesData = Write(_globalObjectiveInstances);
        return mainData;
    }

    public void AssignGlobalObjectives(MainData mainData)
    {
        DeselectObjective();
        _globalObjectiveInstances = Read(mainData.globalObjectivesData);
    }

    /// <summary>
    /// A negative player ID stands for the current player. Without a current player, every ID from
    /// 0 up counts as another player.
    /// </summary>
    private static bool BelongsToOtherPlayer(int objectiveID, int playerID) =>
        playerID >= 0 && playerID != KickStarter.player?.ID && KickStarter.inventoryManager.ObjectiveIsPerPlayer(objectiveID);

    private static ObjectiveInstance? Find(List<ObjectiveInstance> instances, int objectiveID) =>
        instances.Find(instance => instance.linkedObjective!.ID == objectiveID);

    /// <summary>
    /// A player without a record has null text here, which Read turns into an empty list.
    /// </summary>
    private static List<ObjectiveInstance> ReadObjectivesOf(int playerID) =>
        Read(KickStarter.saveSystem.GetPlayerData(playerID)?.playerObjectivesData);

    /// <summary>
    /// Objective 4 in state 1 and objective 7 in state 0 become "4:1|7:0"; an empty list becomes an
    /// empty text.
    /// </summary>
    private static string Write(List<ObjectiveInstance> instances) =>
        string.Join('|', instances.Select(static instance => instance.SaveData));

    /// <summary>
    /// Splitting an empty text still gives one empty part. It yields an instance without a
    /// definition, which the filter drops along with malformed parts and objectives that are no
    /// longer defined.
    /// </summary>
    private static List<ObjectiveInstance> Read(string? text) =>
        [
            .. (text ?? "")
                .Split('|')
                .Select(static part => new ObjectiveInstance(part))
                .Where(static instance => instance.linkedObjective != null),
        ];
}

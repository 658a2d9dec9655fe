/*
 * Keeps one record per objective in the extended save state, holding the values reached so far.
 * Values accumulate: a completed objective normally still has Started, and clearing adds a further
 * value instead of removing the record. Writers go through Ensure, which creates a missing record,
 * while the queries only read. GetAll filters the records by owner and values, joins them with the
 * catalogue and sorts them for display.
 */
namespace Corvel;

/// <summary>The story's own record of objective progress. The framework's objectives serve only as the catalogue.</summary>
public static class ObjectiveUtils
{
    private static ExtendedSaveState State => RuntimeGameState.ExtendedSaveState;

    /// <summary>
    /// For a known objective this is the record's own list, so changing it changes the saved state.
    /// For an unknown one it is a new empty list that belongs to no record; use AddValue to write.
    /// </summary>
    public static List<ObjectiveStateValue> GetValues(int objectiveId) => FindRecord(objectiveId)?.Values ?? [];

    public static bool HasValue(int objectiveId, ObjectiveStateValue value) => GetValues(objectiveId).Contains(value);

    public static bool HasStarted(int objectiveId) => GetValues(objectiveId).Count > 0;

    /// <summary>
    /// Matches a list with Started as its one value; [Started, Completed] gives false.
    /// </summary>
    public static bool IsWorkingOn(int objectiveId) => GetValues(objectiveId) is [ObjectiveStateValue.Started];

    public static bool HasCompleted(int objectiveId) => HasValue(objectiveId, ObjectiveStateValue.Completed);

    /// <summary>
    /// A new record has no value yet, so HasStarted stays false until one is added.
    /// </summary>
    public static ObjectiveState Ensure(int objectiveId)
    {
        if (FindRecord(objectiveId) is { } existing)
            return existing;
        ObjectiveState record = new() { ObjectiveId = objectiveId };
        State.ObjectiveStates.Add(record);
        return record;
    }

    /// <summary>False when the objective has that value already.</summary>
    public static bool AddValue(int objectiveId, ObjectiveStateValue value)
    {
        ObjectiveState record = Ensure(objectiveId);
        if (record.Values.Contains(value))
            return false;
        record.Values.Add(value);
        // The stamp is a running number, not a clock time: with the count at 3, the objective gets
        // 3 and the count becomes 4. A repeated completion has returned above, so it keeps its
        // first stamp.
        if (value == ObjectiveStateValue.Completed)
            record.CompletedTimeStamp = State.ObjectiveCompletedTimeStampCount++;
        return true;
    }

    /// <summary>
    /// Replaces the whole list, so Completed and Cleared are dropped and the objective can be
    /// completed again with a new stamp. The record keeps its place in the state's list.
    /// </summary>
    public static void Restart(int objectiveId) => Ensure(objectiveId).Values = [ObjectiveStateValue.Started];

    public static void ClearAllCompleted()
    {
        foreach (ObjectiveState record in State.ObjectiveStates)
        {
            // AddValue finds the existing record and changes only its values, so the list being
            // looped over is not altered. A record already cleared is left as it is.
            if (record.Values.Contains(ObjectiveStateValue.Completed))
                AddValue(record.ObjectiveId, ObjectiveStateValue.Cleared);
        }
    }

    public static Objective GetByInkName(string inkName)
    {
        string title = InkUtils.InkListItemNameToGameName(inkName);
        return KickStarter.inventoryManager.objectives.Find(objective => objective.Title == title)
            ?? throw new InkParseException($"Unknown objective \"{title}\"");
    }

    public static ObjectiveInfo[] GetForCurrentPlayer() => GetAll(PlayerUtils.CurrentPlayer.ID);

    /// <summary>The listed objectives of one player, or of all: the active ones, then the completed ones, each newest first.</summary>
    public static ObjectiveInfo[] GetAll(int? playerId)
    {
        // Active entries are reversed from the order in which their records were created,
        // completed ones sorted by stamp. Records A (active), B (completed, 0), C (active), D
        // (completed, 1) come out as C, A, D, B.
        ObjectiveInfo[] listed = [.. State.ObjectiveStates.Where(record => IsListed(record, playerId)).Select(Describe)];
        return
        [
            .. listed.Where(info => info.DisplayMode == ObjectiveDisplayMode.ShowAsActive).Reverse(),
            .. listed
                .Where(info => info.DisplayMode == ObjectiveDisplayMode.ShowAsCompleted)
                .OrderByDescending(info => info.ObjectiveState.CompletedTimeStamp),
        ];
    }

    private static ObjectiveState? FindRecord(int objectiveId) =>
        State.ObjectiveStates.Find(record => record.ObjectiveId == objectiveId);

    /// <summary>
    /// An objective without an entry in ObjectiveOwners is not listed, even when playerId is null
    /// and all players are asked for.
    /// </summary>
    private static bool IsListed(ObjectiveState record, int? playerId) =>
        SettingsResolver.GameMetadata.ObjectiveOwners.TryGetValue(record.ObjectiveId, out int owner)
        && (playerId is null || owner == playerId)
        && record.Values.Contains(ObjectiveStateValue.Started)
        && !record.Values.Contains(ObjectiveStateValue.Cleared);

    private static ObjectiveInfo Describe(ObjectiveState record) =>
        new(
            record,
            KickStarter.inventoryManager.GetObjective(record.ObjectiveId),
            HasCompleted(record.ObjectiveId) ? ObjectiveDisplayMode.ShowAsCompleted : ObjectiveDisplayMode.ShowAsActive
        );
}

/// <summary>An objective as screens list it. <paramref name="Objective"/> is null when the catalogue lacks it.</summary>
public sealed record ObjectiveInfo(ObjectiveState ObjectiveState, Objective? Objective, ObjectiveDisplayMode DisplayMode);

public enum ObjectiveDisplayMode
{
    ShowAsActive,
    ShowAsCompleted,
}

namespace TLW;

/// <summary>The game's catalogue of action kinds. Kinds that are not in it run all the same.</summary>
public class ActionsManager : DataAsset
{
    public List<ActionType> AllActions = [];

    /// <summary>What logs call the action's kind.</summary>
    public static string GetActionTypeLabel(Action? action)
    {
        if (action is null)
            return "";
        string className = action.GetType().Name;
        ActionType? entry = KickStarter.Optional.actionsManager?.AllActions.Find(type => type.fileName == className);
        return entry is null ? $"{action.Category}: {action.Title}" : $"{entry.category}: {entry.title}";
    }
}

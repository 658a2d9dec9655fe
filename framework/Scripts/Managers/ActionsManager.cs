namespace TLW;

/// <summary>The game's catalogue of action types. Types that are not in it still run.</summary>
public class ActionsManager : DataAsset
{
    public List<ActionType> AllActions = [];

    /// <summary>The action type's name in logs.</summary>
    public static string GetActionTypeLabel(Action? action)
    {
        if (action is null)
            return "";
        string className = action.GetType().Name;
        ActionType? entry = KickStarter.Optional.actionsManager?.AllActions.Find(type => type.fileName == className);
        return entry is null ? $"{action.Category}: {action.Title}" : $"{entry.category}: {entry.title}";
    }
}

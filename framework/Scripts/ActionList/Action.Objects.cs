namespace TLW;

/// <summary>
/// Resolves an action's scene object: from a parameter of the running list, by constant ID, or from the direct reference.
/// </summary>
public partial class Action
{
    protected static GameObject? AssignFile(
        List<ActionParameter>? parameters,
        int parameterID,
        int constantID,
        GameObject? field
    ) =>
        GetParameterWithID(parameters, parameterID) switch
        {
            { parameterType: ParameterType.ComponentVariable } parameter => parameter.variables.OrNull()?.GameObject ?? field,
            { parameterType: ParameterType.GameObject } parameter => FindObject(parameter.intValue)
                ?? parameter.gameObject.OrNull(),
            _ => AssignFile(constantID, field),
        };

    /// <summary>For an object parameter, tries its constant ID, then the action's own reference, then the parameter's reference.</summary>
    protected static Transform? AssignFile(
        List<ActionParameter>? parameters,
        int parameterID,
        int constantID,
        Transform? field
    ) =>
        GetParameterWithID(parameters, parameterID) switch
        {
            { parameterType: ParameterType.ComponentVariable } parameter => parameter.variables.OrNull()?.Transform ?? field,
            { parameterType: ParameterType.GameObject } parameter => FindObject(parameter.intValue)?.Transform
                ?? field.OrNull()
                ?? parameter.gameObject.OrNull()?.Transform,
            _ => AssignFile(constantID, field),
        };

    protected static T? AssignFile<T>(
        List<ActionParameter>? parameters,
        int parameterID,
        int constantID,
        T? field,
        bool doLog = true
    )
        where T : Component
    {
        switch (GetParameterWithID(parameters, parameterID))
        {
            case { parameterType: ParameterType.ComponentVariable } parameter:
                return parameter.variables.OrNull()?.GameObject.Get<T>() ?? field;

            case { parameterType: ParameterType.GameObject } parameter:
                T? found = FindComponent<T>(parameter.intValue) ?? parameter.gameObject.OrNull()?.Get<T>();
                if (found is null && doLog && parameter.gameObject.Alive())
                    TLWDebug.LogWarning(
                        $"No {typeof(T).FullName} component attached to {parameter.gameObject}!",
                        parameter.gameObject
                    );
                return found;

            default:
                return AssignFile(constantID, field);
        }
    }

    protected static GameObject? AssignFile(int constantID, GameObject? field) => FindObject(constantID) ?? field;

    protected static Transform? AssignFile(int constantID, Transform? field) => FindObject(constantID)?.Transform ?? field;

    protected static T? AssignFile<T>(int constantID, T? field)
        where T : Component => FindComponent<T>(constantID) ?? field;

    /// <summary>The player with that ID, or whose ID a parameter holds; the current one in a game without player switching.</summary>
    protected static Player? AssignPlayer(int playerID, List<ActionParameter>? parameters, int playerParameterID)
    {
        playerID = AssignInteger(parameters, playerParameterID, playerID);
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.playerSwitching != PlayerSwitching.Allow || playerID < 0)
            return KickStarter.player;
        if (settings.GetPlayerPrefab(playerID) is { } entry)
            return entry.GetSceneInstance();
        TLWDebug.LogWarning($"No Player prefab found with ID = {playerID}");
        return null;
    }

    /// <summary>The saved record of a player other than the active one; null for the active player.</summary>
    protected static PlayerData? GetInactivePlayerData(int playerID)
    {
        bool allowsSwitching = KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;
        bool isInactive = allowsSwitching && playerID >= 0 && playerID != KickStarter.saveSystem.CurrentPlayerID;
        return isInactive ? KickStarter.saveSystem.GetPlayerData(playerID) : null;
    }

    /// <summary>The settings of the scene in which the list runs, which may be a sub-scene.</summary>
    protected SceneSettings ListSceneSettings =>
        FerrowVersionHandler.GetSceneSettingsOfGameObject(ParentList.OrNull()?.GameObject) ?? KickStarter.sceneSettings;

    private protected static ListTarget AssignList(
        List<ActionParameter>? parameters,
        int parameterID,
        ListSource source,
        int constantID,
        ActionList? list,
        ActionListAsset? asset
    ) =>
        source == ListSource.InScene
            ? new(AssignFile(parameters, parameterID, constantID, list).OrNull(), null)
            : new(null, AssignObject(parameters, parameterID, asset).OrNull());

    /// <summary>Whether this action belongs to the list; an action may neither run nor pause its own list.</summary>
    protected bool IsIn(ActionList list) => IsIn(list.actions);

    protected bool IsIn(ActionListAsset asset) => IsIn(asset.actions);

    private bool IsIn(List<Action> actions)
    {
        foreach (Action action in actions)
            if (action.Original == Original)
                return true;
        return false;
    }

    private static GameObject? FindObject(int constantID) =>
        constantID is 0 or -1 ? null : ConstantID.GetComponent(constantID)?.GameObject;

    private static T? FindComponent<T>(int constantID)
        where T : Component => constantID is 0 or -1 ? null : ConstantID.GetComponent<T>(constantID);
}

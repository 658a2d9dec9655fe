namespace TLW;

/// <summary>
/// Keeps the records of the scene's running lists, and reports for all lists whether one blocks gameplay and whether it can be
/// skipped. It also handles what follows the end of a list: the scene's list for changed variables, and a requested autosave.
/// </summary>
public partial class ActionListManager : ActiveListRegistry
{
    private bool _playCutsceneOnVarChange;
    private bool _saveAfterCutscene;

    public override void OnEnable()
    {
        EventManager.OnEndActionList += OnEndActionList;
        EventManager.OnEnterGameState += OnEnterGameState;
        EventManager.OnManuallyTurnTLWOff += KillAllLists;
    }

    public override void OnDisable()
    {
        EventManager.OnEndActionList -= OnEndActionList;
        EventManager.OnEnterGameState -= OnEnterGameState;
        EventManager.OnManuallyTurnTLWOff -= KillAllLists;
        _holdsSkipQueue = false; // switching the object off ends a skip that is under way
    }

    public bool IsListRunning(ActionList? actionList) => actionList?.Registry?.Find(actionList)?.IsRunning() ?? false;

    public bool IsListRegistered(ActionList? actionList) => actionList?.Registry?.Find(actionList) is not null;

    /// <summary>Resumes a paused list; one that was not paused starts afresh.</summary>
    public void Resume(ActionList actionList, bool rerunPausedActions)
    {
        if (IsListRunning(actionList))
            return;
        if (Find(actionList) is { } record)
            record.Resume(null, rerunPausedActions);
        else
            actionList.Interact();
    }

    public static void KillAll() => KickStarter.Optional.actionListManager?.KillAllLists();

    public void KillAllLists()
    {
        ResetAll();
        KickStarter.Optional.actionListAssetManager?.ResetAll();

        // Also stop the lists in their start delay, or they would start in a game that is loaded meanwhile.
        List<ActionList> lists = [];
        Scenes.FindAll(lists);
        foreach (ActionList list in lists)
            if (list.IsAboutToStart)
                list.ResetList();
    }

    public void KillAllFromScene(int sceneIndex) => KillAllFrom(scene => scene.Index == sceneIndex);

    public void KillAllFromScene(string sceneName) => KillAllFrom(scene => scene.Name == sceneName);

    /// <summary>Whether any list blocks gameplay, optionally ignoring the list of the given action.</summary>
    public bool IsGameplayBlocked(Action? actionToIgnore = null, bool showSaveDebug = false)
    {
        ActiveList? blocking = FindBlocking(ActiveLists, actionToIgnore);
        string kind = "ActionList";
        if (blocking is null && KickStarter.Optional.actionListAssetManager is { } assetManager)
        {
            blocking = FindBlocking(assetManager.ActiveLists, actionToIgnore);
            kind = "ActionListAsset";
        }
        if (blocking is null)
            return false;
        if (showSaveDebug)
            TLWDebug.LogWarning(
                $"Cannot save at this time - the {kind} '{blocking.actionList!.Name}' is blocking gameplay.",
                blocking.actionList
            );
        return true;
    }

    /// <summary>Whether a list that was started under a pause menu has unpaused the game.</summary>
    public bool IsGameplayBlockedAndUnfrozen() => Exists(static record => record.CanUnfreezePauseMenus() && record.IsRunning());

    /// <summary>Called when an action has changed a variable, to run the scene's list for that.</summary>
    public void VariableChanged() => _playCutsceneOnVarChange = true;

    public override void PurgeLists()
    {
        bool mustSave = false;
        foreach (ActiveList record in ActiveLists)
            mustSave |=
                !_saveAfterCutscene && !record.IsNecessary() && record.actionList.Alive() && record.actionList.autosaveAfter;

        base.PurgeLists();
        KickStarter.Optional.actionListAssetManager?.PurgeLists();

        if (!mustSave)
            return;
        if (IsGameplayBlocked())
            _saveAfterCutscene = true;
        else
            SaveSystem.SaveAutoSave();
    }

    /// <summary>The save text of the records of the scene or of a sub-scene.</summary>
    public string GetSaveData(SubScene? subScene = null)
    {
        PurgeLists();
        return string.Join('|', ActiveLists.Select(record => record.GetSaveData(subScene)));
    }

    public void LoadData(string text, SubScene? subScene = null)
    {
        _playCutsceneOnVarChange = false;
        _saveAfterCutscene = false;
        if (subScene is null)
            ActiveLists.Clear();
        if (string.IsNullOrEmpty(text))
            return;
        foreach (string piece in text.Split('|'))
            if (ActiveList.ReadSceneList(piece, subScene) is { } record)
                AddToList(record);
    }

    public void DrawStatus() => DrawStatus("ActionLists running:");

    private void KillAllFrom(Predicate<Scene> isMeant)
    {
        foreach (ActiveList record in ActiveLists)
            if (
                record.actionList.Alive()
                && record.actionListAsset is null
                && record.actionList.GameObject.Scene is { } scene
                && isMeant(scene)
            )
                record.Reset(true);
    }

    /// <summary>Looks through the scene's records, then those of assets.</summary>
    private bool Exists(Predicate<ActiveList> isMeant) =>
        ActiveLists.Exists(isMeant) || (KickStarter.Optional.actionListAssetManager?.ActiveLists.Exists(isMeant) ?? false);

    private static ActiveList? FindBlocking(List<ActiveList> records, Action? actionToIgnore)
    {
        foreach (ActiveList record in records)
            if (record.BlocksGameplay && (actionToIgnore is null || !record.actionList!.actions.Contains(actionToIgnore)))
                return record;
        return null;
    }

    private void OnEndActionList(ActionList actionList, ActionListAsset? actionListAsset, bool isSkipping)
    {
        ResetSkipVars(false);
        PurgeLists();
        if (KickStarter.Optional.stateHandler is { } stateHandler)
            RunVarChange(stateHandler.gameState);
    }

    private void OnEnterGameState(GameState gameState)
    {
        if (gameState == GameState.Normal && _saveAfterCutscene)
        {
            _saveAfterCutscene = false;
            SaveSystem.SaveAutoSave();
        }
        RunVarChange(gameState);
    }

    private void RunVarChange(GameState gameState)
    {
        if (!_playCutsceneOnVarChange || gameState is not (GameState.Normal or GameState.DialogOptions))
            return;
        _playCutsceneOnVarChange = false;
        if (KickStarter.Optional.sceneSettings is not { } scene)
            return;
        if (scene.actionListSource == ActionListSource.InScene)
            scene.cutsceneOnVarChange.OrNull()?.Interact();
        else
            scene.actionListAssetOnVarChange.OrNull()?.Interact();
    }
}

namespace TLW;

/// <summary>
/// Keeps the records of the scene's running lists, and reports for all lists whether one blocks gameplay and whether it can be
/// skipped. It also handles what follows the end of a list: the scene's list for changed variables, and a requested autosave.
/// </summary>
public class ActionListManager : ActiveListRegistry
{
    /// <summary>Used by the actions that open conversations; cleared with the skip queue.</summary>
    public bool ignoreNextConversationSkip;

    private readonly CutsceneSkipper _skipper;
    private bool _playCutsceneOnVarChange;
    private bool _saveAfterCutscene;

    public ActionListManager() => _skipper = new CutsceneSkipper(this);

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
        _skipper.ReleaseQueue();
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

    public bool HasSkipQueue() => Exists(static record => record.IsRunning() && record.inSkipQueue);

    public bool AreAnyListsSkipping() => Exists(static record => record.IsRunning() && record.actionList!.IsSkipping);

    public bool IsInSkippableCutscene() =>
        IsGameplayBlocked()
        && (
            HasSkipQueue()
            || ActiveLists.Exists(static record => record.IsRunning() && record.actionList!.IsSkippable())
            || KickStarter.actionListAssetManager.ActiveLists.Exists(static record =>
                record.IsRunning() && record.actionListAsset!.IsSkippable()
            )
        );

    /// <summary>Whether a list that is about to be skipped may forget which branches it took.</summary>
    public bool CanResetSkipVars(ActionList actionList) =>
        (actionList.Registry?.Find(actionList) ?? FindAssetRun(actionList.Asset))?.CanResetSkipVars() ?? true;

    /// <summary>The run that a skip of the list brings to its end; null if it begins a new one.</summary>
    internal ActionList? FindRunToSkip(ActionList actionList)
    {
        ActiveList? record = actionList.Registry?.Find(actionList);
        if (actionList.Asset is { canRunMultipleInstances: false } asset)
            record ??= FindAssetRun(asset);
        return record?.IsRunning() == true ? record.actionList : null;
    }

    /// <inheritdoc cref="CutsceneSkipper.CanAddToQueue"/>
    public bool CanAddToSkipQueue(ActionList actionList, bool requested) => _skipper.CanAddToQueue(actionList, requested);

    /// <inheritdoc cref="CutsceneSkipper.ResetQueue"/>
    public void ResetSkipVars(bool ignoreBlockCheck) => _skipper.ResetQueue(ignoreBlockCheck);

    public void ResetSkippableData() => ResetSkipVars(true);

    /// <inheritdoc cref="CutsceneSkipper.RegisterSpawnedObject"/>
    public void RegisterCutsceneSpawnedObject(GameObject spawned) => _skipper.RegisterSpawnedObject(spawned);

    internal bool IsSpawnedByCutscene(GameObject spawned) => _skipper.HasSpawned(spawned);

    /// <inheritdoc cref="CutsceneSkipper.KeepsFinishedActions"/>
    internal bool KeepsFinishedActions => _skipper.KeepsFinishedActions;

    /// <inheritdoc cref="CutsceneSkipper.RecordUnawaitedEffect"/>
    internal void RecordUnawaitedEffect() => _skipper.RecordUnawaitedEffect();

    /// <summary>Skips the current cutscene; see <see cref="CutsceneSkipper"/>.</summary>
    public void EndCutscene() => _skipper.Skip();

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

    /// <summary>Continues the records of a closed main scene's manager, for the lists that outlive that scene.</summary>
    internal void TakeOver(ActionListManager closed)
    {
        _skipper.TakeOver(closed._skipper);
        ActiveLists.AddRange(closed.ActiveLists.Where(static record => record.actionList.Alive()));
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

    private static ActiveList? FindAssetRun(ActionListAsset? asset) =>
        asset is null ? null : KickStarter.Optional.actionListAssetManager?.Find(asset);

    private void KillAllFrom(Predicate<Scene> match)
    {
        foreach (ActiveList record in ActiveLists)
            if (
                record.actionList.Alive()
                && record.actionListAsset is null
                && record.actionList.GameObject.Scene is { } scene
                && match(scene)
            )
                record.Reset(true);
    }

    /// <summary>Looks through the scene's records, then those of assets.</summary>
    internal bool Exists(Predicate<ActiveList> match) =>
        ActiveLists.Exists(match) || (KickStarter.Optional.actionListAssetManager?.ActiveLists.Exists(match) ?? false);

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

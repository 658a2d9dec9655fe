/*
 * Reads the state of one open scene into a SingleLevelData and puts such a record back.
 * LevelStorage creates an instance for each call and keeps the records. Take collects everything
 * in one go, while Restore is a coroutine that applies action lists, settings and local variables
 * first, then scene items and transforms, and script texts last. References to objects are stored
 * as constant IDs and looked up again within the scene.
 */
using System.Collections;

namespace TLW;

/// <summary>
/// Takes and applies the snapshot of one open scene: a sub-scene, or the main scene when none is given. Objects are spawned,
/// deleted and placed before the components' texts are applied, so that the texts find their objects.
/// </summary>
internal readonly struct SceneSnapshot(SubScene? subScene)
{
    /// <summary>
    /// Fixed when the struct is created, while Settings and Variables are looked up at each use. An
    /// instance kept across a scene change would mix two scenes.
    /// </summary>
    private readonly Scene _scene = subScene?.GameObject.Scene ?? SceneChanger.CurrentScene;

    private SceneSettings? Settings => (subScene is null ? KickStarter.Optional.sceneSettings : subScene.SceneSettings).OrNull();

    private LocalVariables? Variables =>
        (subScene is null ? KickStarter.Optional.localVariables : subScene.LocalVariables).OrNull();

    /// <summary>
    /// Missing managers are tolerated: without local variables an empty list is written, and
    /// without an action list manager an empty text. The initialisers run in written order, on
    /// which the step for scene items relies.
    /// </summary>
    public SingleLevelData Take() =>
        new()
        {
            allTransformData = TransformRecords.Collect(_scene),

            // Before the script texts: a scene item's text holds what this step stores in its instance.
            allSceneItemSpawnData =
            [
                .. ConstantID
                    .GetComponents<RememberSceneItem>(_scene)
                    .Where(ScriptRecords.HasID)
                    .Select(item => item.SaveSpawnData()),
            ],
            allScriptData = ScriptRecords.Collect(ConstantID.GetComponents<Remember>(_scene), arePersistent: false),
            sceneNumber = _scene.Index,
            sceneName = _scene.Name,
            navMesh = IDOf(Settings?.navMesh),
            playerStart = IDOf(Settings?.defaultPlayerStart),
            sortingMap = IDOf(Settings?.sortingMap),
            tintMap = IDOf(Settings?.tintMap),
            onLoadCutscene = IDOf(Settings?.cutsceneOnLoad),
            onStartCutscene = IDOf(Settings?.cutsceneOnStart),
            activeLists = KickStarter.Optional.actionListManager?.GetSaveData(subScene) ?? "",
            localVariablesData = SaveSystem.CreateVariablesData(Variables?.localVars ?? [], false, VariableLocation.Local),
        };

    /// <summary>
    /// Nothing happens until the returned routine is run; calling this method alone restores
    /// nothing.
    /// </summary>
    public IEnumerator Restore(SingleLevelData data)
    {
        KickStarter.actionListManager.LoadData(data.activeLists, subScene);
        if (Settings is { } settings)
            RestoreSettings(data, settings);
        SaveSystem.UnloadVariablesData(data.localVariablesData, updateExistingVars: true, Variables?.localVars);

        // Null means that the record says nothing about scene items, so they are left alone. An
        // empty list is different: it has every scene item present scheduled for deletion.
        if (data.allSceneItemSpawnData != null)
            RestoreSceneItems(data.allSceneItemSpawnData);
        yield return TransformRecords.Restore(data.allTransformData, _scene);

        KickStarter.stateHandler.IgnoreNavMeshCollisions();
        // The components are collected only now, after the wait for the transforms, so that
        // objects spawned on the way are included.
        yield return ScriptRecords.Restore(data.allScriptData, ConstantID.GetComponents<Remember>(_scene));
    }

    private static int IDOf(Component? component) =>
        Serializer.GetConstantID(component.OrNull()?.GameObject, reportMissing: false);

    /// <summary>A setting whose object is not found stays as the author made it.</summary>
    private void RestoreSettings(SingleLevelData data, SceneSettings settings)
    {
        settings.cutsceneOnLoad = Find<Cutscene>(data.onLoadCutscene) ?? settings.cutsceneOnLoad;
        settings.cutsceneOnStart = Find<Cutscene>(data.onStartCutscene) ?? settings.cutsceneOnStart;
        // With FerrowNavigation the area is not touched, whatever ID the record holds.
        if (settings.navigationMethod != TLW_NavigationMethod.FerrowNavigation && FindNavMesh(data, settings) is { } navMesh)
        {
            // Off before on matters when the saved area is already the active one: this order
            // leaves it on, the reverse would leave it off.
            settings.navMesh.OrNull()?.TurnOff();
            settings.navMesh = navMesh;
            navMesh.TurnOn();
        }

        settings.defaultPlayerStart = Find<PlayerStart>(data.playerStart) ?? settings.defaultPlayerStart;
        if (Find<SortingMap>(data.sortingMap) is { } sortingMap)
            settings.SetSortingMap(sortingMap);
        if (Find<TintMap>(data.tintMap) is { } tintMap)
            settings.SetTintMap(tintMap);
    }

    /// <summary>Without an ID in the save, a load in the same scene goes back to the area that the scene was made with.</summary>
    private NavigationMesh? FindNavMesh(SingleLevelData data, SceneSettings settings)
    {
        // Say a scene made with area A now uses B, and the record has no area that can be found. A
        // load in the same scene returns to A, since the scene still carries the change; in other
        // cases null leaves the area as it is.
        bool isLoadedHere = KickStarter.saveSystem.SceneStart is { IsRunning: true, Cause: LoadingGame.InSameScene };
        bool hasChanged = settings.navMesh != settings.OriginalNavMesh;
        return Find<NavigationMesh>(data.navMesh) ?? (isLoadedHere && hasChanged ? settings.OriginalNavMesh.OrNull() : null);
    }

    /// <summary>
    /// Searching only this scene keeps an object with the same ID in another open scene from being
    /// picked.
    /// </summary>
    private T? Find<T>(int constantID)
        where T : Component => ConstantID.GetComponent<T>(constantID, _scene);

    private void RestoreSceneItems(List<SceneItemSpawnData> records)
    {
        // With saved IDs 5 and 7 and present IDs 7 and 9, item 9 is scheduled for deletion, 7
        // stays and 5 is spawned.
        HashSet<int> savedIDs = [.. records.Select(record => record.objectID)];
        HashSet<int> presentIDs = [];
        foreach (RememberSceneItem item in ConstantID.GetComponents<RememberSceneItem>(_scene))
        {
            presentIDs.Add(item.constantID);
            if (!savedIDs.Contains(item.constantID))
                KickStarter.sceneChanger.ScheduleForDeletion(item.GameObject);
        }

        foreach (SceneItemSpawnData record in records.Where(record => !presentIDs.Contains(record.objectID)))
        {
            // A record whose item is unknown or has no linked prefab is skipped without a message.
            if (KickStarter.inventoryManager.GetItem(record.itemID)?.linkedPrefab.OrNull() is not { } template)
                continue;

            GameObject spawned = template.Copy();
            // Transforms and script texts are applied to this scene's objects only, so a copy left
            // in another scene would be missed.
            spawned.MoveTo(_scene);
            spawned.Get<RememberSceneItem>()?.LoadSpawnData(record);
        }
    }
}

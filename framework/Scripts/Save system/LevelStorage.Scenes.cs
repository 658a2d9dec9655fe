/*
 * Reads a scene's settings, variables, running action lists and components into one record, and
 * applies such a record to the scene again. Describe and Restore are counterparts, so a field
 * added to one needs its step in the other. Both reach the scene through the small helpers at the
 * end, which choose between the main scene and a sub-scene. References to objects are kept as
 * constant IDs, since the objects themselves don't survive the scene.
 */
using System.Collections;

namespace TLW;

/// <summary>Describes one open scene, and makes it what a description says. No sub-scene means the main scene.</summary>
public partial class LevelStorage
{
    private static ConstantIDManager ConstantIDs => KickStarter.stateHandler.ConstantIDManager;

    /// <summary>
    /// Reads the scene without changing it. A scene without local variables, or a game without an
    /// action list manager, gives an empty text for that part.
    /// </summary>
    private static SingleLevelData Describe(SubScene? subScene)
    {
        Scene scene = SceneOf(subScene);
        SceneSettings? settings = SettingsOf(subScene);
        return new SingleLevelData
        {
            allScriptData = Collect(ConstantIDs.GetComponents<Remember>(scene), outlivesScenes: false),
            sceneNumber = scene.Index,
            sceneName = scene.Name,
            navMesh = NumberOf(settings?.navMesh),
            playerStart = NumberOf(settings?.defaultPlayerStart),
            sortingMap = NumberOf(settings?.sortingMap),
            tintMap = NumberOf(settings?.tintMap),
            onLoadCutscene = NumberOf(settings?.cutsceneOnLoad),
            onStartCutscene = NumberOf(settings?.cutsceneOnStart),
            activeLists = KickStarter.Optional.actionListManager?.GetSaveData(subScene) ?? "",
            localVariablesData = VariablesOf(subScene) is { } variables
                ? SaveSystem.CreateVariablesData(variables.localVars, false, VariableLocation.Local)
                : "",
        };
    }

    /// <summary>
    /// The components come last, so their loading code finds the settings and variables already
    /// restored. The routine ends only when they are done.
    /// </summary>
    private static IEnumerator Restore(SingleLevelData data, SubScene? subScene)
    {
        Scene scene = SceneOf(subScene);
        KickStarter.actionListManager.LoadData(data.activeLists, subScene);
        if (SettingsOf(subScene) is { } settings)
            RestoreSettings(data, settings, scene);
        if (VariablesOf(subScene) is { } variables)
            SaveSystem.UnloadVariablesData(data.localVariablesData, true, variables.localVars);
        // The components are looked up only now, after the steps above have had their effect on
        // the scene.
        yield return Restore(data.allScriptData, ConstantIDs.GetComponents<Remember>(scene));
    }

    /// <summary>What can't be found any more stays as the scene's author set it.</summary>
    private static void RestoreSettings(SingleLevelData data, SceneSettings settings, Scene scene)
    {
        // The scene is passed to each lookup because several scenes can be open at once. A lookup
        // that gives null falls back to the present value.
        settings.cutsceneOnLoad = ConstantID.GetComponent<Cutscene>(data.onLoadCutscene, scene) ?? settings.cutsceneOnLoad;
        settings.cutsceneOnStart = ConstantID.GetComponent<Cutscene>(data.onStartCutscene, scene) ?? settings.cutsceneOnStart;
        settings.defaultPlayerStart = ConstantID.GetComponent<PlayerStart>(data.playerStart, scene)
            ?? settings.defaultPlayerStart;
        // The old mesh is turned off before the new one is turned on, so the two aren't active
        // together. When the saved mesh is already in use, neither is touched.
        if (ConstantID.GetComponent<NavigationMesh>(data.navMesh, scene) is { } navMesh && navMesh != settings.navMesh)
        {
            settings.navMesh.OrNull()?.TurnOff();
            settings.navMesh = navMesh;
            navMesh.TurnOn();
        }
        if (ConstantID.GetComponent<SortingMap>(data.sortingMap, scene) is { } sortingMap)
            settings.SetSortingMap(sortingMap);
        if (ConstantID.GetComponent<TintMap>(data.tintMap, scene) is { } tintMap)
            settings.SetTintMap(tintMap);
    }

    private static Scene SceneOf(SubScene? subScene) => subScene?.GameObject.Scene ?? SceneChanger.CurrentScene;

    /// <summary>
    /// Only a missing sub-scene leads to the main scene. A sub-scene without settings gives null,
    /// and not the settings of the main scene.
    /// </summary>
    private static SceneSettings? SettingsOf(SubScene? subScene) =>
        (subScene is null ? KickStarter.sceneSettings : subScene.SceneSettings).OrNull();

    private static LocalVariables? VariablesOf(SubScene? subScene) =>
        (subScene is null ? KickStarter.localVariables : subScene.LocalVariables).OrNull();

    /// <summary>
    /// Objects without a constant ID are common here, so no warning is asked for.
    /// </summary>
    private static int NumberOf(Component? component) =>
        Serializer.GetConstantID(component.OrNull()?.GameObject, reportMissing: false);
}

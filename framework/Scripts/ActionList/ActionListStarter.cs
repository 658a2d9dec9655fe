/*
 * Starts one action list, kept in the scene or in an asset, on scene events or on a direct call.
 * While enabled it listens to three events, whose handlers check runOnStart or runOnLoad and then
 * go through RunActionLists to the Run overload for the chosen source. Parameter values are
 * assigned before each start, and runInstantly turns the start into a skip where the list allows
 * one.
 */
namespace TLW;

/// <summary>Runs an action list when its scene starts, when a saved game is loaded into it, or on demand.</summary>
public class ActionListStarter : SetParametersBase
{
    public ActionListSource actionListSource;
    public ActionList? actionList;
    public ActionListAsset? actionListAsset;
    public bool runOnStart;
    public bool runOnLoad;
    /// <summary>
    /// Narrows runOnLoad, and is consulted only while the settings allow player switching.
    /// </summary>
    public SceneLoadCondition sceneLoadCondition;
    public bool setParameters;

    /// <summary>Runs an asset once for each set of parameter values.</summary>
    public bool runMultipleTimes;

    /// <summary>Skips the list, so that only its result is seen.</summary>
    public bool runInstantly;

    public override void OnEnable()
    {
        EventManager.OnStartScene += OnStartScene;
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
        EventManager.OnAddSubScene += OnAddSubScene;
    }

    public override void OnDisable()
    {
        EventManager.OnStartScene -= OnStartScene;
        EventManager.OnAfterChangeScene -= OnAfterChangeScene;
        EventManager.OnAddSubScene -= OnAddSubScene;
    }

    public void RunActionList()
    {
        if (App.IsPlaying)
            RunActionLists();
    }

    public void RunActionLists()
    {
        if (actionListSource == ActionListSource.InScene)
        {
            if (actionList.Alive())
                Run(actionList);
        }
        else if (actionListAsset.Alive())
        {
            Run(actionListAsset);
        }
    }

    private void Run(ActionList list)
    {
        if (setParameters)
            AssignParameterValues(list);
        if (runInstantly && list.IsSkippable())
            list.Skip();
        else
            list.Interact();
    }

    /// <summary>
    /// A skip is used only if the asset is skippable; otherwise runInstantly has no effect and the
    /// asset runs normally.
    /// </summary>
    private void Run(ActionListAsset asset)
    {
        bool isRepeated = setParameters && runMultipleTimes;
        // Several runs need several instances, so the call ends here without even a first run.
        if (isRepeated && !asset.canRunMultipleInstances)
        {
            TLWDebug.LogWarning(
                $"Cannot set run multiple parameter configurations because the ActionList asset '{asset}' has 'Can run multiple instances?' unchecked.",
                asset
            );
            return;
        }

        // The bound is inclusive: with two entries in successiveGUIData the runs are 0, 1 and 2,
        // so three in all. Without repetition only run 0 takes place.
        int lastRun = isRepeated ? successiveGUIData.Length : 0;
        for (int run = 0; run <= lastRun; run++)
        {
            if (setParameters)
                AssignParameterValues(asset, run);
            if (runInstantly && asset.IsSkippable())
                TaleGame.SkipActionListAsset(asset);
            else
                asset.Interact();
        }
    }

    private void OnStartScene()
    {
        if (runOnStart)
            RunActionLists();
    }

    private void OnAfterChangeScene(LoadingGame loadingGame)
    {
        if (runOnLoad && loadingGame != LoadingGame.No && MeetsLoadCondition(loadingGame))
            RunActionLists();
    }

    private void OnAddSubScene(SubScene subScene)
    {
        // The event also arrives for sub-scenes other than the one that holds this object, and
        // those must not start the list.
        if (subScene.GameObject.Scene != GameObject.Scene)
            return;
        // An added sub-scene counts as a scene start or as a load, depending on whether a load is
        // in progress.
        LoadingGame loadingGame = KickStarter.saveSystem.loadingGame;
        if (loadingGame == LoadingGame.No)
            OnStartScene();
        else
            OnAfterChangeScene(loadingGame);
    }

    private bool MeetsLoadCondition(LoadingGame loadingGame)
    {
        // Without player switching there is no distinction to make, so any load qualifies.
        if (KickStarter.settingsManager.playerSwitching != PlayerSwitching.Allow)
            return true;
        return sceneLoadCondition switch
        {
            SceneLoadCondition.DueToLoadingSave => loadingGame != LoadingGame.JustSwitchingPlayer,
            SceneLoadCondition.DueToSwitchingPlayer => loadingGame == LoadingGame.JustSwitchingPlayer,
            _ => true,
        };
    }
}

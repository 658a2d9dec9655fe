namespace TLW;

/// <summary>Keeps the records of running action list assets. It outlives scenes, as some of these runs do.</summary>
public class ActionListAssetManager : ActiveListRegistry
{
    public override void OnEnable()
    {
        EventManager.OnBeforeChangeScene += OnBeforeChangeScene;
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
    }

    public override void OnDisable()
    {
        EventManager.OnBeforeChangeScene -= OnBeforeChangeScene;
        EventManager.OnAfterChangeScene -= OnAfterChangeScene;
    }

    public bool IsListRunning(ActionListAsset? asset) => asset is not null && GetNumInstances(asset) > 0;

    /// <summary>How many runs of the asset are under way.</summary>
    public int GetNumInstances(ActionListAsset asset)
    {
        int count = 0;
        foreach (ActiveList record in ActiveLists)
            if (record.IsFor(asset) && record.IsRunning())
                count++;
        return count;
    }

    /// <summary>Registers a run. If the asset allows only one instance, its earlier run ends.</summary>
    public override void AddToList(ActionList actionList, bool addToSkipQueue, int startIndex)
    {
        if (actionList is RuntimeActionList { assetSource: { canRunMultipleInstances: false } asset })
        {
            for (int i = ActiveLists.Count - 1; i >= 0; i--)
            {
                ActiveList earlier = ActiveLists[i];
                if (!earlier.IsFor(asset) || earlier.IsFor(actionList))
                    continue;
                ActiveLists.RemoveAt(i);
                earlier.Reset(false);
                earlier.GiveWayTo(actionList);
            }
        }
        base.AddToList(actionList, addToSkipQueue, startIndex);
    }

    /// <summary>Stops every run of the asset where it is.</summary>
    public void DestroyAssetList(ActionListAsset asset)
    {
        foreach (ActiveList record in ActiveLists)
            if (record.IsFor(asset))
                record.Reset(true);
    }

    /// <summary>
    /// Ends one or all of the asset's runs, except one that the given action belongs to. Returns how many ended.
    /// </summary>
    public int EndAssetList(ActionListAsset? asset, Action? action = null, bool forceEndAll = false)
    {
        int count = 0;
        foreach (ActiveList record in ActiveLists.ToArray())
        {
            if (!record.IsFor(asset) || !(record.IsRunning() || record.IsPaused))
                continue;
            if (action is not null && record.actionList.Alive() && record.actionList.actions.Contains(action))
                continue;
            record.ClearNecessity();
            record.End();
            count++;
            if (!forceEndAll)
                break;
        }
        return count;
    }

    public void EndAssetList(RuntimeActionList runtimeActionList) => EndList(runtimeActionList);

    /// <summary>Pauses every run of the asset and returns them.</summary>
    public RuntimeActionList[] Pause(ActionListAsset asset)
    {
        RuntimeActionList[] runs = [.. RunsOf(asset)];
        foreach (RuntimeActionList run in runs)
            run.Pause();
        return runs;
    }

    /// <summary>Resumes the asset's paused runs; if there are none, starts it afresh.</summary>
    public void Resume(ActionListAsset asset, bool rerunPausedActions)
    {
        if (!asset.canRunMultipleInstances && IsListRunning(asset))
            return;

        ActiveList[] paused = [.. ActiveLists.Where(record => record.IsFor(asset) && record.IsPaused)];
        if (paused.Length == 0)
        {
            TLWDebug.LogWarning($"No resume data found for '{asset}' - running from start.", asset);
            TaleGame.RunActionListAsset(asset);
            return;
        }
        foreach (ActiveList record in paused)
        {
            record.Resume(record.NewRun(asset), rerunPausedActions);
            if (!asset.canRunMultipleInstances)
                break;
        }
    }

    public string GetSaveData()
    {
        PurgeLists();
        return string.Join('|', ActiveLists.Select(record => record.GetSaveData()).Where(text => text.Length > 0));
    }

    public void LoadData(string text)
    {
        ActiveLists.Clear();
        if (string.IsNullOrEmpty(text))
            return;
        foreach (string piece in text.Split('|'))
            ActiveList.ReadAssetRun(piece, AddToList);
    }

    public void DrawStatus() => DrawStatus("ActionList Assets running:");

    internal IEnumerable<RuntimeActionList> RunsOf(ActionListAsset asset) =>
        ActiveLists
            .Where(record => record.IsFor(asset) && record.IsRunning())
            .Select(record => record.actionList)
            .OfType<RuntimeActionList>();

    internal ActiveList? Find(ActionListAsset asset) => ActiveLists.Find(record => record.IsFor(asset));

    /// <summary>
    /// Suspends the runs that survive scene changes until the next scene has begun; the others end with the scene.
    /// </summary>
    private void OnBeforeChangeScene(string nextSceneName)
    {
        foreach (ActiveList record in ActiveLists.ToArray())
        {
            if (!record.IsRunning() || record.actionList is not RuntimeActionList run)
                continue;
            if (run.OutlivesScene)
                run.IsChangingScene = true;
            else
                run.Kill();
        }
    }

    private void OnAfterChangeScene(LoadingGame loadingGame) => ReleaseRuns();

    /// <summary>Resumes the suspended runs, once the next scene has begun or has failed to open.</summary>
    public void ReleaseRuns()
    {
        foreach (ActiveList record in ActiveLists)
            if (record.actionList is RuntimeActionList run)
                run.IsChangingScene = false;
    }
}

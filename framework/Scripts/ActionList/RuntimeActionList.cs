namespace TLW;

/// <summary>One run of an action list asset, on its own scene object, which is destroyed when the run ends.</summary>
public class RuntimeActionList : ActionList
{
    public ActionListAsset? assetSource;

    /// <summary>Set while a scene change suspends a run that survives it.</summary>
    internal bool IsChangingScene { get; set; }

    internal override ActiveListRegistry? Registry => KickStarter.Optional.actionListAssetManager;
    private protected override string RegistryName => nameof(ActionListAssetManager);
    internal override ActionListAsset? Asset => assetSource;
    internal override bool IsHeld => IsChangingScene;
    internal override bool RunsInRealTime =>
        !unfreezePauseMenus
        && actionListType == ActionListType.PauseGameplay
        && (KickStarter.Optional.playerMenus?.ArePauseMenusOn() ?? false);

    internal bool OutlivesScene => assetSource is { canSurviveSceneChanges: true } && !IsSkippable();

    /// <summary>Makes the scene object for a run of the asset.</summary>
    internal static RuntimeActionList Create(ActionListAsset asset)
    {
        int others = KickStarter.Optional.actionListAssetManager?.GetNumInstances(asset) ?? 0;
        return new GameObject(others == 0 ? asset.Name : $"{asset.Name} {others}").Add<RuntimeActionList>();
    }

    /// <summary>Runs or skips the asset for another list, which keeps the run's history.</summary>
    internal static RuntimeActionList? Start(
        ActionListAsset asset,
        int index,
        RunHistory history,
        bool isSkipping,
        bool addToSkipQueue
    )
    {
        if (asset.actions.Count == 0)
            return null;
        RuntimeActionList run = Create(asset);
        run.DownloadActions(asset, null, index, isSkipping, addToSkipQueue, dontRun: true);
        if (isSkipping)
            run.SkipRun(index, history);
        else
            run.Interact(index, addToSkipQueue, history);
        run.DestroyUnlessStarted();
        return run;
    }

    /// <summary>Copies the asset's actions and settings and, unless told otherwise, starts or skips the list.</summary>
    public void DownloadActions(
        ActionListAsset asset,
        Conversation? endConversation,
        int index,
        bool doSkip,
        bool addToSkipQueue,
        bool dontRun = false
    )
    {
        assetSource = asset;
        useParameters = asset.useParameters;
        parameters = asset.GetParameters() is { } values
            ? [.. values.Select(value => new ActionParameter(value, alsoCopyValues: true))]
            : [];
        unfreezePauseMenus = asset.unfreezePauseMenus;
        actionListType = asset.actionListType;
        isSkippable = asset.IsSkippable();
        conversation = endConversation;
        actions.Clear();
        if (asset.canRunMultipleInstances)
            Action.CopyAll(asset.actions, actions);
        else
            actions.AddRange(asset.actions);
        foreach (Action? action in actions)
            action?.isAssetFile = true;
        asset.AfterDownloading();
        if (OutlivesScene)
            GameObject.MoveTo(Scenes.Kept);
        if (dontRun)
            return;

        if (doSkip)
            Skip(index);
        else
            Interact(index, addToSkipQueue);
        DestroyUnlessStarted();
    }

    public void DestroySelf() => GameObject.Destroy();

    /// <summary>Stores the output on the asset, so that a later skip takes the same branches.</summary>
    internal override void ReturnLastResultToSource(int output, int index)
    {
        if (actions[index].Original != actions[index])
            actions[index].Original.SetLastResult(output);
    }

    /// <summary>A run that failed to start has no record to clean it up.</summary>
    internal void DestroyUnlessStarted()
    {
        if (Registry?.Find(this) is null)
            DestroySelf();
    }
}

/*
 * Starts action-list assets, optionally after setting a parameter on them. The overloads fill in
 * defaults and end in the one with five arguments, which checks that a run is possible, creates a
 * RuntimeActionList and hands it the asset's actions. Parameters are set before that call, so the
 * value is in place when the run is created. Callers have to expect null when nothing was started.
 */
namespace TLW;

/// <summary>Running action-list assets.</summary>
public static partial class TaleGame
{
    /// <summary>Runs the asset, with a value for one of its parameters when that has an ID of 0 or more.</summary>
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, int parameterID = -1, int parameterValue = 0)
    {
        // An ID that the asset doesn't have is ignored without a warning, and the asset still
        // runs.
        if (parameterID >= 0 && asset.OrNull()?.GetParameter(parameterID) is { } parameter)
        {
            // A parameter of another kind keeps its value and brings a warning, but doesn't stop
            // the run.
            if (parameter.IsIntegerBased())
                parameter.intValue = parameterValue;
            else
                TLWDebug.LogWarning(
                    $"Cannot update {asset!.Name}'s parameter '{parameter.label}' because it's value is not integer-based.",
                    asset
                );
        }
        return RunActionListAsset(asset, null, 0, false, true);
    }

    /// <summary>Runs the asset with the object as its first parameter.</summary>
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, GameObject parameterValue)
    {
        // Matches only a list with at least one parameter. For a missing asset or an empty list
        // the object is dropped without a warning.
        if (asset.OrNull()?.GetParameters() is [var parameter, ..])
        {
            if (parameter.parameterType == ParameterType.GameObject)
                parameter.SetValue(parameterValue);
            else
                TLWDebug.LogWarning(
                    $"Cannot update {asset!.Name}'s parameter '{parameter.label}' because it is not a GameObject!",
                    asset
                );
        }
        return RunActionListAsset(asset, null, 0, false, true);
    }

    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, int index, bool addToSkipQueue) =>
        RunActionListAsset(asset, null, index, false, addToSkipQueue);

    /// <summary>Runs the asset, and returns to the conversation when it has ended.</summary>
    public static RuntimeActionList? RunActionListAsset(ActionListAsset? asset, Conversation? endConversation) =>
        RunActionListAsset(asset, endConversation, 0, false, true);

    /// <summary>Runs the asset to its end at once.</summary>
    public static RuntimeActionList? SkipActionListAsset(
        ActionListAsset? asset,
        int index = 0,
        Conversation? endConversation = null
    ) => RunActionListAsset(asset, endConversation, index, true, false);

    /// <summary>
    /// Of the overloads here, only SkipActionListAsset passes true for doSkip, and it keeps the run
    /// out of the skip queue.
    /// </summary>
    public static RuntimeActionList? RunActionListAsset(
        ActionListAsset? asset,
        Conversation? endConversation,
        int index,
        bool doSkip,
        bool addToSkipQueue
    )
    {
        if (KickStarter.Optional.actionListAssetManager is null)
        {
            TLWDebug.LogWarning(
                "Cannot run an ActionList asset file without the presence of the Action List Asset Manager component - is this an TLW scene?"
            );
            return null;
        }
        // A missing or empty asset is no error: it gives null without a warning, unlike a missing
        // manager.
        if (!asset.Alive() || asset.actions.Count == 0)
            return null;

        // The run has to exist before it can take over the actions, and it is returned only after
        // that, with the start index and skip options already passed on.
        RuntimeActionList run = RuntimeActionList.Create(asset);
        run.DownloadActions(asset, endConversation, index, doSkip, addToSkipQueue);
        return run;
    }
}

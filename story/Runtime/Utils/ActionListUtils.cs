/*
 * Finds a parameter of an action list asset by its label and writes a value to it, and starts or
 * resets lists through the framework's registries. The SetParameter overloads come down to InPlay,
 * which looks the parameter up and hands it on only while the game is playing, so a value is never
 * written to an asset outside play. Parameters are set on the asset itself, so set them before
 * calling Run. The reset methods select records from a registry and leave the others running.
 */
namespace Corvel;

/// <summary>Passes values into the library action lists, and starts and stops lists.</summary>
public static class ActionListUtils
{
    /// <summary>
    /// Written in place of an ID when the item or document is null, so that the parameter does not
    /// keep the ID of an earlier call.
    /// </summary>
    private const int NoId = -1;

    public static ActionParameter GetParameter(ActionListAsset? actionListAsset, string paramName)
    {
        if (actionListAsset is null)
            throw new ArgumentException("Action list asset must not be null");
        if (actionListAsset.GetParameters() is not { } parameters)
            throw new InvalidOperationException($"List \"{actionListAsset.Name}\" doesn't support parameters");

        // The label must match exactly. Two parameters with one label throw inside AtMostOne, and
        // none throws here, so the result is never null.
        return parameters.AtMostOne(it => it.label == paramName, $"parameter \"{paramName}\" on list \"{actionListAsset.Name}\"")
            ?? throw new InvalidOperationException($"Parameter \"{paramName}\" not found on list \"{actionListAsset.Name}\"");
    }

    public static void SetParameter(ActionListAsset asset, string paramName, InvItem? value) =>
        SetParameter(asset, paramName, value?.id ?? NoId);

    public static void SetParameter(ActionListAsset asset, string paramName, Document? value) =>
        SetParameter(asset, paramName, value?.ID ?? NoId);

    public static void SetParameter(ActionListAsset asset, string paramName, bool value) =>
        SetParameter(asset, paramName, value ? 1 : 0);

    public static void SetParameter(ActionListAsset asset, string paramName, int value) =>
        InPlay(asset, paramName)?.SetValue(value);

    public static void SetParameter(ActionListAsset asset, string paramName, float value) =>
        InPlay(asset, paramName)?.SetValue(value);

    public static void SetParameter(ActionListAsset asset, string paramName, string value) =>
        InPlay(asset, paramName)?.SetValue(value);

    public static void SetParameter(ActionListAsset asset, string paramName, GameObject? value) =>
        InPlay(asset, paramName)?.SetValue(value);

    public static void SetParameter(ActionListAsset asset, string paramName, Component? value)
    {
        // The look-up comes before the test of the value, so a wrong parameter name throws even
        // when there is no component to pass. Without a live component the parameter keeps its
        // earlier value, whereas the GameObject overload passes null on.
        ActionParameter? parameter = InPlay(asset, paramName);
        if (value.Alive())
            parameter?.SetValue(value.GameObject);
    }

    public static void Run(ActionListAsset actionListAsset) => actionListAsset.RunFromIndex(0);

    /// <summary>Stops every running list but the one that contains the action.</summary>
    public static void ResetAllExceptCurrent(Action action)
    {
        Reset(KickStarter.actionListManager, RunsOtherActions);
        Reset(KickStarter.actionListAssetManager, RunsOtherActions);

        // A record whose actionList is null compares as null != true, so it counts as another list
        // and is stopped too.
        bool RunsOtherActions(ActiveList record) => record.actionList?.actions.Contains(action) != true;
    }

    /// <summary>Stops the list into which story commands queue their actions.</summary>
    public static void ResetInkList() =>
        Reset(KickStarter.actionListAssetManager, record =>
            record.actionListAsset?.Name == nameof(KnownActionList._RuntimeInkList)
        );

    // The look-up runs outside play too, so that a checker sees its errors.
    private static ActionParameter? InPlay(ActionListAsset asset, string paramName)
    {
        ActionParameter parameter = GetParameter(asset, paramName);
        return App.IsPlaying ? parameter : null;
    }

    // FindAll copies, which matters: stopping a list changes the registry.
    private static void Reset(ActiveListRegistry registry, Predicate<ActiveList> isMeant)
    {
        foreach (ActiveList record in registry.ActiveLists.FindAll(isMeant))
            record.Reset(removeFromSkipQueue: true);
    }
}

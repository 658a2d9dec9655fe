/*
 * Builds and replaces the outputs that decide what follows an action. SetOutput wraps its one
 * output in an array for SetOutputs, which replaces the whole endings list. The static methods
 * only create an ActionEnd, which takes effect once it is placed in an action's endings.
 */
namespace TLW;

/// <summary>Helpers for setting outputs from code.</summary>
public partial class Action
{
    public void SetOutput(ActionEnd actionEnd) => SetOutputs([actionEnd]);

    /// <summary>
    /// Stores copies, so later changes to the caller's ActionEnd objects do not reach this action.
    /// Too many outputs only cause a warning; all are still stored.
    /// </summary>
    public void SetOutputs(ActionEnd[] actionEnds)
    {
        if (actionEnds.Length > NumSockets)
            TLWDebug.LogWarning(
                $"Ending mismatch - setting {actionEnds.Length} outputs for Action, but only {NumSockets} are supported"
            );
        endings = [.. actionEnds.Select(end => new ActionEnd(end))];
    }

    public static ActionEnd GenerateStopActionEnd() => new(stopAfter: true);

    /// <summary>Creates an output; a target action is resolved to its index in the list.</summary>
    public static ActionEnd GenerateActionEnd(
        ResultAction resultAction,
        ActionListAsset? linkedAsset,
        Cutscene? linkedCutscene,
        int skipAction,
        Action? skipActionActual,
        List<Action> actions
    )
    {
        ActionEnd end = new()
        {
            resultAction = resultAction,
            linkedAsset = linkedAsset,
            linkedCutscene = linkedCutscene,
        };
        if (resultAction == ResultAction.Skip)
        {
            // Must be set before TargetIn, which falls back to this index when the target action
            // is null or not in the list.
            end.skipAction = skipAction;
            end.skipActionActual = skipActionActual;
            // Clamps a missing target to the first action: an action found at index 3 gives 3, but
            // no action and skipAction -1 gives 0.
            end.skipAction = Math.Max(end.TargetIn(actions), 0);
        }
        return end;
    }

    /// <summary>
    /// Stores the index as given, without resolving or clamping it, so the -1 of an unset legacy
    /// field survives Upgrade.
    /// </summary>
    protected static ActionEnd NewEnd(
        ResultAction resultAction,
        int skipAction,
        Cutscene? linkedCutscene,
        ActionListAsset? linkedAsset
    ) =>
        new()
        {
            resultAction = resultAction,
            skipAction = skipAction,
            linkedCutscene = linkedCutscene,
            linkedAsset = linkedAsset,
        };
}

/*
 * Looks up an active input by its ID in the settings manager's list and sets its IsEnabled flag to
 * newState, in one call of Run that never waits.
 */
namespace TLW;

/// <summary>Enables or disables an active input.</summary>
public class ActionInputActive : Action
{
    public int activeInputID;
    public bool newState;

    public override ActionCategory Category => ActionCategory.Input;
    public override string Title => "Toggle active";
    public override string Description => "Enables or disables an active input.";

    /// <summary>
    /// Only Enable gives true. Another ChangeType value disables the input.
    /// </summary>
    public static ActionInputActive CreateNew(int activeInputID, ChangeType changeType) =>
        new() { activeInputID = activeInputID, newState = changeType == ChangeType.Enable };

    public override float Run()
    {
        // The list pattern needs at least one element, so a missing manager, a null list and an
        // empty list all end in this warning.
        if (KickStarter.Optional.settingsManager is not { activeInputs: [_, ..] inputs })
            LogWarning("No Active Inputs found! Is the Settings Manager assigned properly?");
        else if (inputs.Find(input => input.ID == activeInputID) is { } activeInput)
            activeInput.IsEnabled = newState;
        else
            LogWarning($"Couldn't find the Active Input with ID={activeInputID}");
        return 0;
    }
}

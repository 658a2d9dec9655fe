/*
 * Switches a single interaction button of a hotspot on or off. AssignValues resolves the hotspot,
 * then Run looks the button up by type and index, sets its state and resets the hotspot's main
 * icon.
 */
namespace TLW;

/// <summary>Enables or disables one interaction of a hotspot.</summary>
public class ActionInteraction : Action
{
    public int parameterID = -1;
    public int constantID;
    public Hotspot? hotspot;
    public InteractionType interactionType;
    public ChangeType changeType;

    /// <summary>The interaction's index among the use or inventory buttons.</summary>
    public int number;

    private Hotspot? _runtimeHotspot;

    public override ActionCategory Category => ActionCategory.Hotspot;
    public override string Title => "Change interaction";
    public override string Description => "Enables or disables one interaction of a hotspot.";

    /// <summary>
    /// Without an index the first interaction of the type, number 0, is meant.
    /// </summary>
    public static ActionInteraction CreateNew(
        Hotspot? hotspot,
        ChangeType changeType,
        InteractionType interactionType,
        int interactionIndex = 0
    ) =>
        new()
        {
            hotspot = hotspot,
            changeType = changeType,
            interactionType = interactionType,
            number = interactionIndex,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _runtimeHotspot = AssignFile(parameters, parameterID, constantID, hotspot);

    public override float Run()
    {
        if (!_runtimeHotspot.Alive())
            return 0;
        // The index counts within interactionType, so the same number can mean different buttons.
        // When no button is found, a warning is logged and nothing is switched.
        if (_runtimeHotspot.GetButtonAt(interactionType, number) is { } button)
            _runtimeHotspot.SetButtonState(button, changeType == ChangeType.Enable);
        else
            LogWarning(
                $"Cannot change Hotspot {_runtimeHotspot.Name}'s {interactionType} interaction {number} because it doesn't exist!"
            );
        // Comes after the state change so that the reset sees the new state; it also runs after
        // the warning.
        _runtimeHotspot.ResetMainIcon();
        return 0;
    }
}

/*
 * Answers an enabled test in two steps: AssignValues resolves the hotspot into _runtimeHotspot,
 * then CheckCondition finds the button through GetButtonAt and tests its isDisabled flag.
 * AssignValues has to come first, because CheckCondition reads the resolved field and not the
 * public one. A missing hotspot or button gives false, the same answer as a disabled interaction.
 */
namespace TLW;

/// <summary>Checks whether one interaction of a hotspot is enabled.</summary>
public class ActionInteractionCheck : ActionCheck
{
    public int parameterID = -1;
    public int constantID;
    public Hotspot? hotspot;
    public InteractionType interactionType;

    /// <summary>The interaction's index among the use or inventory buttons.</summary>
    public int number;

    private Hotspot? _runtimeHotspot;

    public override ActionCategory Category => ActionCategory.Hotspot;
    public override string Title => "Check interaction enabled";
    public override string Description => "Checks whether one interaction of a hotspot is enabled.";

    public static ActionInteractionCheck CreateNew(Hotspot? hotspotToCheck, InteractionType interactionType, int index = 0) =>
        new()
        {
            hotspot = hotspotToCheck,
            interactionType = interactionType,
            number = index,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _runtimeHotspot = AssignFile(parameters, parameterID, constantID, hotspot);

    public override bool CheckCondition()
    {
        if (!_runtimeHotspot.Alive())
            return false;
        // An index outside the list, negative or too large, gives null here and not an exception.
        // For Examine the number is ignored.
        Button? button = _runtimeHotspot.GetButtonAt(interactionType, number);
        if (button == null)
            LogWarning(
                $"Cannot check Hotspot {_runtimeHotspot.Name}'s {interactionType} button {number} because it doesn't exist!"
            );
        // The pattern fails on null too, so a missing button counts as not enabled once the
        // warning is logged.
        return button is { isDisabled: false };
    }
}

/*
 * Resolves a hotspot in AssignValues, finds one of its buttons in Run and hands that button to the
 * hotspot's RunInteraction. An inventory interaction can be made to depend on the player having
 * the item, through requireItemHeld and IsHeld. RunButton wraps the call so that a temporary
 * change to the button is undone afterwards. Run returns 0 on each path, so the action adds no
 * wait of its own.
 */
namespace TLW;

/// <summary>Runs one interaction of a hotspot as if the player had chosen it.</summary>
public class ActionInteractionRun : Action
{
    public int parameterID = -1;
    public int constantID;
    public Hotspot? hotspot;
    public InteractionType interactionType;
    public int index;

    /// <summary>The player neither walks nor turns to the hotspot first.</summary>
    public bool ignorePlayerAction;
    /// <summary>
    /// Matters only for inventory interactions. If the item is not held, Run does nothing and logs
    /// nothing.
    /// </summary>
    public bool requireItemHeld;

    private Hotspot? _runtimeHotspot;

    public override ActionCategory Category => ActionCategory.Hotspot;
    public override string Title => "Run interaction";
    public override string Description => "Runs one interaction of a hotspot.";

    /// <summary>The interaction's list has joined the skip queue by itself.</summary>
    public override bool RepeatsWhenSkipped => false;

    public static ActionInteractionRun CreateNew(Hotspot? hotspot, InteractionType interactionType, int index = 0) =>
        new()
        {
            hotspot = hotspot,
            interactionType = interactionType,
            index = index,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _runtimeHotspot = AssignFile(parameters, parameterID, constantID, hotspot);

    public override float Run()
    {
        if (!_runtimeHotspot.Alive())
            return 0;
        if (_runtimeHotspot.GetButtonAt(interactionType, index) is not { } button)
            LogWarning(
                $"Cannot run Hotspot {_runtimeHotspot.Name}'s {interactionType} interaction {index} because it doesn't exist!"
            );
        else if (interactionType != InteractionType.Inventory || !requireItemHeld || IsHeld(button.invID))
            RunButton(_runtimeHotspot, button);
        return 0;
    }

    /// <summary>
    /// A selected item counts as held even when the inventory does not report it as carried.
    /// </summary>
    private static bool IsHeld(int itemID) =>
        KickStarter.runtimeInventory.IsCarryingItem(itemID) || KickStarter.runtimeInventory.SelectedInstance?.ItemID == itemID;

    private void RunButton(Hotspot target, Button button)
    {
        // The button belongs to the hotspot, so its own setting is saved here and put back in the
        // finally block, even if RunInteraction throws. Otherwise one run with ignorePlayerAction
        // would leave DoNothing on the button for later interactions.
        PlayerAction playerAction = button.playerAction;
        if (ignorePlayerAction)
            button.playerAction = PlayerAction.DoNothing;
        try
        {
            target.RunInteraction(button);
        }
        finally
        {
            button.playerAction = playerAction;
        }
    }
}

/*
 * Switches one interaction on or off for the stacks of an item that are held when it runs. Run
 * first rules out a settings mode that does not allow the change, then fetches the stacks and sets
 * the state on each. The state is set stack by stack and not on the item's definition, so a stack
 * that arrives later is not touched by this run.
 */
namespace TLW;

/// <summary>Enables or disables an interaction or a combination on every carried stack of an item.</summary>
public class ActionInventoryInteraction : Action
{
    public enum InvInteractionType
    {
        Standard,
        Combine,
    }

    public int invID;
    public int parameterID = -1;
    public InvInteractionType invInteractionType;
    public int interactionID;
    public ChangeType changeType;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Change interaction";
    public override string Description => "Enables or disables one of an item's interactions.";

    /// <summary>
    /// Relies on Standard being the first enum member and thus the default; putting another member
    /// first would change what this builds.
    /// </summary>
    public static ActionInventoryInteraction CreateNew_StandardInteraction(
        int itemID,
        int interactionID,
        ChangeType changeType
    ) =>
        new()
        {
            invID = itemID,
            interactionID = interactionID,
            changeType = changeType,
        };

    public static ActionInventoryInteraction CreateNew_CombineInteraction(int itemID, int interactionID, ChangeType changeType) =>
        new()
        {
            invInteractionType = InvInteractionType.Combine,
            invID = itemID,
            interactionID = interactionID,
            changeType = changeType,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        invID = AssignInvItemID(parameters, parameterID, invID);

    public override float Run()
    {
        bool isStandard = invInteractionType == InvInteractionType.Standard;
        // Combinations skip this test and go ahead under the Single setting too.
        if (isStandard && KickStarter.settingsManager.InventoryInteractions == InventoryInteractions.Single)
        {
            LogWarning(
                "Cannot change the state of Standard Inventory interactions unless 'Inventory interactions' is set to 'Multiple'."
            );
            return 0;
        }

        InvInstance[] stacks = KickStarter.runtimeInventory.GetInstances(invID);
        // This warns without returning, as the loop below does nothing for an empty array.
        if (stacks.Length == 0)
            LogWarning(
                $"Cannot change the Interaction state of the Inventory Item {invID} because no instances of the item are currently held by the Player!"
            );
        foreach (InvInstance stack in stacks)
        {
            // Enable turns the interaction on and any other changeType turns it off. With three
            // stacks of the item, all three get the same state.
            if (isStandard)
                stack.SetInteractionState(interactionID, changeType == ChangeType.Enable);
            else
                stack.SetCombineInteractionState(interactionID, changeType == ChangeType.Enable);
        }
        return 0;
    }
}

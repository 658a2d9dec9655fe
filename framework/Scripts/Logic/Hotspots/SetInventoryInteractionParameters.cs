namespace TLW;

/// <summary>Fills the parameters of the list that one interaction of an inventory item runs, just before it runs.</summary>
public class SetInventoryInteractionParameters : SetParametersBase
{
    public enum InteractionType
    {
        Use,
        Examine,
    }

    public int itemID;

    /// <summary>The index among the item's interactions, for the interaction methods that have verbs.</summary>
    public int cursorIndex;

    /// <summary>For the context-sensitive interaction method.</summary>
    public InteractionType interactionType;

    public override void OnEnable() => EventManager.OnInventoryInteract_Alt += OnInventoryInteract;

    public override void OnDisable() => EventManager.OnInventoryInteract_Alt -= OnInventoryInteract;

    private void OnInventoryInteract(InvInstance instance, int iconID)
    {
        if (instance.itemID == itemID && instance.InvItem is { } item)
            AssignParameterValues(GetList(item, iconID));
    }

    private ActionListAsset? GetList(InvItem item, int iconID)
    {
        if (KickStarter.settingsManager.interactionMethod != TLW_InteractionMethod.ContextSensitive)
        {
            InvInteraction? interaction = item.interactions.ElementAtOrDefault(cursorIndex);
            return interaction?.icon?.id == iconID ? interaction.actionList : null;
        }
        return interactionType switch
        {
            InteractionType.Use when iconID == 0 => item.useActionList,
            InteractionType.Examine when iconID == KickStarter.cursorManager.lookCursor_ID => item.lookActionList,
            _ => null,
        };
    }
}

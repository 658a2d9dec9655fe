/*
 * Listens to hotspot interactions while enabled and, when the button used is the one chosen by
 * hotspot, type and index, hands that button's list to AssignParameterValues. The button is looked
 * up anew at each event, so changes to the hotspot's buttons count. The hotspot's
 * interactionSource decides between the scene list and the asset; with CustomScript nothing is
 * filled.
 */
namespace TLW;

/// <summary>Fills the parameters of the list that one button of a hotspot runs, just before it runs.</summary>
public class SetInteractionParameters : SetParametersBase
{
    public enum InteractionType
    {
        Use,
        Examine,
        Inventory,
        UnhandledInventory,
    }

    public Hotspot? hotspot;
    public InteractionType interactionType;

    /// <summary>The index among the hotspot's use or inventory buttons.</summary>
    public int buttonIndex;

    public override void OnEnable() => EventManager.OnHotspotInteract += OnHotspotInteract;

    public override void OnDisable() => EventManager.OnHotspotInteract -= OnHotspotInteract;

    private void OnHotspotInteract(Hotspot used, Button? button)
    {
        // GetButton's null means no match, and a null button is refused first, so the two cannot
        // be taken for equal.
        if (used != hotspot || button is null || button != GetButton(used))
            return;
        if (used.interactionSource == InteractionSource.InScene && button.interaction.Alive())
            AssignParameterValues(button.interaction);
        else if (used.interactionSource == InteractionSource.AssetFile)
            AssignParameterValues(button.assetFile);
    }

    /// <summary>
    /// Null when that kind of interaction is turned off or the index is out of range: with two use
    /// buttons, index 2 or -1 finds nothing.
    /// </summary>
    private Button? GetButton(Hotspot owner) =>
        interactionType switch
        {
            InteractionType.Use when owner.provideUseInteraction => owner.useButtons.ElementAtOrDefault(buttonIndex),
            InteractionType.Examine when owner.provideLookInteraction => owner.lookButton,
            InteractionType.Inventory when owner.provideInvInteraction => owner.invButtons.ElementAtOrDefault(buttonIndex),
            InteractionType.UnhandledInventory when owner.provideUnhandledInvInteraction => owner.unhandledInvButton,
            _ => null,
        };
}

/*
 * Turns hot keys into verb choice, default item interactions and menu cycling, one pass for each
 * call of Update. The verb keys and the default interaction work only when a verb is chosen before
 * the hotspot, while cycling depends just on an interaction menu being cycled. Results go straight
 * to the cursor, inventory and interaction objects; the only state kept here is the latch that
 * makes one axis push count once.
 */
namespace TLW;

/// <summary>The hot keys that select a verb, run an item's default interaction and cycle an interaction menu.</summary>
internal sealed class InteractionKeys(PlayerInput input)
{
    private const float CycleDeadZone = 0.1f;

    /// <summary>
    /// True once the axis has been seen at rest, so a push that is held moves the selection by one
    /// step.
    /// </summary>
    private bool _canCycleInteractionInput = true;

    private static SettingsManager Settings => KickStarter.settingsManager;

    public void Update()
    {
        if (Settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot)
        {
            if (KickStarter.stateHandler.IsInGameplay() && KickStarter.cursorManager.allowIconInput)
                DetectCursorInputs();
            // Outside the gameplay check above, so a hovered item can also be used in other game
            // states.
            DetectDefaultInventoryInteraction();
        }
        if (KickStarter.playerMenus.IsCyclingInteractionMenu())
            DetectCycling();
    }

    private void DetectCursorInputs()
    {
        // Walk is tested before the icons, and each hit returns, so one call changes the cursor at
        // most once.
        if (KickStarter.cursorManager.allowWalkCursor && input.InputGetButtonDown("Icon_Walk"))
        {
            KickStarter.runtimeInventory.SetNull();
            KickStarter.playerCursor.ResetSelectedCursor();
            return;
        }
        foreach (CursorIcon icon in KickStarter.cursorManager.cursorIcons)
        {
            if (input.InputGetButtonDown(icon.GetButtonName()))
            {
                KickStarter.playerCursor.SetCursor(icon);
                return;
            }
        }
    }

    private void DetectDefaultInventoryInteraction()
    {
        bool isAllowed =
            Settings is { allowDefaultInventoryInteractions: true, InventoryInteractions: InventoryInteractions.Multiple }
            && Settings.CanSelectItems(false);
        InvInstance? item = KickStarter.runtimeInventory.HoverInstance;
        // An active hotspot takes precedence over the hovered item.
        if (!isAllowed || !InvInstance.IsValid(item) || KickStarter.playerInteraction.GetActiveHotspot() != null)
            return;
        if (!input.InputGetButtonDown("DefaultInteraction"))
            return;
        item.RunDefaultInteraction();
        // Clears both click states so that the press that ran the interaction is not handled again
        // as a click.
        input.ResetMouseClick();
        input.ResetClick();
    }

    private void DetectCycling()
    {
        if (input.InputGetButtonDown("CycleInteractionsRight"))
            KickStarter.playerInteraction.OffsetInteraction(true);
        else if (input.InputGetButtonDown("CycleInteractionsLeft"))
            KickStarter.playerInteraction.OffsetInteraction(false);

        float axis = input.InputGetAxis("CycleInteractions");
        bool isPushed = Math.Abs(axis) > CycleDeadZone;
        if (isPushed && _canCycleInteractionInput)
            KickStarter.playerInteraction.OffsetInteraction(axis > 0);
        // With axis values 0.5, 0.5, 0.05, 0.5 over four frames, the steps come in the first and
        // the last: 0.05 is inside the dead zone and rearms the latch.
        _canCycleInteractionInput = !isPushed;
    }
}

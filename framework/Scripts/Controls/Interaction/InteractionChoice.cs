/*
 * Maps a click that HotspotClicks has already accepted to a call on PlayerInteraction.
 * HandleInteraction branches on the interaction method, then on whether an item is selected, then
 * on the mouse button. Use, Examine and UseSelectedItem end in ClickButton with a different
 * interaction type, while ClickHotspotToWalk only sends the player to the marker. The class keeps
 * no state of its own: it reads the active hotspot and the selected item at the moment of the
 * call.
 */
namespace TLW;

/// <summary>Decides what a click on the active hotspot does: use it, examine it, use the selected item on it, or walk to it.</summary>
internal sealed class InteractionChoice(PlayerInteraction interaction)
{
    private static SettingsManager Settings => KickStarter.settingsManager;
    private static CursorManager Cursors => KickStarter.cursorManager;
    private static PlayerInput PlayerInput => KickStarter.playerInput;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    private static bool IsItemSelected => InvInstance.IsValid(Inventory.SelectedInstance);

    /// <summary>
    /// The -1 stands where HandleVerbCursor passes the ID of a chosen cursor: no particular verb is
    /// asked for.
    /// </summary>
    public void Use() => interaction.ClickButton(InteractionType.Use, -1);

    public void HandleInteraction(MouseState mouseState)
    {
        if (interaction.GetActiveHotspot() is not { } hotspot)
            return;

        bool isLeftClick = mouseState is MouseState.SingleClick or MouseState.DoubleClick;
        switch (Settings.interactionMethod)
        {
            case TLW_InteractionMethod.ChooseInteractionThenHotspot:
                HandleChosenVerb(hotspot, mouseState);
                break;
            // The cases are tried in order. This one stands before the click cases, so a selected
            // item keeps a left click from using or examining the hotspot by itself.
            case TLW_InteractionMethod.ContextSensitive when IsItemSelected:
                if (mouseState != MouseState.RightClick)
                    HandleItem(isLeftClick);
                break;
            case TLW_InteractionMethod.ContextSensitive when isLeftClick:
                HandleContextLeftClick(hotspot);
                break;
            case TLW_InteractionMethod.ContextSensitive when mouseState == MouseState.RightClick:
                // Where a right click cycles the modes it must not examine as well.
                if (hotspot.HasContextLook() && Cursors.lookUseCursorAction != LookUseCursorAction.RightClickCyclesModes)
                    Examine();
                break;
            case TLW_InteractionMethod.ChooseHotspotThenInteraction when IsItemSelected:
                if (Settings.CanSelectItems(false))
                    HandleItem(isLeftClick);
                break;
            case TLW_InteractionMethod.ChooseHotspotThenInteraction when hotspot.IsSingleInteraction():
                // With point-and-click movement a right click does not set off the interaction.
                if (mouseState != MouseState.RightClick || Settings.movementMethod != MovementMethod.PointAndClick)
                    Use();
                break;
        }
    }

    private void HandleItem(bool isLeftClick)
    {
        if (isLeftClick)
        {
            UseSelectedItem();
        }
        else if (ItemDrop.IsDragEnding)
        {
            // A drag ends without a left click, yet still uses the item. It is let go of only
            // afterwards, because UseSelectedItem reads the selected instance.
            UseSelectedItem();
            Inventory.SetNull();
        }
    }

    private void HandleContextLeftClick(Hotspot hotspot)
    {
        // Here the cursor's mode decides. In examine mode a hotspot without a look interaction is
        // used instead, and if neither applies the click does nothing, not even walk.
        if (Cursors.lookUseCursorAction == LookUseCursorAction.RightClickCyclesModes)
        {
            if (KickStarter.playerCursor.ContextCycleExamine && hotspot.HasContextLook())
                Examine();
            else if (hotspot.HasContextUse())
                Use();
        }
        else if (hotspot.HasContextUse())
        {
            Use();
        }
        else if (hotspot.HasContextLook() && Cursors.leftClickExamine)
        {
            // Reached only when there is nothing to use. Examining by left click also needs its
            // own setting; otherwise the player just walks to the marker.
            Examine();
        }
        else
        {
            ClickHotspotToWalk(hotspot.walkToMarker);
        }
    }

    private void HandleChosenVerb(Hotspot hotspot, MouseState mouseState)
    {
        PlayerCursor cursor = KickStarter.playerCursor;
        if (mouseState != MouseState.SingleClick)
        {
            // Of the states other than a single click only the end of a drag has an effect, so
            // double and right clicks run nothing with this method.
            if (ItemDrop.IsDragEnding)
                UseSelectedItem();
        }
        else if (IsItemSelected)
        {
            // An item may be selected while a verb cursor is shown. The click is then dropped and
            // runs neither the item nor the verb.
            if (cursor.GetSelectedCursor() != PlayerCursor.ItemCursor)
                return;
            // Two settings govern this, one for hotspots that know the item and one for those that
            // do not. Dragging resets the cursor in both cases.
            bool deselects = interaction.DoesHotspotHaveInventoryInteraction()
                ? Settings.inventoryDisableDefined
                : Settings.inventoryDisableUnhandled;
            if (deselects || Settings.InventoryDragDrop)
                cursor.ResetSelectedCursor();
            UseSelectedItem();
        }
        else if (hotspot.provideUseInteraction)
        {
            HandleVerbCursor(hotspot, cursor);
        }
    }

    private void HandleVerbCursor(Hotspot hotspot, PlayerCursor cursor)
    {
        // The order matters: a lone interaction runs whatever the cursor shows, and walk mode
        // comes before the chosen icon. In walk mode without a living marker the later branches
        // are still tried.
        if (hotspot.IsSingleInteraction())
            Use();
        else if (cursor.IsInWalkMode() && hotspot.walkToMarker.Alive())
            ClickHotspotToWalk(hotspot.walkToMarker);
        else if (cursor.GetSelectedCursor() >= 0)
            interaction.ClickButton(InteractionType.Use, cursor.GetSelectedCursorID());
        else if (Cursors.allowWalkCursor)
            ClickHotspotToWalk(hotspot.walkToMarker);
    }

    private void ClickHotspotToWalk(Marker? marker)
    {
        if (!marker.Alive() || !Settings.walkToHotspotMarkers)
            return;

        // The running interaction, the click and the head turn are cleared before the walk starts,
        // so none of them carries over. This happens even if there is no player or navigation to
        // move along.
        interaction.StopInteraction();
        PlayerInput.ResetMouseClick();
        PlayerInput.ResetClick();
        HotspotHeadTurn.Clear();
        if (KickStarter.player is { } player && KickStarter.Optional.navigationManager is { } navigation)
            player.MoveAlongPoints(
                navigation.navigationEngine.GetPointsArray(player.Transform.Position, marker.Position, player),
                false
            );
    }

    private void Examine() => interaction.ClickButton(InteractionType.Examine, -1);

    private void UseSelectedItem() => interaction.ClickButton(InteractionType.Inventory, -1, Inventory.SelectedInstance);
}

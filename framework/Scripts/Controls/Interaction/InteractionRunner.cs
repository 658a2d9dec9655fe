/*
 * Click picks a button and passes it to Run, which resets the last interaction, raises the events
 * and calls UseObject; PlayerInteraction can also call Run directly with a button of its own.
 * UseObject prepares the approach and starts UseObjectCo, which waits for it, cleans up and runs
 * the response. Progress is held partly here, in PendingButton and _approach, and partly on
 * PlayerInteraction, in hotspotMovingTo and inPreInteractionCutscene. Stop clears all four, so Run
 * calls it before setting anything for the new click. The character event handlers keep the walk
 * on target or abandon it when something else moves the player.
 */
using System.Collections;

namespace TLW;

/// <summary>
/// Takes one interaction from the click to its action list: picks the button, raises the interact event, and starts a coroutine
/// that waits for the player's approach. A new click abandons the coroutine of the last one.
/// </summary>
internal sealed class InteractionRunner(PlayerInteraction interaction)
{
    /// <summary>
    /// Null unless the current interaction makes the player walk or turn. Set in PrepareApproach,
    /// cleared by Stop and EndApproach.
    /// </summary>
    private HotspotApproach? _approach;
    /// <summary>
    /// Kept in a field because UseObjectCo passes it to the response only after the approach has
    /// ended.
    /// </summary>
    private int _lastClickedCursorID;

    /// <summary>The button that has been clicked and has not run yet.</summary>
    public Button? PendingButton { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public void Click(Hotspot? hotspot, InteractionType type, int cursorID, InvInstance? item)
    {
        _lastClickedCursorID = cursorID;
        if (hotspot is null)
        {
            Stop();
            TLWDebug.LogWarning("Cannot process Hotspot interaction, because no Hotspot was set!");
            return;
        }

        // The cycle may move on before the button is looked up, because cursorID already holds the
        // clicked verb.
        UpdateCycleAfterClick();
        KickStarter.playerInput.ResetMouseClick();
        KickStarter.playerInput.ResetClick();

        Button? button = type switch
        {
            InteractionType.Use => FindUseButton(hotspot, cursorID),
            InteractionType.Examine => hotspot.lookButton,
            _ => FindInventoryButton(hotspot, item),
        };

        // Reached when neither the verb nor the hotspot's unhandled use button gave a result. With
        // cursorID 3 the unhandled response for verb 3 runs at once, without an approach; -1 names
        // no verb, so it goes on to Run with a null button.
        if (type == InteractionType.Use && button is null && cursorID != -1 && KickStarter.cursorManager.AllowUnhandledIcons())
        {
            Stop();
            InteractionResponse.RunUnhandledVerb(hotspot, cursorID);
            KickStarter.runtimeInventory.SetNull();
            HotspotHeadTurn.Clear();
        }
        else if (type != InteractionType.Inventory && button is { isDisabled: true })
        {
            Stop();
            HotspotHeadTurn.Clear();
        }
        else
        {
            // A disabled button gets this far only for an inventory click, and counts as no
            // button.
            Run(hotspot, button is { isDisabled: false } ? button : null, item);
        }
    }

    /// <param name="button">Null when the hotspot has none for the click; an item's unhandled list may then run.</param>
    public void Run(Hotspot hotspot, Button? button, InvInstance? item)
    {
        // Read before Stop, which sets hotspotMovingTo to null. A double click counts only on the
        // hotspot that the player is already walking to.
        bool isClickedAgain = interaction.hotspotMovingTo == hotspot;
        Stop();
        // Set before the events are raised, so that the check after them can tell whether a
        // listener has replaced this button.
        PendingButton = button;
        EventManager.Call_OnInteractHotspot(hotspot, button);

        DoubleClickingHotspot doubleClick = DoubleClickingHotspot.DoesNothing;
        if (isClickedAgain && KickStarter.playerInput.LastClickWasDouble())
        {
            EventManager.Call_OnDoubleClickHotspot(hotspot, button);
            if (ReactsToDoubleClick(hotspot))
                doubleClick = hotspot.doubleClickingHotspot;
        }

        // A listener may have removed the hotspot or stopped the interaction.
        if (!hotspot.Alive())
            Stop();
        else if (PendingButton == button)
            UseObject(hotspot, button, item, doubleClick);
    }

    /// <summary>
    /// Ending the coroutine also skips its EndApproach, so the state is reset here. The player's
    /// path is left alone; StopMovingToHotspot ends that as well.
    /// </summary>
    public void Stop()
    {
        PendingButton = null;
        _approach = null;
        interaction.inPreInteractionCutscene = false;
        interaction.hotspotMovingTo = null;
        interaction.StopRoutines();
    }

    /// <summary>Keeps a walk on target when the hotspot moves.</summary>
    public void OnCharacterRecalculatePathfind(Char character, ref Vector3 destination)
    {
        // When the approach gives no destination, the planned one stays as it is.
        if (character.IsActivePlayer() && interaction.hotspotMovingTo.Alive() && _approach?.GetDestination() is { } current)
            destination = current;
    }

    /// <summary>Without this, the interaction would run as soon as the player stands wherever a cutscene has sent them.</summary>
    public void OnCharacterSetPath(Char character, Paths path)
    {
        // Paths set while the route planner is updating do not count as a new order.
        // AbandonHotspot leaves the new path running.
        if (IsOnTheWay(character) && !character.RoutePlanner.IsUpdating)
            interaction.AbandonHotspot();
    }

    public void OnCharacterTeleport(Char character, Vector3 position, Quaternion rotation)
    {
        // A route that was planned again from the new place still leads to the hotspot.
        bool goesOn = character.GetPath() is { nodes: [var start, ..] } && Maths.Same(start, character.Transform.Position);
        // Unlike a new path, a teleport also ends the path that the player was following.
        if (IsOnTheWay(character) && !goesOn)
            interaction.StopMovingToHotspot();
    }

    private bool IsOnTheWay(Char character) => _approach is { IsUnderWay: true } && character.IsActivePlayer();

    private void UpdateCycleAfterClick()
    {
        if (Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot)
        {
            if (Settings.autoCycleWhenInteract)
                interaction.OffsetInteraction(true);
            else
                interaction.ResetInteractionIndex();
        }
        else if (
            Settings is { interactionMethod: TLW_InteractionMethod.ChooseInteractionThenHotspot, autoCycleWhenInteract: true }
        )
        {
            KickStarter.playerCursor.ResetSelectedCursor();
        }
    }

    /// <summary>
    /// Tries the verb's own enabled button first, then the hotspot's unhandled use button. A null
    /// result lets Click fall back to the general unhandled response.
    /// </summary>
    private static Button? FindUseButton(Hotspot hotspot, int cursorID)
    {
        if (cursorID == -1)
            return hotspot.GetFirstUseButton();
        if (hotspot.FindEnabledUseButton(cursorID) is { } button)
            return button;
        if (
            !KickStarter.cursorManager.AllowUnhandledIcons()
            || !hotspot.provideUnhandledUseInteraction
            || hotspot.unhandledUseButton.isDisabled
        )
            return null;

        // One button serves every verb without a button of its own, so it takes on the clicked
        // verb's ID: a click with verb 4 leaves iconID at 4.
        hotspot.unhandledUseButton.iconID = cursorID;
        return hotspot.unhandledUseButton;
    }

    private static Button? FindInventoryButton(Hotspot hotspot, InvInstance? item)
    {
        if (!InvInstance.IsValid(item))
            return null;
        if (hotspot.FindEnabledInvButton(item.itemID, Settings.CanGiveItems() ? item.SelectItemMode : null) is { } button)
            return button;

        // The search above failed although the item has an enabled interaction, which leaves the
        // select mode as the cause. The unhandled button may still be returned after the warning.
        if (hotspot.HasEnabledInvInteraction(item.itemID))
        {
            TLWDebug.LogWarning(
                $"Can't run Hotspot {hotspot.Name}'s Inventory interaction because the Item Selection Mode does not match.",
                hotspot
            );
        }
        return hotspot.provideUnhandledInvInteraction ? hotspot.unhandledInvButton : null;
    }

    private static bool ReactsToDoubleClick(Hotspot hotspot) =>
        Settings.interactionMethod == TLW_InteractionMethod.ContextSensitive
        || (hotspot.oneClick && Settings.interactionMethod != TLW_InteractionMethod.CustomScript);

    private void UseObject(Hotspot hotspot, Button? button, InvInstance? item, DoubleClickingHotspot doubleClick)
    {
        Player? player = KickStarter.player;
        if (player is not null && button is not null)
            PrepareApproach(player, hotspot, button, item, doubleClick);
        // Comes after PrepareApproach, which sets inPreInteractionCutscene. In other cases the
        // hotspot stays selected until EndApproach.
        if (player is null || interaction.inPreInteractionCutscene || button is { playerAction: PlayerAction.DoNothing })
            interaction.DeselectHotspot();
        interaction.StartRoutine(UseObjectCo(hotspot, button, item, _approach));
    }

    private void PrepareApproach(
        Player player,
        Hotspot hotspot,
        Button button,
        InvInstance? item,
        DoubleClickingHotspot doubleClick
    )
    {
        // Neither action involves walking, so the current path ends and hotspotMovingTo stays
        // null. Only a turn counts as a pre-interaction cutscene.
        if (button.playerAction is PlayerAction.DoNothing or PlayerAction.TurnToFace)
        {
            player.EndPath();
            interaction.inPreInteractionCutscene = button.playerAction == PlayerAction.TurnToFace;
        }
        else if (!player.AllDirectionsLocked())
        {
            interaction.inPreInteractionCutscene = button.isBlocking;
            interaction.hotspotMovingTo = hotspot;
            interaction.MovingToHotspotLabel = button.GetFullLabel(hotspot, item, Options.GetLanguage());
        }

        // Also covers a player whose directions are all locked: the approach is created, but
        // without hotspotMovingTo or the blocking flag.
        if (button.playerAction != PlayerAction.DoNothing)
            _approach = new HotspotApproach(player, hotspot, button, doubleClick);
    }

    private IEnumerator UseObjectCo(Hotspot hotspot, Button? button, InvInstance? item, HotspotApproach? approach)
    {
        if (approach is not null)
        {
            yield return approach.Run();
            // Must come before EndApproach, which clears hotspotMovingTo.
            EventManager.Call_OnHotspotReach(interaction.hotspotMovingTo, button);
        }
        else if (KickStarter.player is { } player)
        {
            Decelerate(player);
        }

        EndApproach(stopTurningToo: approach is null);
        InteractionResponse.Run(hotspot, button, item, _lastClickedCursorID);
        // The response may have led to another click, whose pending button must not be cleared
        // here.
        if (PendingButton == button)
            PendingButton = null;

        if (KickStarter.stateHandler.IsInGameplay())
        {
            // Selects the hotspot under the cursor again without using the same click twice.
            interaction.IgnoreInputThisFrame();
            interaction.UpdateInteraction();
        }
        else if (!Settings.alwaysCloseInteractionMenus)
        {
            // With alwaysCloseInteractionMenus on, EndApproach has already closed them.
            KickStarter.playerMenus.CloseInteractionMenus();
        }
    }

    private static void Decelerate(Player player)
    {
        if (Settings.movementMethod is MovementMethod.PointAndClick or MovementMethod.StraightToCursor or MovementMethod.None)
            player.StartDecelerating();
        else
            player.charState = CharState.Decelerate;
    }

    /// <summary>
    /// Leaves PendingButton set until the response has run, which keeps UpdateInventory from
    /// deselecting the item in the meantime.
    /// </summary>
    private void EndApproach(bool stopTurningToo)
    {
        KickStarter.player?.EndPath(null, stopTurningToo);
        _approach = null;
        interaction.hotspotMovingTo = null;
        interaction.DeselectHotspot();
        interaction.inPreInteractionCutscene = false;
        if (Settings.alwaysCloseInteractionMenus)
            KickStarter.playerMenus.CloseInteractionMenus();
        HotspotHeadTurn.Clear();
    }
}

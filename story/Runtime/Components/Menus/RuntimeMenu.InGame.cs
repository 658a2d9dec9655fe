namespace Corvel;

/// <summary>The menus that stay on screen during play: the in-game bar with its player buttons, and paging.</summary>
public sealed partial class RuntimeMenu
{
    private const int NoPlayerId = -1;

    /// <summary>Raised with the next player's ID, before the autosave that precedes every switch.</summary>
    public static event Action<int>? BeforePlayerChanged;

    public static void ShowInGameUI(bool doFade = true)
    {
        // A playthrough is one long cutscene, and by touch its viewer has no other way out. An ordinary game takes this back.
        InGameMenu.canClickInCutscene = RuntimeGameState.IsWatched;
        if (MenuUtils.IsShowing(InGameMenu) || RuntimeInk.GetIsSituation() || IsInTitleScene || IsLeavingScene)
            return;

        doFade &= !RuntimeInk.GetIsGameHidden();
        InGameMenu.TurnOn(doFade);
        InventoryMenu.TurnOn(doFade);
        if (ScreenUtils.UsesTouch)
        {
            InventoryToggleMenu.isLocked = false;
            InventoryToggleMenu.TurnOn(doFade);
        }
        UpdateInventoryMenu();
    }

    public static void HideInGameUI(bool doFade = true)
    {
        if (InGameMenu.IsOff())
            return;
        InGameMenu.TurnOff(doFade);
        InventoryMenu.TurnOff(doFade);
        if (ScreenUtils.UsesTouch)
            InventoryToggleMenu.TurnOff(doFade);
    }

    /// <summary>Hides or shows the bars and the feedback button, for clean screenshots. A playthrough's commands need the bars.</summary>
    public static void ToggleMenus()
    {
        if (KickStarter.stateHandler.IsInGameplay() && !RuntimeGameState.IsAutomated)
            StateCommand.RaiseGameState(KnownGameState.DebugToggleMenus, !InGameMenu.IsOn());
    }

    public static void SetFeedbackMenuVisibility(bool shouldShowMenu)
    {
        if (shouldShowMenu == FeedbackMenu.IsVisible())
            return;
        if (shouldShowMenu)
            FeedbackMenu.TurnOn();
        else
            FeedbackMenu.TurnOff();
    }

    /// <summary>Shows the buttons of the players that the story has enabled. A single player needs none.</summary>
    public static void UpdatePlayerButtons()
    {
        foreach (SwitchPlayerButtonInfo button in playerButtons)
            button.IsPlayerEnabled = RuntimeInk.CheckPlayerEnabled(button.PlayerId);

        int enabledCount = playerButtons.Count(static button => button.IsPlayerEnabled);
        if (enabledCount == 0)
            return;
        foreach (SwitchPlayerButtonInfo button in playerButtons)
            button.MenuButton.IsVisible = button.IsPlayerEnabled && enabledCount > 1;
    }

    public static void HighlightPlayerButton(int newPlayerId)
    {
        if (IsInTitleScene)
            return;
        foreach (SwitchPlayerButtonInfo button in playerButtons)
            button.UpdateHighlight(newPlayerId);
    }

    public static void HighlightCurrentPlayerButton()
    {
        if (KickStarter.player is { } player)
            HighlightPlayerButton(player.ID);
    }

    public static void PlayerButtonAttention(int playerId)
    {
        if (IsInTitleScene)
            return;
        foreach (SwitchPlayerButtonInfo button in playerButtons.Where(button => button.PlayerId == playerId))
            button.LogicComponent.OrNull()?.PlayAttentionAnim();
    }

    /// <summary>Switches to the button's player, or hands that player the item. A playthrough's script does so without the button.</summary>
    public static void SwitchPlayerButtonClicked(MenuElement menuElement, InvItem? itemToTransfer)
    {
        if (RuntimeGameState.IsAutomated)
            return;
        int playerId = playerButtons
            .ExactlyOne(button => button.MenuButton == menuElement, $"player button \"{menuElement.title}\"")
            .PlayerId;
        if (itemToTransfer is null)
            SwitchToPlayer(playerId);
        else if (RuntimeHotspotInteraction.ShouldPassItemToPlayerUIBeEnabled(itemToTransfer.id, playerId))
            RuntimeHotspotInteraction.TransferItemToPlayer(SettingsResolver.GetPlayerById(playerId), itemToTransfer);
    }

    /// <summary>Asks the story to switch. A walking player only stops; the next request then switches.</summary>
    public static void SwitchToPlayer(int playerId)
    {
        if (playerId == NoPlayerId)
            throw new ArgumentException($"Invalid player id: {playerId}");
        if (!CanSwitchTo(playerId))
            return;
        if (KickStarter.playerInteraction.GetHotspotMovingTo() is not null)
        {
            Log.Message("Skipping switch player due to player moving to a hotspot");
            return;
        }
        if (PlayerUtils.CurrentPlayer.charState == CharState.Move)
        {
            PlayerUtils.StopPlayerMoving();
            return;
        }

        BeforePlayerChanged?.Invoke(playerId);
        SaveUtils.AutoSave();

        // The verbs belong to a hotspot beside the player who is left.
        KickStarter.playerMenus.CloseInteractionMenus();
        RuntimeInk.InvokeSwitchPlayer(playerId);
    }

    /// <param name="inputId">Counts the enabled players only, from 1.</param>
    public static void SwitchToPlayerByInputId(int inputId)
    {
        if (MenuUtils.IsShowingOrFadingOut(ConversationMenu))
            return;
        if (playerButtons.Where(static button => button.IsPlayerEnabled).ElementAtOrDefault(inputId - 1) is { } chosen)
            SwitchToPlayer(chosen.PlayerId);
    }

    public static void UpOrDOwnPressed(bool isUp)
    {
        if (KickStarter.stateHandler.gameState == GameState.DialogOptions)
            ShiftConversation(isUp);
        else
            ShiftInventory(isUp);
    }

    public static void ShiftConversation(bool isUp) => Shift(conversationList, isUp, conversationList.maxSlots);

    public static void ShiftInventory(bool isUp) => Shift(inventoryBox, isUp, inventoryBox.maxSlots);

    public static void ShowFirstInventoryPage() =>
        Shift(inventoryBox, isUp: true, KickStarter.runtimeInventory.GetNumberOfItemsCarried());

    public static void ShowLastInventoryPage() =>
        Shift(inventoryBox, isUp: false, KickStarter.runtimeInventory.GetNumberOfItemsCarried());

    public static void UpdateInventoryMenu() => InventoryUILogic.Instance?.Refresh();

    internal static void Shift(MenuElement list, bool isUp, int amount) =>
        list.Shift(isUp ? TLW_ShiftInventory.ShiftPrevious : TLW_ShiftInventory.ShiftNext, amount);

    private static bool CanSwitchTo(int playerId) =>
        playerId != PlayerUtils.CurrentPlayer.ID
        && !IsInTitleScene
        && !IsLeavingScene
        && RuntimeInk.CheckPlayerEnabled(playerId)
        && (RuntimeGameState.IsInAutomationMode || KickStarter.stateHandler.IsInGameplay());
}

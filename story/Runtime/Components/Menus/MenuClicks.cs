/*
 * Routes a click by comparing the element and its menu with the references held in RuntimeMenu.
 * OnMenuElementClick makes its tests in order and the first match wins; the pause menu and the
 * in-game bar then go through handlers of their own. The effects are navigation, saving, or a
 * story stitch run through RuntimeInk.
 */
using static Corvel.RuntimeMenu;

namespace Corvel;

/// <summary>What a click on each element of the game's menus does.</summary>
internal static class MenuClicks
{
    public static void OnMenuElementClick(Menu menu, MenuElement element, int slot, int buttonPressed)
    {
        // Clicks are dropped during a fade, so a second click cannot act on a menu that is already
        // on its way in or out.
        if (CheckIsAnyModalMenuFading())
            return;

        // Comes before the tests by menu, since the pause menu's handler has no case for the
        // resume button.
        if (IsBackButton(element))
            NavigateBack();
        else if (menu == MainMenu)
            HandleMainMenuCommand(element);
        else if (menu == PauseMenu)
            OnPauseMenuClick(element);
        else if (menu == InGameMenu)
            OnInGameBarClick(element);
        else if (element == optionsMenuLanguageButton)
            NavigateTo(LanguageMenu);
        else if (element == loadMenuSavesList)
            LoadSave(loadMenuSavesList.GetOffset() + slot);
        else if (element == feedbackButton)
            StateCommand.RaiseGameState(KnownGameState.ShowFeedbackForm, true);
    }

    /// <summary>
    /// Resuming the game and clicking a document's background count as going back too.
    /// </summary>
    private static bool IsBackButton(MenuElement element) =>
        element == pauseMenuResumeButton
        || element == optionsMenuBackButton
        || element == loadMenuBackButton
        || element == saveMenuBackButton
        || element == documentBackButton
        || element == documentBackgroundButton;

    private static void OnPauseMenuClick(MenuElement element)
    {
        if (element == pauseMenuSaveButton)
            NavigateTo(SaveMenu);
        else if (element == pauseMenuLoadButton)
            NavigateTo(LoadMenu);
        else if (element == pauseMenuOptionsButton)
            NavigateTo(OptionsMenu);
        else if (element == pauseMenuHintButton)
            ShowHints();
        else if (element == pauseMenuToMainMenuButton)
            ToMainMenu();
    }

    private static void ShowHints()
    {
        // Leaves the pause menu before the stitch starts, so the hints do not begin underneath it.
        NavigateBack();
        RuntimeInk.RunStitch(KnownSystemStitch._onHintMenuShow);
    }

    private static void OnInGameBarClick(MenuElement element)
    {
        // In a watched playthrough the menu button works even while gameplay is blocked or a
        // conversation is open, so there is a way out. At such times the bar's other buttons do
        // nothing, nor does this one in normal play.
        bool isLeavingPlaythrough = element == inGameMenuButton && RuntimeGameState.IsWatched;
        if (!isLeavingPlaythrough && (KickStarter.actionListManager.IsGameplayBlocked() || !ConversationMenu.IsOff()))
            return;

        if (element == inGameMenuButton)
            NavigateTo(PauseMenu);
        else if (element == inGameSaveButton)
            QuickSave();
        else
            SwitchPlayerButtonClicked(element, KickStarter.runtimeInventory.SelectedItem);
    }

    /// <summary>
    /// When autosaving is off, the button opens the save menu instead. Otherwise the confirmation
    /// is queued only if AutoSave returns true.
    /// </summary>
    private static void QuickSave()
    {
        // The bar is hidden for the save's screenshot until the frame ends, and its confirmation starts when it is back.
        if (!SaveUtils.IsAutoSaving)
            NavigateTo(SaveMenu);
        else if (SaveUtils.AutoSave())
            RuntimeSceneLogic.CoroutineAfterWaitForEndOfFrame(static () => InGameUILogic.Instance?.PlaySavedTimeline());
    }

    /// <param name="position">Among the saves found, which differs from the slot in a scrolled list.</param>
    private static void LoadSave(int position)
    {
        List<SaveFile> saves = KickStarter.saveSystem.foundSaveFiles;
        // Positions count from 0: an offset of 2 and slot 1 give 3, which is past the end of three
        // saves and gets the message.
        if (position >= saves.Count)
        {
            CalloutUILogic.QueueMessage(
                TranslationUtils.FormatMessageInGame(
                    "Can't find save slot {0} ({1} saved game(s) found on disk",
                    position,
                    saves.Count
                )
            );
            return;
        }

        int saveId = saves[position].saveID;
        // A save can be listed and yet no longer exist, so its ID is checked before anything is
        // closed.
        if (!SaveSystem.DoesSaveExist(saveId))
        {
            CalloutUILogic.QueueMessage(
                TranslationUtils.FormatMessageInGame(
                    "Can't find save game with saveId {0} ({1} saved game(s) found on disk)",
                    saveId,
                    saves.Count
                )
            );
            return;
        }
        // Navigation is cleared only after both checks, so a failed one leaves the player in the
        // load menu. The stitch receives the save's ID, not its position in the list.
        ClearNavigation();
        RuntimeInk.RunStitch(KnownSystemStitch._onLoadGameClicked, saveId);
    }
}

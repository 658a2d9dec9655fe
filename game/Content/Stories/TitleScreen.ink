// The main menu's buttons do nothing by themselves: the game passes their titles here.

=== TitleScreen ===

= _onTitleScreenShow
~ _isSituation = false
$audioSnapshot(Standard, 0.5, async)
// After a game its friend still stands behind the title, and would walk as the menu is steered.
{ current != _Nobody:
    $playerMovement(off)
}
$navigateTo(Main)
~ _isTitleScreenInteractive = true
->->

= _onTitleScreenCommand(command)
{
- command == "NewGame" or command == "Playthrough":
    $navigateClear()
    $menu(Show, Backdrop)
    // A restart stops all running lists, so this section must be over by then.
    $list(asset, _RestartGame, async)
- command == "Continue":
    $navigateClear()
    $fadeCam(out, 0.3)
    $endGame(LoadAutosave)
- command == "Load":
    $navigateTo(Load)
- command == "Options":
    $navigateTo(Options)
- command == "Quit":
    $endGame(QuitGame)
}
->->

= _onBackToTitleScreenFromPauseMenu
$inGameMenu(hide)
$fadeCam(out, 0.5)
->->

= _onBackToTitleScreenAfterCompleted
$fadeCam(out, 0.8)
->->

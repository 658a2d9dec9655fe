/*
 * Binding reads either the word "completed" or an end type, with a scene name only for
 * RestartGame. Running then takes one of three ways: completion goes through a story stitch,
 * quitting and loading the autosave are direct calls, and resetting or restarting queues a
 * framework action.
 */
namespace Corvel;

/// <summary><c>$endGame(completed|QuitGame|LoadAutosave|ResetScene)</c> or <c>$endGame(RestartGame, Scene)</c> ends the game.</summary>
public sealed class EndGameCommand : InkCommand
{
    private bool _isGameCompleted;
    private TLW_EndGameType _command;
    private string _sceneName = "";

    protected override void BindInk()
    {
        // The word is tried without throwing, because the same parameter may be an end type, which
        // NextEnum reads below.
        _isGameCompleted = NextBoolString("completed", throwOnFail: false);
        if (_isGameCompleted)
            return;
        _command = NextEnum<TLW_EndGameType>();
        if (_command == TLW_EndGameType.RestartGame)
            _sceneName = NextSceneName(isInkVar: false);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (_isGameCompleted)
        {
            CompleteGame();
            return defaultPauseTime;
        }

        switch (_command)
        {
            case TLW_EndGameType.QuitGame:
                RuntimeMenu.QuitGame();
                return defaultPauseTime;
            case TLW_EndGameType.LoadAutosave:
                SaveUtils.ContinueGame();
                return defaultPauseTime;
            case TLW_EndGameType.ResetScene:
                return Queue(inkAction, ActionEndGame.CreateNew_ResetScene());
            case TLW_EndGameType.RestartGame:
                return Queue(
                    inkAction,
                    new ActionEndGame
                    {
                        endGameType = _command,
                        chooseSceneBy = ChooseSceneBy.Name,
                        sceneName = _sceneName,
                    }
                );
            default:
                // The framework's data alone would be reset, and would no longer agree with the story's.
                Log.Warning($"End-game type \"{_command}\" has no effect in a story");
                return defaultPauseTime;
        }
    }

    /// <summary>
    /// Marks the current act as completed, then runs the closing stitch with the completed variable
    /// set to true. The enqueued action sets it back to false before leaving for the title screen.
    /// </summary>
    private static void CompleteGame()
    {
        SettingsResolver.MarkActAsCompleted(RuntimeInk.GetVar<int>(KnownInkVar._act));
        // Enqueued before RunStitch, so that the way back to the title screen is in place when the
        // stitch starts.
        RuntimeInk.PostInkActions.Enqueue(static () =>
        {
            RuntimeInk.SetVar(KnownInkVar._isGameCompleted, false);
            SceneDeparture.ToTitleScreen();
        });
        RuntimeInk.SetVar(KnownInkVar._isGameCompleted, true);
        RuntimeInk.RunStitch(KnownTitleScreenStitch._onBackToTitleScreenAfterCompleted);
    }
}

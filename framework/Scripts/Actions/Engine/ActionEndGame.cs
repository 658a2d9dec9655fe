/*
 * Ends or resets play in the way endGameType names. Run makes one call for the chosen type, and
 * the restart case first asks the base class which scene to begin with. The action has no outputs,
 * so no other action follows from it.
 */
namespace TLW;

/// <summary>Quits or restarts the game, reloads the scene, or loads the autosave.</summary>
public class ActionEndGame : SceneAction
{
    public TLW_EndGameType endGameType;

    // For RestartGame, which begins with the chosen scene
    public bool resetMenus;
    /// <summary>
    /// Passed on by Restart alone; CreateNew_RestartGame leaves it false, so a caller who wants it
    /// must set it afterwards.
    /// </summary>
    public bool killActionLists;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "End game";
    public override string Description => "Quits or restarts the game.";
    public override int NumSockets => 0;

    /// <summary>
    /// Sets nothing, because QuitGame is the first enum value and so the default of endGameType.
    /// </summary>
    public static ActionEndGame CreateNew_QuitGame() => new();

    public static ActionEndGame CreateNew_ResetScene() => new() { endGameType = TLW_EndGameType.ResetScene };

    public static ActionEndGame CreateNew_LoadAutosave() => new() { endGameType = TLW_EndGameType.LoadAutosave };

    /// <summary>
    /// Stores the scene as a build index in sceneNumber. In the initializer, the left resetMenus is
    /// the field and the right one the parameter.
    /// </summary>
    public static ActionEndGame CreateNew_RestartGame(int newSceneBuildIndex, bool resetMenus = true) =>
        new()
        {
            endGameType = TLW_EndGameType.RestartGame,
            sceneNumber = newSceneBuildIndex,
            resetMenus = resetMenus,
        };

    public override float Run()
    {
        switch (endGameType)
        {
            case TLW_EndGameType.QuitGame:
                App.Quit();
                break;
            case TLW_EndGameType.LoadAutosave:
                SaveSystem.LoadAutoSave();
                break;
            case TLW_EndGameType.ResetScene:
                KickStarter.sceneChanger.ResetCurrentScene();
                break;
            case TLW_EndGameType.RestartGame:
                Restart();
                break;
            case TLW_EndGameType.ResetData:
                KickStarter.ResetData();
                break;
        }
        return 0;
    }

    private void Restart()
    {
        // A scene name takes precedence: the index is used when Name is null, and each case calls
        // its own RestartGame overload.
        SceneChoice scene = ChosenScene;
        if (scene.Name is { } name)
            KickStarter.RestartGame(resetMenus, name, killActionLists);
        else
            KickStarter.RestartGame(resetMenus, scene.Index, killActionLists);
    }
}

/// <summary>How a game ends.</summary>
public enum TLW_EndGameType
{
    /// <summary>
    /// Must stay first, with the value 0, or CreateNew_QuitGame would make an action that does
    /// something else.
    /// </summary>
    QuitGame,
    LoadAutosave,
    ResetScene,
    RestartGame,
    ResetData,
}

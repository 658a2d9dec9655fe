namespace TLW;

/// <summary>Ends the game, or has it, or the scene, begin again.</summary>
public class ActionEndGame : Action
{
    public TLW_EndGameType endGameType;

    // With RestartGame: the scene to begin with
    public ChooseSceneBy chooseSceneBy;
    public int sceneNumber;
    public int sceneNumberParameterID = -1;
    public string sceneName = "";
    public int sceneNameParameterID = -1;
    public bool resetMenus;
    public bool killActionLists;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "End game";
    public override string Description => "Ends the game, or has it begin again.";
    public override int NumSockets => 0;

    public static ActionEndGame CreateNew_QuitGame() => new();

    public static ActionEndGame CreateNew_ResetScene() => new() { endGameType = TLW_EndGameType.ResetScene };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        sceneNumber = AssignInteger(parameters, sceneNumberParameterID, sceneNumber);
        sceneName = AssignString(parameters, sceneNameParameterID, sceneName);
    }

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
        bool isNamed = chooseSceneBy == ChooseSceneBy.Name;
        SceneChanger scenes = KickStarter.sceneChanger;
        if (KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name)
        {
            KickStarter.RestartGame(resetMenus, isNamed ? sceneName : scenes.IndexToName(sceneNumber), killActionLists);
        }
        else
        {
            KickStarter.RestartGame(resetMenus, isNamed ? scenes.NameToIndex(sceneName) : sceneNumber, killActionLists);
        }
    }
}

/// <summary>How a game ends.</summary>
public enum TLW_EndGameType
{
    QuitGame,
    LoadAutosave,
    ResetScene,
    RestartGame,
    ResetData,
}

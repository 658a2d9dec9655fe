namespace TLW;

/// <summary>Asks which scene the game, or one of the playable characters, is in or came from.</summary>
public class ActionSceneCheck : ActionCheck
{
    public SceneToCheck sceneToCheck;
    public ChooseSceneBy chooseSceneBy;
    public int sceneNumber;
    public int sceneNumberParameterID = -1;
    public string sceneName = ""; // none, asked for as the previous scene: whether there was one
    public int sceneNameParameterID = -1;

    /// <summary>Whose scene; below 0 the game's.</summary>
    public int playerID = -1;
    public int playerParameterID = -1;
    public IntCondition intCondition;

    private int _playerID;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Check";
    public override string Description => "Asks which scene is open, or was open before.";

    public static ActionSceneCheck CreateNew(string sceneName, SceneToCheck sceneToCheck = SceneToCheck.Current) =>
        new()
        {
            chooseSceneBy = ChooseSceneBy.Name,
            sceneName = sceneName,
            sceneToCheck = sceneToCheck,
        };

    public static ActionSceneCheck CreateNew(int sceneNumber, SceneToCheck sceneToCheck = SceneToCheck.Current) =>
        new() { sceneNumber = sceneNumber, sceneToCheck = sceneToCheck };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        sceneNumber = AssignInteger(parameters, sceneNumberParameterID, sceneNumber);
        sceneName = AssignString(parameters, sceneNameParameterID, sceneName);
        bool asksForPlayer = KickStarter.Optional.settingsManager is { playerSwitching: PlayerSwitching.Allow };
        _playerID = asksForPlayer ? AssignInteger(parameters, playerParameterID, playerID) : -1;
    }

    public override bool CheckCondition()
    {
        bool isNamed = chooseSceneBy == ChooseSceneBy.Name;
        (int index, string name) = FindScene();
        bool isSame = isNamed ? name == TaleGame.ConvertTokens(sceneName) : index == sceneNumber;
        return isSame == (intCondition == IntCondition.EqualTo);
    }

    private (int Index, string Name) FindScene()
    {
        SceneChanger scenes = KickStarter.sceneChanger;
        bool isPrevious = sceneToCheck == SceneToCheck.Previous;
        if (_playerID < 0)
        {
            return isPrevious
                ? (scenes.GetPreviousSceneIndex(), scenes.GetPreviousSceneName())
                : (SceneChanger.CurrentSceneIndex, SceneChanger.CurrentSceneName);
        }

        if (KickStarter.saveSystem.GetPlayerData(_playerID) is { } playerData)
        {
            return isPrevious
                ? (playerData.previousScene, playerData.previousSceneName)
                : (playerData.currentScene, playerData.currentSceneName);
        }
        LogWarning($"Could not find scene data for Player ID = {_playerID}");
        return (0, "");
    }
}

/// <summary>Which scene is asked for.</summary>
public enum SceneToCheck
{
    Current,
    Previous,
}

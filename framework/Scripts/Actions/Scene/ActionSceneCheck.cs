/*
 * Answers whether a scene, current or previous, is the one the author entered. AssignValues
 * settles the entered values and whether a player's scene or the game's is meant, and must run
 * before CheckCondition. CheckCondition asks IsSameScene and applies the equal or not-equal
 * condition to its answer. IsSameScene gets the actual scene from FindActualScene and compares it
 * with the entry as SceneChoice values, which hold either a name or an index, depending on how
 * saved games refer to scenes.
 */
namespace TLW;

/// <summary>Checks the current or previous scene of the game, or of one playable character.</summary>
public class ActionSceneCheck : ActionCheck
{
    public SceneToCheck sceneToCheck;
    public ChooseSceneBy chooseSceneBy;

    /// <summary>For a player, a <see cref="ChooseSceneByPlayerSwitching"/> that replaces <see cref="chooseSceneBy"/>; -1 for none.</summary>
    public int chooseSceneByPlayerSwitching = -1;
    public int sceneNumber;
    public int sceneNumberParameterID = -1;

    /// <summary>An empty name equals the previous scene when there is none.</summary>
    public string sceneName = "";
    public int sceneNameParameterID = -1;

    /// <summary>The player whose scene is checked; below 0 the game's scene.</summary>
    public int playerID = -1;
    public int playerParameterID = -1;
    public IntCondition intCondition;

    private int _playerID;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Check";
    public override string Description => "Checks which scene is open, or was open before.";

    private bool IsPrevious => sceneToCheck == SceneToCheck.Previous;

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
        // Without player switching the player ID is ignored: a playerID of 2 becomes -1 here, and
        // the game's scene is checked.
        bool allowsSwitching = KickStarter.Optional.settingsManager is { playerSwitching: PlayerSwitching.Allow };
        _playerID = allowsSwitching ? AssignInteger(parameters, playerParameterID, playerID) : -1;
    }

    /// <summary>
    /// Comparing the two flags inverts the answer for the other condition: a different scene gives
    /// false == false, so a not-equal check passes.
    /// </summary>
    public override bool CheckCondition() => IsSameScene() == (intCondition == IntCondition.EqualTo);

    private bool IsSameScene()
    {
        SceneChoice actual = FindActualScene();
        if (_playerID >= 0 && chooseSceneByPlayerSwitching >= 0)
        {
            // Asks whether the player is in the scene that is open now; the entered number and
            // name play no part.
            if (chooseSceneByPlayerSwitching == (int)ChooseSceneByPlayerSwitching.CurrentMain)
                return actual == SceneChoice.Current;
            // The cast relies on both enums giving Number and Name the same values.
            chooseSceneBy = (ChooseSceneBy)chooseSceneByPlayerSwitching;
        }

        // Has to come before the general comparison: with no previous scene, the code below would
        // log a warning and return false for a name.
        if (IsPrevious && chooseSceneBy == ChooseSceneBy.Name && sceneName.Length == 0)
            return !actual.IsValid;
        // Both sides are in the same form, so value equality is enough. If saves use indices and
        // the entered name has index 3, both are (null, 3). An invalid entry can't equal a valid
        // scene.
        if (actual.IsValid)
            return actual == SceneChoice.Entered(chooseSceneBy, sceneNumber, TaleGame.ConvertTokens(sceneName));

        if (IsPrevious)
        {
            string state = SceneChoice.UsesNames ? "name is currently empty" : "Build Index is currently -1";
            LogWarning($"The {sceneToCheck} scene's {state} - is this the game's first scene?");
        }
        // With no actual scene, only an entered number of -1 counts as a match.
        return chooseSceneBy == ChooseSceneBy.Number && sceneNumber == -1;
    }

    private SceneChoice FindActualScene()
    {
        if (_playerID < 0)
            return IsPrevious ? SceneChoice.Previous(forPlayer: false) : SceneChoice.Current;

        if (KickStarter.saveSystem.GetPlayerData(_playerID) is not { } data)
        {
            LogWarning($"Could not find scene data for Player ID = {_playerID}");
            return SceneChoice.Of(0, "");
        }
        return IsPrevious
            ? SceneChoice.Of(data.previousScene, data.previousSceneName)
            : SceneChoice.Of(data.currentScene, data.currentSceneName);
    }
}

public enum SceneToCheck
{
    Current,
    Previous,
}

/// <summary>What a player's scene is compared with: a number, a name, or the scene that is open.</summary>
public enum ChooseSceneByPlayerSwitching
{
    /// <summary>
    /// The values are stored as plain integers in chooseSceneByPlayerSwitching and cast to
    /// ChooseSceneBy, so reordering them changes what existing actions compare.
    /// </summary>
    Number,
    Name,
    CurrentMain,
}

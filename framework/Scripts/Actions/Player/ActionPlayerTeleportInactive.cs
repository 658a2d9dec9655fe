/*
 * Asks the save system to move an inactive character and waits until it reports back. On its first
 * call Run has Move send one of three requests: for the current scene, for a scene by name or for
 * a scene by index. Each request carries OnComplete, which sets _isComplete and so ends the wait.
 */
namespace TLW;

/// <summary>Moves a playable character that is not active to a player start, in this scene or another one.</summary>
public class ActionPlayerTeleportInactive : Action
{
    public int playerID;
    public int playerIDParameterID = -1;

    /// <summary>
    /// Takes precedence over the scene fields below, which then play no part. CreateNew sets it
    /// exactly when it is given a live player start.
    /// </summary>
    public bool moveToCurrentScene;
    public ChooseSceneBy chooseSceneBy;
    public string newSceneName = "";
    public int newSceneIndex;

    public TeleportPlayerStartMethod teleportPlayerStartMethod;
    public PlayerStart? newTransform;

    /// <summary>The only way to name a player start in another scene.</summary>
    public int newTransformConstantID;
    public int newTransformParameterID = -1;

    private PlayerStart? _start;
    /// <summary>
    /// Cleared by Move and set by OnComplete; Run waits for as long as it is false.
    /// </summary>
    private bool _isComplete;

    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Teleport inactive";
    public override string Description => "Moves an inactive player to a player start.";
    public override bool RunNormallyWhenSkip => true;

    /// <param name="newCamera">Not used: the player start names the camera.</param>
    public static ActionPlayerTeleportInactive CreateNew(int playerID, PlayerStart? newPlayerStart, _Camera? newCamera = null) =>
        CreateNew(playerID, TeleportPlayerStartMethod.EnteredHere, newPlayerStart, newCamera);

    /// <param name="newCamera">Not used: the player start names the camera.</param>
    public static ActionPlayerTeleportInactive CreateNew(
        int playerID,
        TeleportPlayerStartMethod teleportPlayerStartMethod,
        PlayerStart? newPlayerStart = null,
        _Camera? newCamera = null
    ) =>
        new()
        {
            playerID = playerID,
            teleportPlayerStartMethod = teleportPlayerStartMethod,
            newTransform = newPlayerStart,
            moveToCurrentScene = newPlayerStart.Alive(),
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        playerID = AssignInteger(parameters, playerIDParameterID, playerID);
        // The resolved start serves the request for the current scene. The other two requests pass
        // the constant ID, as an object in another scene cannot be referred to directly.
        _start = AssignFile(parameters, newTransformParameterID, newTransformConstantID, newTransform);
    }

    public override float Run()
    {
        // The request is sent on the first call only; later calls just look at _isComplete.
        if (!isRunning)
            Move();
        return WaitWhile(!_isComplete);
    }

    private void Move()
    {
        // Must be cleared before the request is sent. If the save system calls back at once,
        // clearing it afterwards would wipe out the answer and the list would wait forever.
        _isComplete = false;
        SaveSystem saves = KickStarter.saveSystem;
        SceneChoice scene = SceneChoice.Entered(chooseSceneBy, newSceneIndex, newSceneName);
        if (moveToCurrentScene)
            saves.MoveInactivePlayerToCurrentScene(playerID, teleportPlayerStartMethod, _start, OnComplete);
        else if (scene.Name is { } name)
            saves.MoveInactivePlayer(playerID, name, teleportPlayerStartMethod, newTransformConstantID, OnComplete);
        else
            saves.MoveInactivePlayer(playerID, scene.Index, teleportPlayerStartMethod, newTransformConstantID, OnComplete);
    }

    private void OnComplete() => _isComplete = true;
}

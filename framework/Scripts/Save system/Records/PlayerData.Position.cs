/*
 * Changes a player's saved scene, place, rotation and camera without needing the character itself.
 * If the target scene is open and no restart is running, GoToStart resolves the player start at
 * once and UpdatePositionFromPlayerStart writes its coordinates and camera. Otherwise GoToStart
 * only stores the choice in tempPlayerStart and tempTeleportPlayerStartMethod, and
 * UpdateFromTempPosition must be called once the scene is open to finish the move. The scene's
 * number and name are shifted separately, so a method that moves the record has to look after
 * both.
 */
using System.Runtime.Serialization;

namespace TLW;

/// <summary>Moves an inactive player by changing its record; the character need not be in an open scene.</summary>
public partial class PlayerData
{
    /// <summary>The deferred start is chosen by <see cref="tempTeleportPlayerStartMethod"/> alone.</summary>
    private const int StartByMethod = -1;

    /// <summary>
    /// Built from the three saved floats on each read, so the attribute keeps it from being stored
    /// a second time.
    /// </summary>
    [IgnoreDataMember]
    public Vector3 PlayerPosition => new(playerLocX, playerLocY, playerLocZ);

    /// <summary>
    /// Only the turn about the vertical axis is saved, so a tilt cannot be restored.
    /// </summary>
    [IgnoreDataMember]
    public Quaternion PlayerRotation => Maths.Turn(playerRotY, Vector3.UnitY);

    /// <summary>
    /// With current 3 and previous 1, a move to 5 gives current 5 and previous 3. A move to 3
    /// changes nothing, otherwise the previous scene would become 3 as well and the real one would
    /// be lost.
    /// </summary>
    public void UpdateCurrentAndShiftPrevious(int newSceneIndex)
    {
        if (newSceneIndex == currentScene)
            return;
        previousScene = currentScene;
        currentScene = newSceneIndex;
    }

    /// <summary>
    /// The comparison is case-sensitive, so a name that differs only in case counts as a move and
    /// shifts the previous name.
    /// </summary>
    public void UpdateCurrentAndShiftPrevious(string newSceneName)
    {
        if (newSceneName == currentSceneName)
            return;
        previousSceneName = currentSceneName;
        currentSceneName = newSceneName;
    }

    public void UpdatePosition(int newSceneIndex, TeleportPlayerStartMethod method, int playerStartID)
    {
        UpdateCurrentAndShiftPrevious(newSceneIndex);
        // An index without a name leaves both name fields as they were.
        if (Scenes.NameAt(newSceneIndex) is { } sceneName)
            UpdateCurrentAndShiftPrevious(sceneName);
        GoToStart(newSceneIndex == SceneChanger.CurrentSceneIndex, method, playerStartID);
    }

    public void UpdatePosition(string newSceneName, TeleportPlayerStartMethod method, int playerStartID)
    {
        UpdateCurrentAndShiftPrevious(newSceneName);
        // The number is kept up to date only when saves refer to scenes by number; otherwise
        // currentScene keeps its earlier value.
        if (KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Number)
            UpdateCurrentAndShiftPrevious(KickStarter.sceneChanger.NameToIndex(newSceneName));
        GoToStart(newSceneName == SceneChanger.CurrentSceneName, method, playerStartID);
    }

    /// <summary>Moves the record into the open scene.</summary>
    public void UpdatePosition(TeleportPlayerStartMethod method, PlayerStart? playerStart)
    {
        UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneIndex);
        UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneName);
        // Cleared here as well, because UpdatePositionFromPlayerStart returns before its own
        // clearing when no start is found.
        tempPlayerStart = 0;
        UpdatePositionFromPlayerStart(FindStart(method, playerStart));
    }

    /// <summary>Applies a deferred start, now that the character's scene is open.</summary>
    public void UpdateFromTempPosition(Player sceneInstance)
    {
        if (tempPlayerStart == 0)
            return;
        // A persistent object does not belong to the scene being played, so its start is looked up
        // in the current scene instead of its own.
        Scene scene = sceneInstance.GameObject.IsPersistent() ? SceneChanger.CurrentScene : sceneInstance.GameObject.Scene!;
        // For a stored -1 the result does not matter, since FindStart uses it only for
        // EnteredHere.
        PlayerStart? entered = ConstantID.GetComponent<PlayerStart>(tempPlayerStart, scene);
        UpdatePositionFromPlayerStart(FindStart(tempTeleportPlayerStartMethod, entered));
    }

    /// <summary>
    /// A missing start leaves the whole record untouched, including a deferred start, so that
    /// callers can test for it or clear it themselves.
    /// </summary>
    public void UpdatePositionFromPlayerStart(PlayerStart? playerStart)
    {
        if (!playerStart.Alive())
            return;
        tempPlayerStart = 0;
        Place(playerStart.Position, playerStart.ForwardAngle);
        gameCamera = FindCameraID(playerStart);
    }

    /// <summary>Moves the record to another player's scene and position.</summary>
    public void CopyPosition(PlayerData other)
    {
        UpdateCurrentAndShiftPrevious(other.currentScene);
        UpdateCurrentAndShiftPrevious(other.currentSceneName);
        tempPlayerStart = 0;
        Place(other.PlayerPosition, other.playerRotY);
        // The other player's camera is not taken over; 0 stands for none, as in FindCameraID.
        gameCamera = 0;
    }

    /// <summary>
    /// Empties the path text and both path IDs; the target and previous nodes keep their values.
    /// </summary>
    public void ClearPathData()
    {
        playerActivePath = 0;
        lastPlayerActivePath = 0;
        playerPathData = "";
    }

    private void Place(Vector3 position, float angle)
    {
        playerLocX = position.X;
        playerLocY = position.Y;
        playerLocZ = position.Z;
        playerRotY = angle;
    }

    private void GoToStart(bool isSceneOpen, TeleportPlayerStartMethod method, int playerStartID)
    {
        bool isNamed = method == TeleportPlayerStartMethod.EnteredHere && playerStartID != 0;
        // Dropped before anything else, so that a failed lookup below cannot leave an older
        // deferred start to be applied later.
        tempPlayerStart = 0;
        // A restart opens every scene anew; the old game may have moved this one's player starts.
        if (!isSceneOpen || KickStarter.sceneChanger.IsRestarting)
        {
            tempTeleportPlayerStartMethod = method;
            // EnteredHere with ID 42 stores 42, while SceneDefault stores -1: not an ID, but
            // different from 0, so the start still counts as pending.
            tempPlayerStart = method == TeleportPlayerStartMethod.EnteredHere ? playerStartID : StartByMethod;
            return;
        }

        PlayerStart? playerStart = FindStart(method, ConstantID.GetComponent<PlayerStart>(playerStartID));
        if (playerStart.Alive())
            UpdatePositionFromPlayerStart(playerStart);
        else if (isNamed)
            TLWDebug.LogWarning(
                $"Cannot find PlayerStart with Constant ID = {playerStartID} for Player ID = {playerID} in the current scene."
            );
        else
            TLWDebug.LogWarning($"Cannot find suitable PlayerStart for Player ID = {playerID} in the current scene");
    }

    /// <summary>
    /// The scene settings describe the open scene, so this may only be called once the target scene
    /// is open. The last arm serves EnteredHere.
    /// </summary>
    private PlayerStart? FindStart(TeleportPlayerStartMethod method, PlayerStart? entered) =>
        method switch
        {
            TeleportPlayerStartMethod.SceneDefault => KickStarter.sceneSettings.defaultPlayerStart,
            TeleportPlayerStartMethod.BasedOnPrevious => KickStarter.sceneSettings.GetPlayerStart(playerID),
            _ => entered,
        };

    /// <summary>
    /// Tries the start's own camera, then that of the scene's default start. Returns 0 after a
    /// warning if there is no camera or it has no constant ID; the move itself still stands.
    /// </summary>
    private int FindCameraID(PlayerStart playerStart)
    {
        _Camera? camera = playerStart.cameraOnStart.OrNull()
            ?? KickStarter.sceneSettings.defaultPlayerStart.OrNull()?.cameraOnStart.OrNull();
        string problem = $"Cannot set Player ID = {playerID}'s active camera because ";
        if (camera == null)
        {
            TLWDebug.LogWarning(
                $"{problem}PlayerStart {playerStart.Name} has no Camera On Start with a ConstantID component.",
                playerStart
            );
            return 0;
        }
        int cameraID = Serializer.GetConstantID(camera.GameObject, reportMissing: false);
        if (cameraID == 0)
            TLWDebug.LogWarning($"{problem}{camera.Name} has no ConstantID component.", camera);
        return cameraID;
    }
}

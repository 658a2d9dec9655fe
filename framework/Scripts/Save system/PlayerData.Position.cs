/*
 * Changes where a character's record says he is, without touching a character in the scene. When
 * the target scene is open, its PlayerStart is found at once and its position, angle and camera
 * are copied into the record. Otherwise the choice is stored in tempPlayerStart and its method,
 * and UpdateFromTempPosition settles it once he is in his scene. Each way of moving him also
 * resets the stored choice, so that an older one can't override the newer move.
 */
namespace TLW;

/// <summary>Sending a character to another place without him being there.</summary>
public partial class PlayerData
{
    /// <summary>The start is taken when the character is next in his scene, and <see cref="tempTeleportPlayerStartMethod"/> finds it.</summary>
    private const int StartByMethod = -1;

    public Vector3 PlayerPosition => new(playerLocX, playerLocY, playerLocZ);
    /// <summary>
    /// Only the turn about the vertical axis is stored, so any tilt is lost.
    /// </summary>
    public Quaternion PlayerRotation => Maths.Turn(playerRotY, Vector3.UnitY);

    /// <summary>
    /// With scene 3 current and 1 previous, a move to 5 gives 5 and 3. A second move to 5 changes
    /// nothing; without the test, the previous scene would become 5 as well.
    /// </summary>
    public void UpdateCurrentAndShiftPrevious(int newSceneIndex)
    {
        if (newSceneIndex == currentScene)
            return;
        previousScene = currentScene;
        currentScene = newSceneIndex;
    }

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
        // The comparison uses the scene that is open now, and not the one the character was in.
        GoToStart(newSceneIndex == SceneChanger.CurrentSceneIndex, method, playerStartID);
    }

    public void UpdatePosition(string newSceneName, TeleportPlayerStartMethod method, int playerStartID)
    {
        UpdateCurrentAndShiftPrevious(newSceneName);
        GoToStart(newSceneName == SceneChanger.CurrentSceneName, method, playerStartID);
    }

    /// <summary>Sends the character into the open scene.</summary>
    public void UpdatePosition(TeleportPlayerStartMethod method, PlayerStart? playerStart)
    {
        UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneIndex);
        UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneName);
        // Cleared here because the call below returns early when there is no start, and would
        // leave an older stored one in force.
        tempPlayerStart = 0;
        UpdatePositionFromPlayerStart(FindStart(method, playerStart));
    }

    /// <summary>Takes up a start that could not be found before, now that the character is in his scene.</summary>
    public void UpdateFromTempPosition(Player sceneInstance)
    {
        if (tempPlayerStart == 0)
            return;
        // A persistent object doesn't belong to the scene being played, so the current scene is
        // searched for it instead.
        Scene scene = sceneInstance.GameObject.IsPersistent() ? SceneChanger.CurrentScene : sceneInstance.GameObject.Scene!;
        // For StartByMethod this looks up -1, but FindStart then ignores the result, because the
        // method chooses the start.
        PlayerStart? entered = ConstantID.GetComponent<PlayerStart>(tempPlayerStart, scene);
        UpdatePositionFromPlayerStart(FindStart(tempTeleportPlayerStartMethod, entered));
    }

    public void UpdatePositionFromPlayerStart(PlayerStart? playerStart)
    {
        // Without a start the record stays as it was, including tempPlayerStart, so a stored
        // choice that failed can be tried again later.
        if (!playerStart.Alive())
            return;
        tempPlayerStart = 0;
        (playerLocX, playerLocY, playerLocZ) = (playerStart.Position.X, playerStart.Position.Y, playerStart.Position.Z);
        playerRotY = playerStart.ForwardAngle;
        gameCamera = FindCameraID(playerStart);
    }

    /// <summary>Sends the character to where another one is.</summary>
    public void CopyPosition(PlayerData other)
    {
        UpdateCurrentAndShiftPrevious(other.currentScene);
        UpdateCurrentAndShiftPrevious(other.currentSceneName);
        tempPlayerStart = 0;
        (playerLocX, playerLocY, playerLocZ, playerRotY) = (
            other.playerLocX,
            other.playerLocY,
            other.playerLocZ,
            other.playerRotY
        );
        // The other's camera isn't taken over; 0 means that no camera is named.
        gameCamera = 0;
    }

    public void ClearPathData()
    {
        playerActivePath = 0;
        lastPlayerActivePath = 0;
        playerPathData = "";
    }

    /// <summary>
    /// In an open scene the start is applied now, or a warning is given and the old position stays.
    /// In a closed one only the choice is stored: EnteredHere with ID 250 stores 250, while
    /// SceneDefault stores -1. EnteredHere with ID 0 stores 0, which leaves nothing to be taken up
    /// later.
    /// </summary>
    private void GoToStart(bool isSceneOpen, TeleportPlayerStartMethod method, int playerStartID)
    {
        // Only decides which warning is given when no start is found.
        bool isNamed = method == TeleportPlayerStartMethod.EnteredHere && playerStartID != 0;
        tempPlayerStart = 0;
        if (!isSceneOpen)
        {
            tempTeleportPlayerStartMethod = method;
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
    /// The entered start counts only when the method doesn't choose one itself. Both other choices
    /// rely on the settings of the main scene.
    /// </summary>
    private PlayerStart? FindStart(TeleportPlayerStartMethod method, PlayerStart? entered) =>
        method switch
        {
            TeleportPlayerStartMethod.SceneDefault => KickStarter.sceneSettings.defaultPlayerStart,
            TeleportPlayerStartMethod.BasedOnPrevious => KickStarter.sceneSettings.GetPlayerStart(playerID),
            _ => entered,
        };

    /// <summary>
    /// The start's own camera goes first, then that of the scene's default start. The result is 0,
    /// with a warning, when there is no camera or when it has no constant ID.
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

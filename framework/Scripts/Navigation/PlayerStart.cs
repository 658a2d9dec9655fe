/*
 * Matching and placing are separate steps. MatchesPreviousScene only answers whether this start
 * suits a player, while PlacePlayerAt acts on the current player without testing the match, so the
 * choice has to come first. Placement then runs in a fixed order: fade, turn and teleport, camera,
 * projection onto the nav mesh, and last the event.
 */
namespace TLW;

/// <summary>
/// A place where the player can enter a scene, chosen by the previous scene and the player's ID;
/// it may fade the scene in and choose the camera.
/// </summary>
public class PlayerStart : Marker
{
    /// <summary>
    /// Decides which of the two fields below is read; the other is ignored.
    /// </summary>
    public ChooseSceneBy chooseSceneBy;
    public int previousScene = -1; // below 0: none
    public string previousSceneName = "";

    public bool fadeInOnStart;
    public float fadeSpeed = 0.5f; // seconds
    public _Camera? cameraOnStart;

    public bool limitByPlayer;
    public List<int> playerIDs = []; // the only players that start here, with limitByPlayer
    public PlayerStartActiveOption limitByActive;

    /// <summary>
    /// When false, the player limits are skipped and the previous scene comes from the scene
    /// changer instead of each player's saved data.
    /// </summary>
    private static bool AllowsSwitching => KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;

    /// <summary>Whether this start suits a player, given that player's previous scene.</summary>
    public bool MatchesPreviousScene(int _playerID)
    {
        if (AllowsSwitching && !IsFor(_playerID))
            return false;

        bool isNamed = chooseSceneBy == ChooseSceneBy.Name;
        if (isNamed ? previousSceneName.Length == 0 : previousScene < 0)
            return false;

        SceneChanger scenes = KickStarter.sceneChanger;
        // The settings decide whether names or indices are compared, and this start's own value is
        // converted to that form. With "Hall" set by name and saves by index, NameToIndex("Hall")
        // must equal the player's index.
        if (KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name)
        {
            string name = GetPlayerPreviousSceneName(_playerID);
            return name.Length > 0 && name == (isNamed ? previousSceneName : scenes.IndexToName(previousScene));
        }
        int index = GetPlayerPreviousSceneIndex(_playerID);
        return index >= 0 && index == (isNamed ? scenes.NameToIndex(previousSceneName) : previousScene);
    }

    /// <summary>
    /// A player without saved data yields -1, which the caller rejects before comparing.
    /// </summary>
    public int GetPlayerPreviousSceneIndex(int _playerID) =>
        AllowsSwitching
            ? KickStarter.saveSystem.GetPlayerData(_playerID)?.previousScene ?? -1
            : KickStarter.sceneChanger.GetPreviousSceneIndex();

    public string GetPlayerPreviousSceneName(int _playerID) =>
        AllowsSwitching
            ? KickStarter.saveSystem.GetPlayerData(_playerID)?.previousSceneName ?? ""
            : KickStarter.sceneChanger.GetPreviousSceneName();

    /// <summary>Places the player here on entering the scene.</summary>
    public void PlacePlayerAt()
    {
        // Without a main camera, nothing happens: no teleport and no event.
        if (KickStarter.mainCamera is not { } mainCamera)
            return;
        if (fadeInOnStart)
            mainCamera.FadeIn(fadeSpeed, true, CameraFadePauseBehaviour.Cancel);

        Player? player = KickStarter.player;
        if (player != null)
        {
            player.SetLookDirection(ForwardDirection, true);
            player.Teleport(KickStarter.sceneChanger.GetStartPosition(Position));
        }

        // First-person movement overrides cameraOnStart, which in turn comes before the default
        // start's camera.
        if (KickStarter.settingsManager.movementMethod == MovementMethod.FirstPerson)
            mainCamera.SetFirstPerson();
        else if (cameraOnStart.Alive())
            SetCameraOnStart();
        else if (!KickStarter.settingsManager.IsInFirstPerson())
            BorrowCamera();

        // Only now does the main camera have the view that screen-space placement depends on.
        if (player != null)
            ProjectOntoNavMesh(player);
        EventManager.Call_OnOccupyPlayerStart(player, this);
    }

    public void SetCameraOnStart()
    {
        if (!cameraOnStart.Alive() || KickStarter.mainCamera is not { } mainCamera)
            return;
        mainCamera.SetGameCamera(cameraOnStart);
        mainCamera.lastNavCamera = cameraOnStart;
    }

    private static void ProjectOntoNavMesh(Player player)
    {
        Vector3 onNavMesh = TaleGame.ProjectInScreenSpace(player.Transform.Position);
        if (!Maths.Same(onNavMesh, player.Transform.Position))
            player.Teleport(onNavMesh);
    }

    private void BorrowCamera()
    {
        TLWDebug.LogWarning($"PlayerStart '{GameObject.Name}' has no Camera On Start", this);
        PlayerStart? defaultStart = KickStarter.sceneSettings.defaultPlayerStart;
        // SetCameraOnStart does not borrow in turn, so if the default start has no camera either,
        // the view stays as it is.
        if (defaultStart.Alive() && defaultStart != this)
            defaultStart.SetCameraOnStart();
    }

    /// <summary>
    /// Both limits must pass. With IDs 1 and 2, ActivePlayerOnly and current player 2, only 2 is
    /// accepted; an empty list with limitByPlayer accepts nobody.
    /// </summary>
    private bool IsFor(int playerID)
    {
        if (limitByPlayer && !playerIDs.Contains(playerID))
            return false;
        return limitByActive switch
        {
            PlayerStartActiveOption.ActivePlayerOnly => playerID == KickStarter.saveSystem.CurrentPlayerID,
            PlayerStartActiveOption.InactivePlayersOnly => playerID != KickStarter.saveSystem.CurrentPlayerID,
            _ => true,
        };
    }
}

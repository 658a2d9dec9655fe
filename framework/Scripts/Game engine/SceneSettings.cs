namespace TLW;

/// <summary>
/// A scene's settings, and its start sequence: the player is placed, the start event is raised, and the start list runs.
/// </summary>
public partial class SceneSettings : Component
{
    /// <summary>Where the lists below are kept: in the scene, or in files.</summary>
    public ActionListSource actionListSource;
    public Cutscene? cutsceneOnStart;
    public Cutscene? cutsceneOnLoad;
    public Cutscene? cutsceneOnVarChange;
    public ActionListAsset? actionListAssetOnStart;
    public ActionListAsset? actionListAssetOnLoad;
    public ActionListAsset? actionListAssetOnVarChange;

    public PlayerStart? defaultPlayerStart;
    public TLW_NavigationMethod navigationMethod;

    /// <summary>The pathfinding class, used when the method is <see cref="TLW_NavigationMethod.Custom"/>.</summary>
    public string customNavigationClass = "";
    public NavigationMesh? navMesh;
    public SortingMap? sortingMap;
    public TintMap? tintMap;

    /// <summary>Plays interface sounds and other clips without a source of their own.</summary>
    public Sound? defaultSound;

    /// <summary>Custom scene attributes that action lists can check.</summary>
    public List<InvVar> attributes = [];

    public bool overrideVerticalReductionFactor;
    public float verticalReductionFactor = 0.7f;

    /// <summary>The depth offset between characters in the same area of the sorting map.</summary>
    public float sharedLayerSeparationDistance = 0.001f;

    public bool overrideCameraPerspective;
    public CameraPerspective cameraPerspective;
    public MovingTurning movingTurning = MovingTurning.Ferrow2D;

    /// <summary>The walkable area that the scene was made with.</summary>
    internal NavigationMesh? OriginalNavMesh { get; private set; }

    public override void OnWake() => OriginalNavMesh = navMesh;

    public void OnInitGameEngine() => KickStarter.navigationManager.OnAwake(navMesh);

    /// <summary>Called when the scene is entered during play.</summary>
    public void OnStart()
    {
        PlacePlayer();
        KickStarter.stateHandler.PlayGlobalOnStart();
        EventManager.Call_OnStartScene();
        if (actionListSource == ActionListSource.InScene)
            cutsceneOnStart.OrNull()?.Interact();
        else
            actionListAssetOnStart.OrNull()?.Interact();
    }

    /// <summary>Called when a saved game has been loaded into the scene.</summary>
    public void OnLoad()
    {
        if (actionListSource == ActionListSource.InScene)
            cutsceneOnLoad.OrNull()?.Interact();
        else
            actionListAssetOnLoad.OrNull()?.Interact();
    }

    /// <summary>The player start that matches the character's previous scene, or else the default one.</summary>
    public PlayerStart? GetPlayerStart(int playerID)
    {
        List<PlayerStart> playerStarts = [];
        Scenes.FindAll(playerStarts);
        return playerStarts.Find(start => start != defaultPlayerStart && start.MatchesPreviousScene(playerID))
            ?? defaultPlayerStart.OrNull();
    }

    public void SetSortingMap(SortingMap? newSortingMap)
    {
        sortingMap = newSortingMap;
        foreach (FollowSortingMap follower in KickStarter.stateHandler.FollowSortingMaps)
            follower.UpdateSortingMap();
    }

    public void SetTintMap(TintMap? newTintMap)
    {
        tintMap = newTintMap;
        List<FollowTintMap> followers = [];
        Scenes.FindAll(followers);
        foreach (FollowTintMap follower in followers)
            follower.ResetTintMap();
    }

    public AudioSource? defaultAudioSource => defaultSound.OrNull()?.audioSource;

    public float GetVerticalReductionFactor() =>
        overrideVerticalReductionFactor ? verticalReductionFactor : KickStarter.settingsManager.verticalReductionFactor;

    public InvVar? GetAttribute(int ID) => ID < 0 ? null : attributes.Find(attribute => attribute.id == ID);

    /// <summary>Plays an interface sound, as a one-shot or replacing what the default sound was playing.</summary>
    public void PlayDefaultSound(AudioClip? audioClip, bool doLoop, bool avoidRestarting = false)
    {
        if (!audioClip.Alive())
            return;
        if (!defaultSound.Alive())
        {
            TLWDebug.Log(
                $"Cannot play audio '{audioClip.Name}' since no Default Sound is defined in the scene - please assign one in the Scene Manager."
            );
            return;
        }
        if (KickStarter.stateHandler.IsPaused() && !defaultSound.playWhilePaused)
        {
            TLWDebug.LogWarning(
                $"Cannot play audio '{audioClip.Name}' on Sound '{defaultSound.Name}' while the game is paused - check 'Play while game paused?' on the Sound component's Inspector.",
                defaultSound
            );
            // The clicks of a pause menu would all be heard at once when it closes.
            if (!doLoop)
                return;
        }

        if (defaultAudioSource is not { } audioSource)
            return;
        if (!doLoop && !avoidRestarting)
        {
            defaultSound.SetMaxVolume();
            audioSource.PlayOnce(audioClip);
            return;
        }
        if (!doLoop && audioSource.Clip == audioClip && defaultSound.IsPlaying())
            return;
        audioSource.Clip = audioClip;
        defaultSound.Play(doLoop);
    }

    private void PlacePlayer()
    {
        if (GetPlayerStart(KickStarter.saveSystem.CurrentPlayerID) is { } playerStart)
            playerStart.PlacePlayerAt();
        else if (KickStarter.player.Alive())
        {
            TLWDebug.LogWarning(
                "No default PlayerStart was found.  The Player and camera may not be set up correctly until one is defined in the Scene Manager."
            );
        }
    }
}

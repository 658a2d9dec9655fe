namespace TLW;

/// <summary>
/// Changes scenes. It raises the event, stores the old scene's state and stops what belongs to it, then loads the next scene:
/// immediately, asynchronously, or behind a loading scene. If the next scene can't be opened, the game stays in this one.
/// </summary>
public partial class SceneChanger : Component
{
    private readonly SceneLoader _loader;
    private readonly ScenePreloader _preloader;

    /// <summary>Off screen until the first scene has been left.</summary>
    private Vector2 _cursorPositionOnExit = -Vector2.One;

    public SceneChanger()
    {
        _loader = new SceneLoader(this);
        _preloader = new ScenePreloader(this);
    }

    public static Scene CurrentScene => Scenes.Active;
    public static int CurrentSceneIndex => CurrentScene.Index;
    public static string CurrentSceneName => CurrentScene.Name;

    /// <summary>Set until the restarted game's first scene begins.</summary>
    internal bool IsRestarting { get; set; }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public override void OnEnable()
    {
        Scenes.ActiveChanged += OnActiveSceneChanged;
        Scenes.Loaded += OnSceneLoaded;
    }

    public override void OnDisable()
    {
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        Scenes.Loaded -= OnSceneLoaded;
    }

    /// <summary>Called at the start of a run and on a restart.</summary>
    public void OnInitPersistentEngine()
    {
        _preloader.Discard();
        if (!IsRestarting)
            ForgetPreviousScene();
        PopulateBuildSceneData();
    }

    /// <summary>Called when a scene has started.</summary>
    public void OnInitialiseScene()
    {
        // A restart forgets the previous scene only here: if its own first scene cannot be played, that one is opened again.
        if (IsRestarting)
            ForgetPreviousScene();
        IsRestarting = false;

        if (Settings.inputMethod == InputMethod.KeyboardOrController && _cursorPositionOnExit.X >= 0)
        {
            KickStarter.playerInput.SetSimulatedCursorPosition(_cursorPositionOnExit);
        }
        _preloader.DiscardIfComplete();
    }

    /// <summary>Changes to another scene. False if the change is refused, in which case nothing has changed.</summary>
    public bool ChangeScene(int nextSceneIndex, bool saveRoomData, bool forceReload = false, bool doOverlay = false) =>
        ChangeScene(nextSceneIndex < 0 ? null : GetSceneInfo(nextSceneIndex), saveRoomData, forceReload, doOverlay);

    public bool ChangeScene(string nextSceneName, bool saveRoomData, bool forceReload = false, bool doOverlay = false) =>
        ChangeScene(FindToOpen(nextSceneName), saveRoomData, forceReload, doOverlay);

    public bool IsLoading() => _loader.IsLoading;

    public float GetLoadingProgress()
    {
        if (Settings.useAsyncLoading)
            return _loader.IsLoading ? _loader.Progress : _preloader.Progress;
        TLWDebug.LogWarning(
            "Cannot get the loading progress because asynchronous loading is not enabled in the Settings Manager."
        );
        return 0;
    }

    /// <summary>Continues a scene change that a listener has delayed.</summary>
    public void ExternalCallback() => _loader.EndDelay();

    /// <summary>Opens a loaded scene that is waiting for manual activation.</summary>
    public void ActivateLoadedScene() => _loader.AllowActivation();

    public void PreloadScene(int nextSceneIndex)
    {
        if (nextSceneIndex < 0)
            return;
        if (OpensScenesByKey)
            TLWDebug.LogWarning("Scene preloading is not currently possible if scenes are loaded via Addressables");
        else
            _preloader.Start(GetSceneInfo(nextSceneIndex));
    }

    public void PreloadScene(string nextSceneName) => _preloader.Start(FindToOpen(nextSceneName));

    /// <summary>Reloads the scene without its stored state.</summary>
    public void ResetCurrentScene()
    {
        if (!ChangeScene(CurrentSceneName, saveRoomData: false, forceReload: true))
            return;

        KickStarter.runtimeInventory.SetNull();
        KickStarter.runtimeInventory.RemoveRecipes();
        if (Settings.blackOutWhenInitialising)
            KickStarter.mainCamera?.ForceOverlayForFrames(6);
        KickStarter.player?.GameObject.DestroyNow();
        KickStarter.levelStorage.ClearCurrentLevelData();
    }

    public void PrepareSceneForExit() => PrepareSceneForExit(isInstant: false, saveRoomData: true, doOverlay: false);

    /// <summary>Stops what belongs to the scene and stores its state and that of its characters.</summary>
    public virtual void PrepareSceneForExit(bool isInstant, bool saveRoomData, bool doOverlay)
    {
        if (isInstant)
        {
            if (!doOverlay)
                KickStarter.mainCamera?.FadeOut(0);
            KickStarter.player?.EndPath();
            KickStarter.player?.Halt();
        }
        KickStarter.Optional.playerInput?.FinishTimeCurve();
        KickStarter.Optional.dialog?.KillDialog(stopCharacter: true, forceMenusOff: true);
        foreach (Sound sound in KickStarter.stateHandler.Sounds)
            sound.TryDestroy();
        KickStarter.playerMenus.ClearParents();

        if (saveRoomData)
        {
            KickStarter.levelStorage.StoreAllOpenLevelData();
            if (KickStarter.saveSystem.loadingGame != LoadingGame.JustSwitchingPlayer)
                KickStarter.levelStorage.ForgetWhatPlayerHolds();
            KickStarter.saveSystem.SaveNonPlayerData(stopFollowCommands: true);
            KickStarter.saveSystem.SaveCurrentPlayerData();
        }
        SubScenes.Clear();
        if (KickStarter.Optional.playerInput is not null)
            _cursorPositionOnExit = KickStarter.playerInput.mousePosition;
    }

    /// <summary>Removes an object at the end of the frame, and kills its running action lists, which would block gameplay.</summary>
    public void ScheduleForDeletion(GameObject? obj)
    {
        if (!obj.Alive())
            return;

        List<ActionList> actionLists = [];
        obj.GetAll(actionLists, Scope.AllChildren);
        foreach (ActionList actionList in actionLists)
        {
            if (KickStarter.Optional.actionListManager?.IsListRunning(actionList) != true)
                continue;
            TLWDebug.LogWarning(
                $"The ActionList '{actionList.Name}' is being removed from the scene while running!  Killing it now to prevent hanging.",
                actionList
            );
            actionList.Kill();
        }
        obj.Destroy();
    }

    /// <summary>Lists the open scenes in the status window, if there are several.</summary>
    public void DrawStatus()
    {
        if (!SubScenesAreOpen())
            return;
        Gui.Label($"Active scene: {FerrowVersionHandler.GetCurrentSceneName()}");
        Gui.Label($"Sub-scenes: {string.Join(", ", SubScenes.Select(subScene => subScene.SceneName))}");
    }

    /// <summary>
    /// Recovers when the next scene can't be opened: the old scene becomes playable again, or is reopened if the loading scene
    /// has already replaced it or a restart has removed its player.
    /// </summary>
    internal void RecoverFromFailedLoad()
    {
        ClearRelativePosition();
        KickStarter.saveSystem.Loader.CancelSceneChange();
        KickStarter.actionListAssetManager.ReleaseRuns();

        SceneInfo sceneLeft = GetSceneInfo(PreviousSceneName);
        RestorePreviousScene();
        if (Settings.IsInLoadingScene() || IsRestarting)
        {
            sceneLeft.Open(forceReload: true);
            return;
        }
        Scenes.FindAll(SubScenes);
        KickStarter.mainCamera?.FadeIn(0);
        SetTransitionTexture(null);
    }

    private bool ChangeScene(SceneInfo? next, bool saveRoomData, bool forceReload, bool doOverlay)
    {
        if (IsLoading())
        {
            TLWDebug.LogWarning("Cannot switch scene while another scene-loading operation is underway.");
            return false;
        }

        SceneInfo? loadingScene = null;
        bool canChange = next != null && (forceReload || !next.IsCurrentActive()) && FindLoadingScene(out loadingScene);
        if (!canChange)
        {
            // It was meant for this change, and would otherwise move the player at a later scene start.
            ClearRelativePosition();
            return false;
        }

        SceneLoad? preload = _preloader.Take(next!);
        EventManager.Call_OnBeforeChangeScene(next!.Filename);
        try
        {
            PrepareSceneForExit(isInstant: !Settings.useAsyncLoading, saveRoomData, doOverlay);
        }
        catch (Exception exception)
        {
            // The screen has already faded out; losing some state is better than leaving the player on a black screen.
            Log.Error(exception, this);
        }
        RecordPreviousScene();
        _loader.Load(next!, loadingScene, preload, forceReload, doOverlay);
        return true;
    }

    private void OnActiveSceneChanged(Scene? oldScene, Scene newScene)
    {
        if (_loader.IsOpeningLoadingScene(newScene))
            return;
        _loader.Finish();

        // The old scene's engine is switched off first, so that two of them never listen at once.
        SubScene? demoted = MakeSubScene(oldScene);
        newScene.Find<SubScene>()?.MakeMain();
        if (_closingManager is not null)
            KickStarter.Optional.actionListManager?.TakeOver(_closingManager);
        _closingManager = null;
        if (demoted == null)
            return;
        // Registering restores the stored state, which must not be older than the live one.
        KickStarter.levelStorage.StoreSubSceneData(demoted);
        RegisterSubScene(demoted);
    }
}

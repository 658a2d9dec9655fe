namespace TLW;

/// <summary>
/// Changes scenes. It raises the event, stores the old scene's state and stops what belongs to it, then loads the next scene:
/// immediately, asynchronously, or behind a loading scene. If the next scene can't be opened, the game stays in this one.
/// </summary>
public partial class SceneChanger : Component
{
    /// <summary>Off screen until the first scene has been left.</summary>
    private Vector2 _cursorPositionOnExit = -Vector2.One;

    public static Scene CurrentScene => Scenes.Active;
    public static int CurrentSceneIndex => CurrentScene.Index;
    public static string CurrentSceneName => CurrentScene.Name;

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
        DiscardPreload();
        PreviousSceneIndex = -1;
        PreviousSceneName = "";
        PopulateBuildSceneData();
    }

    /// <summary>Called when a scene has started.</summary>
    public void OnInitialiseScene()
    {
        _loadingProgress = 0;
        if (Settings.inputMethod == InputMethod.KeyboardOrController && _cursorPositionOnExit.X >= 0)
        {
            KickStarter.playerInput.SetSimulatedCursorPosition(_cursorPositionOnExit);
        }
        if (_preloadRoutine is not { IsDone: false })
            DiscardPreload();
    }

    /// <summary>Changes to another scene. False if the change is refused, in which case nothing has changed.</summary>
    public bool ChangeScene(int nextSceneIndex, bool saveRoomData, bool forceReload = false, bool doOverlay = false) =>
        ChangeScene(nextSceneIndex < 0 ? null : GetSceneInfo(nextSceneIndex), saveRoomData, forceReload, doOverlay);

    public bool ChangeScene(string nextSceneName, bool saveRoomData, bool forceReload = false, bool doOverlay = false) =>
        ChangeScene(FindToOpen(nextSceneName), saveRoomData, forceReload, doOverlay);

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
        KickStarter.Optional.dialog?.KillDialog(stopCharacter: true, forceMenusOff: true);
        foreach (Sound sound in KickStarter.stateHandler.Sounds)
            sound.TryDestroy();
        KickStarter.playerMenus.ClearParents();

        if (saveRoomData)
        {
            KickStarter.levelStorage.StoreAllOpenLevelData();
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

    private bool ChangeScene(SceneInfo? next, bool saveRoomData, bool forceReload, bool doOverlay)
    {
        if (_isLoading)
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

        SceneLoad? preload = TakePreload(next!);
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
        LoadLevel(next!, loadingScene, preload, forceReload, doOverlay);
        return true;
    }

    private void OnActiveSceneChanged(Scene? oldScene, Scene newScene)
    {
        if (IsOpeningLoadingScene(newScene))
            return;
        FinishLoading();

        // The old scene's engine is switched off first, so that two of them never listen at once.
        SubScene? demoted = MakeSubScene(oldScene);
        newScene.Find<SubScene>()?.MakeMain();
        if (demoted == null)
            return;
        // Registering restores the stored state, which must not be older than the live one.
        KickStarter.levelStorage.StoreSubSceneData(demoted);
        RegisterSubScene(demoted);
    }
}

/*
 * Turns the framework's scene, pause, speech and trigger events into state that the story and the
 * autosave read. OnWake subscribes the handlers. A scene other than the title screen then passes
 * through OnBeforeSceneLoaded, OnSceneLoaded and OnScenePlayable, which move ScenePhase from
 * BeforeLoaded through Loaded to Playable and release the story's waits on the way. Triggers and
 * the autosave check that phase, so the order of assignments inside the handlers matters.
 * SaveAfterSection is reached both when a section's action list ends and when a scene becomes
 * playable, whichever comes last.
 */
using System.Collections;

namespace Corvel;

/// <summary>
/// The story layer's scene life cycle: it advances the <see cref="ScenePhase"/> that the story waits on, sets each scene up,
/// starts a new game, dispatches triggers and autosaves when a section ends. One instance lives for the whole run.
/// </summary>
public sealed partial class RuntimeSceneLogic : Component
{
    /// <summary>
    /// These members are static and would otherwise carry their values, and references to old
    /// objects, over a reset.
    /// </summary>
    static RuntimeSceneLogic() =>
        GameRun.RegisterReset(() =>
        {
            Instance = null!;
            OnFootstepMaterial = null;
            prePauseSnapshot = AudioMixerSnapshotName.Standard;
        });

    /// <summary>
    /// OnBeforeSceneLoaded runs these from first to last, each in its own try, so a step may run
    /// after an earlier one has failed. They run again for each scene but the title screen,
    /// replacing the references taken from the scene before.
    /// </summary>
    private static readonly System.Action[] _setUpSteps =
    [
        static () => RuntimeGameState.UIAudioSource = Find.Component<AudioSource>(LibraryConstants.UIAudioSourceName),
        static () => RuntimeGameState.SceneAudioSource = Find.Component<AudioSource>(LibraryConstants.SceneAudioSourceName),
        static () => RuntimeGameState.DefaultReverbZone = Find.Component<ReverbZone>(LibraryConstants.DefaultReverbZoneName),
        UpdateCameras,
        LocateSceneCharacters,
        LocateSceneHotspots,
        AddHotspotInteractionsBasedOnStitches,
        UpdateCharacters,
        UpdateFootstepSounds,
        ValidateScene,
    ];

    /// <summary>Also hosts the coroutines of classes that are not components.</summary>
    public static RuntimeSceneLogic Instance { get; private set; } = null!;

    private static GameSettings Settings => SettingsResolver.Settings;

    /// <summary>
    /// Needs Instance, so it can be called only once OnWake has run.
    /// </summary>
    public static void CoroutineAfterWaitForEndOfFrame(System.Action action) =>
        Instance.StartRoutine(RunCoroutineAfterWaitForEndOfFrame(action));

    /// <summary>
    /// Calling this only creates the iterator; the action runs when a coroutine host steps through
    /// it.
    /// </summary>
    public static IEnumerator RunCoroutineAfterWaitForEndOfFrame(System.Action action)
    {
        yield return Wait.FrameEnd;
        action();
    }

    /// <summary>
    /// Meant to run once per run: a second call would add each handler again, and every scene would
    /// be set up twice.
    /// </summary>
    public override void OnWake()
    {
        Instance = this;
        // The same handler serves both events: here the state is the one being entered, on the
        // next line the one being left. Only Paused passes its check, so other state changes leave
        // the music alone.
        EventManager.OnEnterGameState += state => OnPauseChanged(state, ChangeMusicReason.Pause);
        EventManager.OnExitGameState += state => OnPauseChanged(state, ChangeMusicReason.Unpause);
        // No field is needed for the hooks, as the events hold the object through its handlers.
        new StorySaveHooks().Subscribe();
        RuntimeSceneEvents.BeforeSceneLoaded += OnBeforeSceneLoaded;
        RuntimeSceneEvents.SceneLoaded += OnSceneLoaded;
        RuntimeSceneEvents.ScenePlayable += OnScenePlayable;
        EventManager.OnRestartGame += RunAutomationCommand.SwitchInputSystems;
        EventManager.OnOccupyPlayerStart += OnOccupyPlayerStart;
        EventManager.OnStartSpeech += (speaker, _, _) => UpdateAudioPauseListener(speaker, enable: true);
        EventManager.OnStopSpeech += speaker => UpdateAudioPauseListener(speaker, enable: false);
        EventManager.OnRunTrigger += OnRunTrigger;
        EventManager.OnEndActionList += OnEndActionList;
    }

    private static void OnPauseChanged(GameState state, ChangeMusicReason reason)
    {
        if (state == GameState.Paused)
            TryChangeSceneMusic(reason);
    }

    private static void OnBeforeSceneLoaded(SceneData scene)
    {
        // Comes before the title screen check, since leaving for the title screen ends the
        // marker's timeline too.
        StopAwaitingMarker();
        if (SettingsResolver.IsInTitleScreenScene)
            return;

        // Set before the steps, so that a trigger with a stitch is refused while the scene is
        // still being set up.
        RuntimeGameState.ScenePhase = ScenePhase.BeforeLoaded;
        RuntimeGameState.LastExitHotspot = null;
        foreach (System.Action step in _setUpSteps)
        {
            try
            {
                step();
            }
            catch (Exception exception)
            {
                // One missing object must not leave the scene without its interactions, and the player without a way out.
                Log.Error(exception.Message);
            }
        }
    }

    /// <summary>The marker's timeline went with the scene that was left.</summary>
    private static void StopAwaitingMarker()
    {
        if (RuntimeGameState.InkAwaitingNotificationName is not { } marker)
            return;
        Log.Error($"The scene was left while the story waited for the marker \"{marker}\"");
        RuntimeGameState.InkAwaitingNotificationName = null;
    }

    private static void OnSceneLoaded(SceneData scene)
    {
        // The overrides apply before anything below can start a new game.
        if (!RuntimeGameState.IsGameInitialized)
            InitializeGame();
        // Also on the title screen, or a section that leads there would wait for ever.
        if (!SceneDeparture.IsBack)
            RuntimeGameState.IsInkAwaitingLoaded = false;
        else if (!RuntimeGameState.IsInkAwaitingLoaded)
            SceneDeparture.GiveOldPlaceBack();
        if (SettingsResolver.IsInTitleScreenScene)
        {
            // The first scene of the new game could not be opened.
            if (RuntimeGameState.StartNewGameState == StartNewGameReason.NewGameStartedFromTitleScreen)
                SceneDeparture.Unveil();
            // Left set, the reason would make the next scene that loads start a new game.
            RuntimeGameState.StartNewGameState = StartNewGameReason.None;
            return;
        }

        RuntimeGameState.ScenePhase = ScenePhase.Loaded;
        // Must come before StartNewGame, which may set this flag again.
        RuntimeGameState.IsInitializingNewGame = false;
        UpdateHotspotCursorBasedOnInteractions(shouldCheckForEmpty: true);
        if (RuntimeGameState.StartNewGameState != StartNewGameReason.None)
            StartNewGame();
    }

    private static void InitializeGame()
    {
        if (Settings.TimeScaleOverride is { } timeScale)
        {
            Ferrow.Log.Info($"Timescale overridden to {timeScale}");
            TimeCommand.TryUpdateTimeScale(timeScale);
        }
        // A negative id means no override; 0 is a language like the others.
        if (Settings.LanguageOverrideId >= 0)
            TranslationUtils.SetLanguage(Settings.LanguageOverrideId);
        OptionsUILogic.OnGameInitialized();
        SettingsResolver.GameHost?.Init();
        // Set last, so if a step above throws, the next scene load tries again.
        RuntimeGameState.IsGameInitialized = true;
    }

    private static void StartNewGame()
    {
        // Read before the reason is cleared at the end. The caller has ruled out None, so any
        // reason but the title screen counts as a development start.
        bool isFromTitleScreen = RuntimeGameState.StartNewGameState == StartNewGameReason.NewGameStartedFromTitleScreen;
        RuntimeGameState.WasDevStart = !isFromTitleScreen;
        // With IsDevMode on, a start from the title screen leaves both this flag and WasDevStart
        // false.
        RuntimeGameState.IsInitializingNewGame = isFromTitleScreen && !Settings.IsDevMode;
        RuntimeGameState.IsOpening = true;
        // Raised after the flags are set and before the reason is cleared, so what it runs can
        // read both.
        RuntimeInk.InvokeNewGameStarted();
        RuntimeGameState.StartNewGameState = StartNewGameReason.None;
    }

    private static void OnScenePlayable(SceneData scene)
    {
        RuntimePlayerHotspot.SetHotspotState(false);
        // SaveAfterSection below returns unless the phase is Playable, so this has to precede it.
        if (!SettingsResolver.IsInTitleScreenScene)
            RuntimeGameState.ScenePhase = ScenePhase.Playable;
        RuntimeAutomation.RecordPlayerInScene();
        RuntimeGameState.IsInkAwaitingPlayable = false;
        RuntimeGameState.IsOpening = false;
        SaveAfterSection();
    }

    private static void OnOccupyPlayerStart(Player player, PlayerStart playerStart)
    {
        // A start that names no previous scene is left alone, as is one without a
        // PlayerStartLogic.
        if (!string.IsNullOrWhiteSpace(playerStart.previousSceneName))
            playerStart.GameObject.Get<PlayerStartLogic>()?.Activate();
    }

    private static void OnRunTrigger(TLW_Trigger trigger, GameObject? collidingObject)
    {
        Char? character = collidingObject?.Get<Char>();
        // Relies on the order of the ScenePhase values. Ground and entrance triggers, and logic
        // triggers without a stitch, are let through in any phase.
        bool isTooEarly = trigger is LogicTrigger { HasStitch: true } && RuntimeGameState.ScenePhase < ScenePhase.Playable;
        if (isTooEarly || CharacterUtils.IsDummyPlayer(character))
            return;

        // Recorded before the trigger is activated below.
        if (trigger.actionListType == ActionListType.PauseGameplay)
            RuntimeAutomation.RecordInterruptingTrigger(trigger, collidingObject);
        // Other kinds of trigger activate nothing here but still reach the automation check below.
        switch (trigger)
        {
            case GroundTrigger ground:
                // Resolved first, so that the game's hook sees the real material.
                ground.Activate(FootstepMaterialOf(character, GroundTrigger.Resolve(ground.footstepMaterial)), collidingObject);
                break;
            case EntranceTrigger entrance:
                entrance.Activate();
                break;
            case LogicTrigger logic:
                logic.Activate();
                break;
        }

        // Comes after the activation, so a section that the trigger has just begun can count as
        // running.
        if (RuntimeGameState.IsRunningAutomation && trigger.cancelInteractions && character is Player)
        {
            // Only a section's end would end the wait.
            RuntimeGameState.AwaitedAutomationDescription = RuntimeGameState.IsRunningInk
                ? "Movement cancelled by interrupting trigger"
                : null;
        }
    }

    private static void OnEndActionList(ActionList list, ActionListAsset? asset, bool isSkipping)
    {
        // Other action lists end here too; a list without an asset compares as null and is
        // ignored.
        if (asset?.Name == nameof(KnownActionList._RunInkStitch))
            SaveAfterSection();
    }

    /// <summary>
    /// Saving is refused while a section runs, so the story only asks for it and it happens here. A section that has led into a
    /// scene may end before the player can act there; the save then waits for that.
    /// </summary>
    private static void SaveAfterSection()
    {
        // Returning here leaves the pending flags set, so the next call can still act on them.
        if (RuntimeGameState.ScenePhase != ScenePhase.Playable || RuntimeGameState.IsRunningInk)
            return;
        // The first gameplay takes precedence and also clears a pending autosave, so one call
        // never does both.
        if (RuntimeGameState.IsFirstGameplayStarted)
        {
            RuntimeGameState.IsFirstGameplayStarted = false;
            RuntimeGameState.IsAutoSavePending = false;
            if (!RuntimeGameState.IsWatched)
                SaveUtils.EnsureaAutoSaveSlots();
            if (!RuntimeGameState.IsRunningAutomation && RuntimeGameState.InputHandlerInfo.Settings.ShowHelpOnGameStarted)
                RuntimeMenu.ToggleHelpDocument(false);
        }
        else if (RuntimeGameState.IsAutoSavePending)
        {
            // Cleared before saving, so a call that comes back here meanwhile does not save twice.
            RuntimeGameState.IsAutoSavePending = false;
            SaveUtils.AutoSave();
        }
    }
}

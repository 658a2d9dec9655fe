using System.Text;

namespace Corvel;

/// <summary>
/// The state of a running game that is not configuration. Components read and write it directly. The first half belongs to one
/// game and is renewed by <see cref="OnGameReset"/> for a new or loaded game; the second half lasts for the whole run.
/// </summary>
public static class RuntimeGameState
{
    static RuntimeGameState() => GameRun.RegisterReset(OnRunReset);

    // ---- Renewed for each game ----

    /// <summary>A text field has the focus, so shortcuts and menu input are ignored.</summary>
    public static bool IsInTextInputMode { get; set; }

    /// <summary>Set by the story, and consumed when its section ends: creates the autosave slots and may open the help.</summary>
    public static bool IsFirstGameplayStarted { get; set; }
    public static bool IsReturningToMainMenu { get; set; }

    /// <summary>The latest autosave of this game has been written.</summary>
    public static bool IsAutoSaved { get; set; }

    /// <summary>The game was begun as an automated playthrough. It must not take the place of the player's own autosaves.</summary>
    public static bool IsWatched { get; set; }

    /// <summary>A new game has begun, and its player has not been able to act yet.</summary>
    public static bool IsOpening { get; set; }

    /// <summary>The game can be left at any moment, although it can't be saved then.</summary>
    public static bool HasNothingToLose => IsWatched || IsOpening;

    /// <summary>Set by the story, and consumed when its section ends.</summary>
    public static bool IsAutoSavePending { get; set; }
    public static int ActiveSpeechCount { get; set; }
    public static AudioMixerSnapshotName CurrentAudioSnapshot { get; set; }
    public static bool IsLastSnapshotCangeDueToPause { get; set; }
    public static Stack<AudioMixerSnapshotName> AudioMixerSnapshotsStack { get; private set; } = [];
    public static Stack<CharDirection> PlayerFacingDirectionsStack { get; private set; } = [];

    /// <summary>The lines of the action log that no save has stored yet.</summary>
    public static StringBuilder CumulativeActionLog { get; private set; } = new();
    public static DocumentBehaviour? CurrentDocument { get; set; }
    public static DocumentBlockingType CurrentDocumentBlockingType { get; set; }
    public static Hotspot? LastExitHotspot { get; set; }
    public static CutsceneOriginData? CutsceneOriginData { get; set; }
    public static NextTitleData? NextTitleData { get; set; }
    public static ExtendedSaveState ExtendedSaveState { get; set; } = ExtendedSaveState.CreateNew();

    public static bool IsRunningInk { get; set; }
    public static Queue<InkPath> InkQueue { get; private set; } = [];
    public static bool IsInkAwaitingLoaded { get; set; }
    public static bool IsInkAwaitingPlayable { get; set; }

    /// <summary>The timeline marker that the story waits for.</summary>
    public static string? InkAwaitingNotificationName { get; set; }

    /// <summary>Markers that arrived before the story waited for them; each wait uses one up.</summary>
    public static List<string> AlreadyNotifiedTimelineNotifications { get; private set; } = [];
    public static bool IsInkWaiting => IsInkAwaitingLoaded || IsInkAwaitingPlayable || InkAwaitingNotificationName is not null;

    public static bool IsRunningAutomation { get; set; }
    public static Queue<InkPath> InkQueueAutomation { get; private set; } = [];
    public static bool CancelAutomation { get; set; }
    public static int CurrentAutomationLineNr { get; set; }
    public static string? AwaitedAutomationDescription { get; set; }
    public static bool IsAutomationWaiting => AwaitedAutomationDescription is not null;

    // ---- Kept for the whole run ----

    public static bool IsGameInitialized { get; set; }
    public static bool HasRegisteredCustomInkFunctions { get; set; }
    public static bool IsQuitting { get; set; }
    public static InputHandlerInfo InputHandlerInfo { get; set; } = InputHandler.Resolve(InputMethod.MouseAndKeyboard);

    /// <summary>Changed only through <see cref="SettingsResolver.SaveOptionsState"/>.</summary>
    public static ExtendedOptionsState ExtendedOptionsState { get; set; } = new();
    public static StartNewGameReason StartNewGameState { get; set; }

    /// <summary>Menu input is ignored until a new game's first section has ended or has loaded another scene.</summary>
    public static bool IsInitializingNewGame { get; set; }

    /// <summary>The game began some other way than by the title screen's button.</summary>
    public static bool WasDevStart { get; set; }

    public static string CurrentSceneName { get; set; } = "";
    public static ScenePhase ScenePhase { get; set; }
    public static bool IsFirstAppScene { get; set; }
    public static bool IsInLoaderScene { get; set; }
    public static bool IsInTitleSceneScene { get; set; }
    public static List<Char> SceneCharacters { get; set; } = [];
    public static List<Player> ScenePlayers { get; set; } = [];
    public static List<Hotspot> SceneHotspots { get; set; } = [];
    public static AudioSource? UIAudioSource { get; set; }
    public static AudioSource? SceneAudioSource { get; set; }
    public static ReverbZone? DefaultReverbZone { get; set; }

    public static bool IsInAutomationMode { get; set; }
    public static bool IsAutomated => IsRunningAutomation || IsInAutomationMode;
    public static bool HasRunFirstChoice { get; set; }

    /// <summary>The last speech was skipped, so a pause that directly follows it is skipped too.</summary>
    public static bool ShouldSkipNextPauseDueToSpeechSkip { get; set; }
    public static CloudSyncStatus CloudSyncStatus { get; set; }
    public static string? HiddenLastSyncMessage { get; set; }

    /// <summary>For a platform host that brings an analytics service to set.</summary>
    public static bool IsAnalyticsInitialized { get; set; }
    public static bool ShouldCollectAnalytics => SettingsResolver.Settings.AnalyticsSettings.EnabledInEditor || !App.IsEditor;

    public static void OnGameReset()
    {
        IsInTextInputMode = false;
        IsFirstGameplayStarted = false;
        IsReturningToMainMenu = false;
        IsAutoSavePending = false;
        IsAutoSaved = false;
        IsWatched = false;
        IsOpening = false;
        ActiveSpeechCount = 0;
        CurrentAudioSnapshot = AudioMixerSnapshotName.Standard;
        IsLastSnapshotCangeDueToPause = false;
        AudioMixerSnapshotsStack = [];
        PlayerFacingDirectionsStack = [];
        CumulativeActionLog = new StringBuilder();
        CurrentDocument = null;
        CurrentDocumentBlockingType = DocumentBlockingType.None;
        LastExitHotspot = null;
        CutsceneOriginData = null;
        NextTitleData = null;
        ExtendedSaveState = ExtendedSaveState.CreateNew();

        IsRunningInk = false;
        InkQueue = [];
        IsInkAwaitingLoaded = false;
        IsInkAwaitingPlayable = false;
        InkAwaitingNotificationName = null;
        AlreadyNotifiedTimelineNotifications = [];

        IsRunningAutomation = false;
        InkQueueAutomation = [];
        CancelAutomation = false;
        CurrentAutomationLineNr = 0;
        AwaitedAutomationDescription = null;
    }

    private static void OnRunReset()
    {
        OnGameReset();
        IsGameInitialized = false;
        HasRegisteredCustomInkFunctions = false;
        IsQuitting = false;
        InputHandlerInfo = InputHandler.Resolve(InputMethod.MouseAndKeyboard);
        ExtendedOptionsState = new ExtendedOptionsState();
        StartNewGameState = StartNewGameReason.None;
        IsInitializingNewGame = false;
        WasDevStart = false;

        CurrentSceneName = "";
        ScenePhase = ScenePhase.BeforeLoaded;
        IsFirstAppScene = false;
        IsInLoaderScene = false;
        IsInTitleSceneScene = false;
        SceneCharacters = [];
        ScenePlayers = [];
        SceneHotspots = [];
        UIAudioSource = null;
        SceneAudioSource = null;
        DefaultReverbZone = null;

        IsInAutomationMode = false;
        HasRunFirstChoice = false;
        ShouldSkipNextPauseDueToSpeechSkip = false;
        CloudSyncStatus = CloudSyncStatus.NoSync;
        HiddenLastSyncMessage = null;
        IsAnalyticsInitialized = false;
    }
}

public enum ScenePhase
{
    BeforeLoaded,
    Loaded,
    Playable,
    Leaving,
}

public enum StartNewGameReason
{
    None,
    NewGameStartedFromTitleScreen,
    GameStartedOnNonTitleScreen,
    InkRebuiltInGame,
}

public enum CloudSyncStatus
{
    NoSync,
    SyncPending,
    SyncCompleted,
    SyncFailed,
}

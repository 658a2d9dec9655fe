namespace Corvel;

/// <summary>The game settings file. Keys are the property names; keys that nothing reads are accepted and ignored.</summary>
public sealed class GameSettings
{
    public string VersionString { get; set; } = "";

    /// <summary>Shown on the title screen; "[version]" stands for the version text.</summary>
    public string Subheading { get; set; } = "";

    /// <summary>The name of a <see cref="GameHostName"/>.</summary>
    public string GameHost { get; set; } = "";

    public bool IsDevMode { get; set; }
    public bool IsPreRelease { get; set; }
    public bool IsVoiceActingEnabled { get; set; }
    public bool IsAudioPauseListenerEnabled { get; set; }
    public bool IsFeedbackUIVisible { get; set; }
    public bool IsSkipActsUIVisible { get; set; }
    public bool IsPlaythroughMenuItemVisible { get; set; }
    public bool IsTimeScalingEnabled { get; set; }
    public bool IsActionLoggingEnabled { get; set; }
    public bool IsActionLoggingTraced { get; set; }
    public bool IsAutomationEnabled { get; set; }
    public bool IsLinkingEnabled { get; set; }
    public bool IsQuitButtonVisible { get; set; }

    /// <summary>A failed story line throws, instead of being logged and dropped.</summary>
    public bool ThrowOnInkError { get; set; }

    /// <summary>Items that the story gives go to the front of the inventory.</summary>
    public bool IsInventoryFrontLoaded { get; set; }
    public List<int> DisabledLanguages { get; set; } = [];
    public float TitleScreenGraphicsScale { get; set; }

    /// <summary>The time scale in automation mode.</summary>
    public float AutomationSpeed { get; set; }

    /// <summary>The seed passed to a new game; a negative value draws one.</summary>
    public int RandomSeedOverride { get; set; }

    /// <summary>The save ID passed to a new game; 0 passes that of the latest save.</summary>
    public int AutoLoadSaveId { get; set; }

    /// <summary>-1 leaves the frame rate alone.</summary>
    public int TargetFrameRate { get; set; }

    /// <summary>The language selected at every start; -1 leaves the player's choice.</summary>
    public int LanguageOverrideId { get; set; }
    public float? TimeScaleOverride { get; set; }

    public int LookAtCursorId { get; set; }
    public int PickUpCursorId { get; set; }
    public int TalkCursorId { get; set; }
    public int ExitCursorId { get; set; }
    public int HotspotIconsOrderInLayer { get; set; }

    /// <summary>The layer to which timeline markers are moved.</summary>
    public int EditorOnlyLayerNr { get; set; }

    /// <summary>A speaker who stands higher than this starts a situation first.</summary>
    public float? AutoSituationOnSpeechYPosLimit { get; set; }
    public string DefaultPlayer { get; set; } = "";

    public string SurveyUrl { get; set; } = "";
    public string FeedbackUrl { get; set; } = "";
    public string TwitterUrl { get; set; } = "";
    public string FacebookUrl { get; set; } = "";
    public string InstagramUrl { get; set; } = "";
    public string SteamUrl { get; set; } = "";
    public string DiscordUrl { get; set; } = "";

    public List<AliasMapping> AliasMappings { get; set; } = [];
    public List<string> CustomGameStates { get; set; } = [];

    /// <summary>The labels of the inventory items that are documents.</summary>
    public List<string> DocumentItems { get; set; } = [];

    public FolderSettings FolderSettings { get; set; } = new();
    public OptionsSettings OptionsSettings { get; set; } = new();
    public SaveSettings SaveSettings { get; set; } = new();
    public TranslationSettings TranslationSettings { get; set; } = new();
    public SpeechSettings SpeechSettings { get; set; } = new();
    public SoundSettings SoundSettings { get; set; } = new();
    public AnalyticsSettings AnalyticsSettings { get; set; } = new();
    public PlayerSettings PlayerSettings { get; set; } = new();
    public List<PlayerInfo> PlayerInfos { get; set; } = [];
    public List<SceneInfo> SceneInfos { get; set; } = [];
}

/// <summary>A speaker name of the story, and the object name under which that character is looked up.</summary>
public sealed class AliasMapping
{
    public string Alias { get; set; } = "";
    public string Prefab { get; set; } = "";
}

public sealed class FolderSettings
{
    public string BaseFolder { get; set; } = "";
    public string Scenes { get; set; } = "";
}

public sealed class OptionsSettings
{
    public bool IsVSyncOptionVisible { get; set; }
    public float DefaultCursorSpeed { get; set; }
}

public sealed class SaveSettings
{
    public bool IsAutoSaveEnabled { get; set; }

    /// <summary>Save IDs 1 to this number are autosave slots.</summary>
    public int AutoSaveSlotCount { get; set; }
    public bool AutoSaveOnHotspots { get; set; }
    public bool AutoSaveOnSituationEnd { get; set; }
}

public sealed class TranslationSettings
{
    public int SaveSlotLineId { get; set; }
    public int AutoSaveSlotLineId { get; set; }
    public int QuickSaveSlotLineId { get; set; }
    public List<SystemTranslation> SystemTranslations { get; set; } = [];
}

/// <summary>A fixed interface text. Its key is the name of a <see cref="KnownSystemText"/>.</summary>
public sealed class SystemTranslation
{
    public string Key { get; set; } = "";
    public string OriginalText { get; set; } = "";
    public int LineId { get; set; }
}

/// <summary>Speech timing, in seconds.</summary>
public sealed class SpeechSettings
{
    public bool AllowSkipping { get; set; }
    public float PreDelayBetween { get; set; }
    public float PreDelayFirstNarration { get; set; }
    public float PreDelayNarration { get; set; }
    public float PreDelayMute { get; set; }
    public float PreDelayTitle { get; set; }
    public float MinimumDisplayTime { get; set; }
    public float ScreenTimeFactor { get; set; }
    public float AutomationMinimumDisplayTime { get; set; }
    public float AutomationScreenTimeFactor { get; set; }
    public float AutomationConversationTime { get; set; }
    public float TitleDuration { get; set; }
    public float TitleDurationEditor { get; set; }
}

public sealed class SoundSettings
{
    public string TitleScreenMusicClip { get; set; } = "";
    public string PauseMusicClip { get; set; } = "";
    public float SceneMusicTransitionTime { get; set; }
    public float VolumeDuckingSituationPreTime { get; set; }
    public float VolumeDuckingSituationPostTime { get; set; }
    public float VolumeDuckingSpeechPreTime { get; set; }
    public float VolumeDuckingSpeechPostTime { get; set; }
    public float VolumeDuckingSpeechPostDelay { get; set; }
}

public sealed class AnalyticsSettings
{
    public bool EnabledInEditor { get; set; }
}

/// <summary>Applied to every character of a scene, multiplied by the scene's and the input method's modifiers.</summary>
public sealed class PlayerSettings
{
    public float WalkSpeedScale { get; set; }
    public float RunSpeedScale { get; set; }
    public float VerticalMovementFactor { get; set; }
}

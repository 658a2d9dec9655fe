namespace TLW;

/// <summary>The framework's settings, and the queries derived from them.</summary>
public partial class SettingsManager : DataAsset
{
    // Saving
    public string saveFileName = ""; // the prefix of save and options files; empty: the game's name
    public SaveTimeDisplay saveTimeDisplay;
    public string customSaveFormat = "MMMM dd, yyyy";
    public bool takeSaveScreenshots; // not read: use saveScreenshots
    public SaveScreenshots saveScreenshots;
    public float screenshotResolutionFactor = 1; // relative to the screen
    public bool useProfiles; // each profile has its own save slots and options
    public int maxSaves = 5;
    public bool orderSavesByUpdateTime; // newest first
    public bool reloadSceneWhenLoading; // also when the saved game is in the scene that is open
    public bool saveWithThreading; // saves are encoded and written on a worker thread
    public bool saveCompression;
    public bool saveAssetReferencesWithAddressables; // saved assets are named by addressable key instead of path
    public SaveLabels saveLabels = new();
    public ChooseSceneBy referenceScenesInSave;

    // Starting
    public List<InvVar> sceneAttributes = []; // not read: each scene lists its own in SceneSettings.attributes
    public ActionListAsset? actionListOnStart; // runs once a run, before the first scene's own start list
    public bool blackOutWhenSkipping; // hides the cutscene that is being skipped
    public List<EventBase> events = [];
    public bool useLoadingScreen;
    public bool manualSceneActivation; // a loaded scene waits to be activated
    public ChooseSceneBy loadingSceneIs;
    public bool loadScenesFromAddressable; // scenes are loaded by addressable key
    public string loadingSceneName = "";
    public int loadingScene;
    public bool useAsyncLoading;
    public float loadingDelay; // seconds that the loading scene stays
    public bool blackOutWhenInitialising = true; // hides the first frames of a scene
    public bool spawnPersistentEnginePrefab = true; // the "PersistentEngine" template carries the components that outlive scenes
    public bool autoCallUnloadUnusedAssets = true; // after scene changes and loads

    // Sound
    public bool playMusicWhilePaused;
    public bool playAmbienceWhilePaused;
    public List<MusicStorage> musicStorages = [];
    public List<MusicStorage> ambienceStorages = [];
    public float loadAmbienceFadeTime;
    public bool crossfadeAmbienceWhenLoading;
    public bool restartAmbienceTrackWhenLoading;
    public float loadMusicFadeTime;
    public bool crossfadeMusicWhenLoading;
    public bool restartMusicTrackWhenLoading;
    public bool autoEndOtherMusicWhenPlayed = true; // playing a Music sound stops the others
    public Music? musicPrefabOverride;
    public Ambience? ambiencePrefabOverride;
    public VolumeControl volumeControl;
    public MixerGroup? musicMixerGroup;
    public MixerGroup? sfxMixerGroup;
    public MixerGroup? speechMixerGroup;
    public string musicAttentuationParameter = "musicVolume";
    public string sfxAttentuationParameter = "sfxVolume";
    public string speechAttentuationParameter = "speechVolume";

    // Defaults of the player's options
    public int defaultLanguage;
    public int defaultVoiceLanguage;
    public bool defaultShowSubtitles;
    public float defaultSfxVolume = 0.9f;
    public float defaultMusicVolume = 0.6f;
    public float defaultSpeechVolume = 1;

    // Debugging
    public ShowDebugLogs showDebugLogs;
    public bool printActionCommentsInConsole; // not read: use actionCommentLogging
    public ActionCommentLogging actionCommentLogging;
    public DebugWindowDisplays showActiveActionLists; // the status window that lists running action lists

    /// <summary>What the names of save files and options begin with.</summary>
    public string SavePrefix
    {
        get
        {
            if (saveFileName.Length == 0)
                saveFileName = ChooseSavePrefix();
            return saveFileName;
        }
    }

    /// <summary>Whether the open scene is the one shown while others load.</summary>
    public bool IsInLoadingScene() => IsLoadingScene(SceneChanger.CurrentScene);

    internal bool IsLoadingScene(Scene scene)
    {
        if (!useLoadingScreen)
            return false;
        return loadingSceneIs == ChooseSceneBy.Number ? scene.Index == loadingScene : scene.Name == loadingSceneName;
    }

    /// <summary>The game's name. Whoever has played an older version keeps the name that it took: that of the game's folder.</summary>
    private static string ChooseSavePrefix()
    {
        const string NotInFileNames = "\\/:*?\"<>|";
        string name = string.Concat(App.Product.Select(static letter => NotInFileNames.Contains(letter) ? '_' : letter));
        string folder = App.Content.Split('/') is [.., var parent, _] ? parent : "";
        bool isOldPlayer =
            folder.Length > 0
            && OptionsFileHandler_Prefstore.HasProfiles(folder)
            && !OptionsFileHandler_Prefstore.HasProfiles(name);
        return isOldPlayer || name.Length == 0 ? folder : name;
    }
}

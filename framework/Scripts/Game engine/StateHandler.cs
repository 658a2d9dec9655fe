namespace TLW;

/// <summary>
/// The framework's update loop: scene components register when enabled and are updated in a fixed order. It also switches the
/// framework's systems on and off, and provides the game state.
/// </summary>
public sealed partial class StateHandler : Component
{
    private Music? _music;
    private Ambience? _ambience;
    private bool _hasStartedOnce;
    private bool _applicationIsInFocus = true;
    private bool _applicationIsPaused;

    public override void OnEnable() => EventManager.OnEnterGameState += OnEnterGameState;

    public override void OnDisable() => EventManager.OnEnterGameState -= OnEnterGameState;

    /// <summary>Initialises everything that outlives scenes: at the start of a run and on a restart.</summary>
    public void Initialise(bool rebuildMenus = true)
    {
        RegisterInitialConstantIDs();
        Time.Scale = 1;
        GameObject.MoveTo(Scenes.Kept);

        KickStarter.playerMenus.CreateEventSystem();
        KickStarter.sceneChanger.OnInitPersistentEngine();
        KickStarter.runtimeInventory.OnInitPersistentEngine();
        KickStarter.saveSystem.SetInitialPlayerID();
        KickStarter.runtimeLanguages.OnInitPersistentEngine();
        KickStarter.runtimeVariables.TransferFromManager();
        KickStarter.options.OnInitPersistentEngine();
        KickStarter.levelStorage.OnInitPersistentEngine();
        KickStarter.runtimeVariables.OnInitPersistentEngine();
        KickStarter.runtimeDocuments.OnInitPersistentEngine();
        KickStarter.runtimeObjectives.OnInitPersistentEngine();
        if (rebuildMenus)
            KickStarter.playerMenus.OnInitPersistentEngine();
        KickStarter.playerMenus.RecalculateAll();
    }

    /// <summary>
    /// Runs the game's start list, only when a run's first scene starts afresh. True if that started an action list.
    /// </summary>
    public bool PlayGlobalOnStart()
    {
        if (_hasStartedOnce)
            return false;
        _hasStartedOnce = true;

        KickStarter.playerMenus.ShowEnabledOnStartMenus();
        ActiveInput.Upgrade();
        foreach (ActiveInput activeInput in KickStarter.settingsManager.activeInputs)
            activeInput.SetDefaultState();
        foreach (Timer timer in KickStarter.variablesManager.timers)
            timer.SetDefaultState();
        if (gameState != GameState.Paused)
            Audio.IsPaused = false;

        ActionListAsset? onStart = KickStarter.settingsManager.actionListOnStart;
        if (!onStart.Alive())
            return false;
        onStart.Interact();
        return true;
    }

    /// <summary>Lets the next scene start count as the first one again.</summary>
    public void CanGlobalOnStart() => _hasStartedOnce = false;

    public Music GetMusicEngine() =>
        _music.OrNull() ?? (_music = CreateSoundtrack(KickStarter.settingsManager.musicPrefabOverride, "_Music"));

    public Ambience GetAmbienceEngine() =>
        _ambience.OrNull() ?? (_ambience = CreateSoundtrack(KickStarter.settingsManager.ambiencePrefabOverride, "_Ambience"));

    private static T CreateSoundtrack<T>(T? template, string name)
        where T : Soundtrack, new()
    {
        if (template.Alive())
        {
            T copy = template.GameObject.Copy().Get<T>()!;
            if (copy.GameObject.Get<AudioSource>() is { } source)
                source.PlayOnEnable = false;
            return copy;
        }

        GameObject soundObject = new(name);
        AudioSource audioSource = soundObject.Add<AudioSource>();
        audioSource.PlayOnEnable = false;
        audioSource.Spatial = 0;
        return soundObject.Add<T>();
    }

    public void PrepareSaveBeforeThreading()
    {
        _music.OrNull()?.PrepareSaveBeforeThreading();
        _ambience.OrNull()?.PrepareSaveBeforeThreading();
    }

    public MainData SaveMainData(MainData mainData)
    {
        SaveSwitches(mainData);
        if (_music.Alive())
            mainData = _music.SaveMainData(mainData);
        if (_ambience.Alive())
            mainData = _ambience.SaveMainData(mainData);
        return KickStarter.runtimeObjectives.SaveGlobalObjectives(mainData);
    }

    public void LoadMainData(MainData mainData)
    {
        LoadSwitches(mainData);
        GetMusicEngine().LoadMainData(mainData);
        GetAmbienceEngine().LoadMainData(mainData);
        KickStarter.runtimeObjectives.AssignGlobalObjectives(mainData);
    }

    public override void OnFocus(bool hasFocus) => _applicationIsInFocus = hasFocus;

    public override void OnPause(bool isPaused) => _applicationIsPaused = isPaused;

    public bool ApplicationIsInFocus() => _applicationIsInFocus;

    public bool ApplicationIsPaused() => _applicationIsPaused;
}

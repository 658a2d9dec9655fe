/*
 * Passes the engine's update, late update, physics step and GUI callbacks to one FrameLoop, which
 * is given the same registry and switches that the methods here change. Each of these callbacks
 * first asks CanRun, so the master flag or a missing kick starter stops them all. Initialise
 * prepares the persistent managers, and PlayGlobalOnStart then does its work once until
 * CanGlobalOnStart rearms it. The music and ambience objects are made on first request and reused
 * while they live; saving skips them if they do not exist, whereas loading creates them.
 */
namespace TLW;

/// <summary>
/// Runs the framework: scene components register here when enabled, and the <see cref="FrameLoop"/> updates them in a fixed
/// order. It also switches the framework's systems on and off, and provides the game state.
/// </summary>
public sealed partial class StateHandler : Component
{
    private readonly ComponentRegistry _registry = new();
    private readonly SystemSwitches _switches = new();
    private readonly FrameLoop _frameLoop;
    /// <summary>
    /// Held apart from _switches, so SetAllSystemsOn does not clear it and _switches.Save does not
    /// write it.
    /// </summary>
    private bool _isTLWDisabled;
    /// <summary>
    /// Null until first requested, and it can outlast the object it refers to, hence the Alive and
    /// OrNull checks before each use.
    /// </summary>
    private Music? _music;
    private Ambience? _ambience;
    private bool _hasStartedOnce;
    private bool _applicationIsInFocus = true;
    private bool _applicationIsPaused;

    /// <summary>
    /// The loop needs a reference to this object, which a field initialiser cannot use. The
    /// registry and switches already exist when this body runs.
    /// </summary>
    public StateHandler() => _frameLoop = new FrameLoop(this, _registry, _switches);

    public MemberList<Hotspot> Hotspots => _registry.Hotspots;
    public MemberList<_Camera> Cameras => _registry.Cameras;
    public MemberList<Sound> Sounds => _registry.Sounds;
    public MemberList<Char> Characters => _registry.Characters;
    public MemberList<FollowSortingMap> FollowSortingMaps => _registry.FollowSortingMaps;
    public MemberList<SortingMap> SortingMaps => _registry.SortingMaps;
    public MemberList<Container> Containers => _registry.Containers;
    public MemberList<BackgroundCamera> BackgroundCameras => _registry.BackgroundCameras;
    public MemberList<BackgroundImage> BackgroundImages => _registry.BackgroundImages;

    /// <summary>Finds scene objects by constant ID.</summary>
    public ConstantIDManager ConstantIDManager => _registry.ConstantIDs;

    /// <summary>
    /// Must stay paired with the removal in OnDisable; otherwise a disabled handler would still be
    /// called, and enabling it again would add a second call.
    /// </summary>
    public override void OnEnable() => EventManager.OnEnterGameState += OnEnterGameState;

    public override void OnDisable() => EventManager.OnEnterGameState -= OnEnterGameState;

    public override void OnUpdate()
    {
        if (CanRun())
            _frameLoop.Update();
    }

    public override void OnLate()
    {
        if (CanRun())
            _frameLoop.LateUpdate();
    }

    public override void OnStep()
    {
        if (CanRun())
            _frameLoop.FixedUpdate();
    }

    public override void OnGui() => _OnGUI();

    public void _OnGUI()
    {
        if (CanRun())
            _frameLoop.DrawGui();
    }

    /// <summary>Initialises everything that outlives scenes: at the start of a run and on a restart.</summary>
    public void Initialise(bool rebuildMenus = true)
    {
        RegisterInitialConstantIDs();
        // A restart can come while time is slowed or stopped; a scale left at 0 would start the
        // new run frozen.
        Time.Scale = 1;
        // Takes this object out of the scene it was made in, so that closing that scene does not
        // destroy it.
        GameObject.MoveTo(Scenes.Kept);

        KickStarter.playerMenus.CreateEventSystem();
        KickStarter.sceneChanger.OnInitPersistentEngine();
        KickStarter.runtimeInventory.OnInitPersistentEngine();
        KickStarter.saveSystem.SetInitialPlayerID();
        KickStarter.runtimeLanguages.OnInitPersistentEngine();
        // The variables are set up in two steps: they are taken from the manager here, before the
        // options and level storage initialise, and their own initialisation follows after those.
        // Keep this order when adding a manager.
        KickStarter.runtimeVariables.TransferFromManager();
        KickStarter.options.OnInitPersistentEngine();
        KickStarter.levelStorage.OnInitPersistentEngine();
        KickStarter.runtimeVariables.OnInitPersistentEngine();
        KickStarter.runtimeDocuments.OnInitPersistentEngine();
        KickStarter.runtimeObjectives.OnInitPersistentEngine();
        // False skips only the menus' own initialisation; the recalculation below runs in both
        // cases.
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
        // Set before anything else runs, so a scene start that the list itself brings about finds
        // it set and does not start the list again.
        _hasStartedOnce = true;

        KickStarter.playerMenus.ShowEnabledOnStartMenus();
        // Must come before the defaults are applied: for inputs without IDs, Upgrade sets
        // enabledOnStart to true, and SetDefaultState copies that value into isEnabled.
        ActiveInput.Upgrade();
        foreach (ActiveInput activeInput in KickStarter.settingsManager.activeInputs)
            activeInput.SetDefaultState();
        foreach (Timer timer in KickStarter.variablesManager.timers)
            timer.SetDefaultState();
        // When the game is paused at this point, the sound is left as it is, so it does not start
        // ahead of the game.
        if (gameState != GameState.Paused)
            Audio.IsPaused = false;

        ActionListAsset? onStart = KickStarter.settingsManager.actionListOnStart;
        // The menus, inputs, timers and sound have been set up by now even without a list; false
        // only tells the caller that no list was started.
        if (!onStart.Alive())
            return false;
        onStart.Interact();
        return true;
    }

    /// <summary>Lets the next scene start count as the first one again.</summary>
    public void CanGlobalOnStart() => _hasStartedOnce = false;

    public void Register(Component member) => _registry.Register(member);

    public void Unregister(Component member) => _registry.Unregister(member);

    /// <summary>Registers the objects that woke before the framework and so could not register themselves.</summary>
    public void RegisterInitialConstantIDs()
    {
        List<ConstantID> constantIDs = [];
        Scenes.FindAll(constantIDs);
        // Passes on each object found without asking whether it is registered already, which can
        // happen on a restart, so handling repeats is left to the registry.
        foreach (ConstantID constantID in constantIDs)
            Register(constantID);
    }

    /// <summary>Keeps the colliders that exist now from colliding with 3D navigation meshes.</summary>
    public void IgnoreNavMeshCollisions()
    {
        List<Collider3D> colliders = [];
        Scenes.FindAll(colliders);
        // Covers only the meshes registered and the colliders found at this moment; anything added
        // later needs another call.
        foreach (NavMeshBase navMesh in _registry.NavMeshBases)
            navMesh.IgnoreNavMeshCollisions(colliders);
    }

    public void UpdateAllMaxVolumes() => _registry.Sounds.Each(static sound => sound.SetMaxVolume());

    /// <summary>
    /// The single switches are not consulted, so the loop is still called when all of them are off.
    /// </summary>
    public bool CanRun() => !_isTLWDisabled && _registry.ActiveKickStarter.Alive();

    public bool IsTLWEnabled() => !_isTLWDisabled;

    public bool CanReceiveInput() => _switches.IsOn(GameSystem.Input);

    public bool CanInteract() => _switches.IsOn(GameSystem.Interaction);

    public bool CanInteractWithDraggables() => _switches.IsOn(GameSystem.Draggables);

    public bool MovementIsOff => !_switches.IsOn(GameSystem.Movement);

    public bool AreCamerasDisabled() => !_switches.IsOn(GameSystem.Cameras);

    public bool AreTriggersDisabled() => !_switches.IsOn(GameSystem.Triggers);

    public void SetTLWState(bool state) => _isTLWDisabled = !state;

    internal void SetAllSystemsOn() => _switches.SetAllOn();

    public void SetCursorSystem(bool state) => _switches.Set(GameSystem.Cursor, state);

    public void SetInputSystem(bool state) => _switches.Set(GameSystem.Input, state);

    public void SetMenuSystem(bool state) => _switches.Set(GameSystem.Menus, state);

    public void SetMovementSystem(bool state) => _switches.Set(GameSystem.Movement, state);

    public void SetCameraSystem(bool state) => _switches.Set(GameSystem.Cameras, state);

    public void SetTriggerSystem(bool state) => _switches.Set(GameSystem.Triggers, state);

    public void SetPlayerSystem(bool state) => _switches.Set(GameSystem.Players, state);

    public void SetInteractionSystem(bool state)
    {
        _switches.Set(GameSystem.Interaction, state);
        // Changing the switch leaves the current selection alone, so the hotspot has to be dropped
        // explicitly.
        if (!state)
            KickStarter.playerInteraction.DeselectHotspot(true);
    }

    /// <summary>When off, draggable objects keep moving but cannot be held.</summary>
    public void SetDraggableSystem(bool state)
    {
        _switches.Set(GameSystem.Draggables, state);
        // Makes the player release a held object at once; the switch by itself would not end a
        // hold that has already begun.
        if (!state)
            KickStarter.playerInput.LetGo();
    }

    /// <summary>
    /// Creates the object if there is none or if the stored one has been destroyed. Code that only
    /// wants to look at existing music should test the field instead, as SaveMainData does.
    /// </summary>
    public Music GetMusicEngine() =>
        _music.OrNull() ?? (_music = CreateSoundtrack(KickStarter.settingsManager.musicPrefabOverride, "_Music"));

    public Ambience GetAmbienceEngine() =>
        _ambience.OrNull() ?? (_ambience = CreateSoundtrack(KickStarter.settingsManager.ambiencePrefabOverride, "_Ambience"));

    public void PrepareSaveBeforeThreading()
    {
        // Reads the field and not GetMusicEngine, so that saving a game without music does not
        // create an object for it.
        _music.OrNull()?.PrepareSaveBeforeThreading();
        _ambience.OrNull()?.PrepareSaveBeforeThreading();
    }

    /// <summary>
    /// Callers must go on with the returned object: the result of each step replaces mainData and
    /// is handed to the next.
    /// </summary>
    public MainData SaveMainData(MainData mainData)
    {
        _switches.Save(mainData);
        if (_music.Alive())
            mainData = _music.SaveMainData(mainData);
        if (_ambience.Alive())
            mainData = _ambience.SaveMainData(mainData);
        return KickStarter.runtimeObjectives.SaveGlobalObjectives(mainData);
    }

    public void LoadMainData(MainData mainData)
    {
        // Sets the switches without SetInteractionSystem or SetDraggableSystem, so loading neither
        // deselects a hotspot nor releases a held object through them.
        _switches.Load(mainData);
        // The getter creates a missing engine, so saved music can be loaded even if none has
        // played in this run.
        GetMusicEngine().LoadMainData(mainData);
        GetAmbienceEngine().LoadMainData(mainData);
        KickStarter.runtimeObjectives.AssignGlobalObjectives(mainData);
    }

    public override void OnFocus(bool hasFocus) => _applicationIsInFocus = hasFocus;

    public override void OnPause(bool isPaused) => _applicationIsPaused = isPaused;

    public bool ApplicationIsInFocus() => _applicationIsInFocus;

    public bool ApplicationIsPaused() => _applicationIsPaused;

    private static T CreateSoundtrack<T>(T? template, string name)
        where T : Soundtrack, new()
    {
        if (template.Alive())
        {
            // The template is itself a T on its object, so the copy has one too and the result is
            // not null.
            T copy = template.GameObject.Copy().Get<T>()!;
            // A prefab may lack an audio source on its top object. Where there is one, it must not
            // start its clip by itself, because the soundtrack decides what plays.
            if (copy.GameObject.Get<AudioSource>() is { } source)
                source.PlayOnEnable = false;
            return copy;
        }

        GameObject soundObject = new(name);
        AudioSource audioSource = soundObject.Add<AudioSource>();
        audioSource.PlayOnEnable = false;
        audioSource.Spatial = 0;
        // Added last, so the audio source is already on the object and set up when the soundtrack
        // component arrives.
        return soundObject.Add<T>();
    }
}

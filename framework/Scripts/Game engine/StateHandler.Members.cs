namespace TLW;

/// <summary>
/// Who takes part in the frame. Members join when they are enabled, and again when they are ready: in the first scene of a run
/// many are enabled before there is anybody to register with. They leave when disabled.
/// </summary>
public partial class StateHandler
{
    private readonly MemberList<ArrowPrompt> _arrowPrompts = new();
    private readonly MemberList<DragBase> _dragBases = new();
    private readonly MemberList<Parallax2D> _parallax2Ds = new();
    private readonly MemberList<Hotspot> _hotspots = new();
    private readonly MemberList<Highlight> _highlights = new();
    private readonly MemberList<TLW_Trigger> _triggers = new();
    private readonly MemberList<_Camera> _cameras = new();
    private readonly MemberList<Sound> _sounds = new();
    private readonly MemberList<Char> _characters = new();
    private readonly MemberList<FollowSortingMap> _followSortingMaps = new();
    private readonly MemberList<SortingMap> _sortingMaps = new();
    private readonly MemberList<Container> _containers = new();

    /// <summary>The scene that the frame runs for.</summary>
    private KickStarter? _activeKickStarter;

    public MemberList<Hotspot> Hotspots => _hotspots;
    public MemberList<_Camera> Cameras => _cameras;
    public MemberList<Sound> Sounds => _sounds;
    public MemberList<Char> Characters => _characters;
    public MemberList<FollowSortingMap> FollowSortingMaps => _followSortingMaps;
    public MemberList<SortingMap> SortingMaps => _sortingMaps;
    public MemberList<Container> Containers => _containers;

    /// <summary>Finds scene objects again by the numbers that saved games know them by.</summary>
    public ConstantIDManager ConstantIDManager { get; } = new();

    public void Register(KickStarter kickStarter) => _activeKickStarter = kickStarter;
    public void Register(ArrowPrompt arrowPrompt) => _arrowPrompts.Add(arrowPrompt);
    public void Register(DragBase dragBase) => _dragBases.Add(dragBase);
    public void Register(Parallax2D parallax) => _parallax2Ds.Add(parallax);
    public void Register(Highlight highlight) => _highlights.Add(highlight);
    public void Register(TLW_Trigger trigger) => _triggers.Add(trigger);
    public void Register(_Camera camera) => _cameras.Add(camera);
    public void Register(Sound sound) => _sounds.Add(sound);
    public void Register(Char character) => _characters.Add(character);
    public void Register(SortingMap sortingMap) => _sortingMaps.Add(sortingMap);
    public void Register(Container container) => _containers.Add(container);
    public void Register(ConstantID constantID) => ConstantIDManager.Register(constantID);

    public void Register(Hotspot hotspot)
    {
        if (_hotspots.Add(hotspot) && KickStarter.eventManager.Alive()) KickStarter.eventManager.Call_OnRegisterHotspot(hotspot, true);
    }

    public void Register(FollowSortingMap followSortingMap)
    {
        _followSortingMaps.Add(followSortingMap);
        followSortingMap.UpdateSortingMap();
    }

    public void Unregister(KickStarter kickStarter)
    {
        if (_activeKickStarter == kickStarter) _activeKickStarter = null;
    }

    public void Unregister(ArrowPrompt arrowPrompt) => _arrowPrompts.Remove(arrowPrompt);
    public void Unregister(DragBase dragBase) => _dragBases.Remove(dragBase);
    public void Unregister(Parallax2D parallax) => _parallax2Ds.Remove(parallax);
    public void Unregister(Highlight highlight) => _highlights.Remove(highlight);
    public void Unregister(TLW_Trigger trigger) => _triggers.Remove(trigger);
    public void Unregister(_Camera camera) => _cameras.Remove(camera);
    public void Unregister(Sound sound) => _sounds.Remove(sound);
    public void Unregister(Char character) => _characters.Remove(character);
    public void Unregister(FollowSortingMap followSortingMap) => _followSortingMaps.Remove(followSortingMap);
    public void Unregister(SortingMap sortingMap) => _sortingMaps.Remove(sortingMap);
    public void Unregister(Container container) => _containers.Remove(container);
    public void Unregister(ConstantID constantID) => ConstantIDManager.Unregister(constantID);

    public void Unregister(Hotspot hotspot)
    {
        if (_hotspots.Remove(hotspot) && KickStarter.eventManager.Alive()) KickStarter.eventManager.Call_OnRegisterHotspot(hotspot, false);
    }

    /// <summary>Objects of a scene that wakes before the framework does have not been able to register themselves.</summary>
    public void RegisterInitialConstantIDs()
    {
        List<ConstantID> constantIDs = [];
        Scenes.FindAll(constantIDs);
        foreach (ConstantID constantID in constantIDs) Register(constantID);
    }

    public void UpdateAllMaxVolumes() => _sounds.Each(static sound => sound.SetMaxVolume());
}

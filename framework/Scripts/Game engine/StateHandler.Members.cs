/*
 * Keeps one list per kind of component, from which the frame passes, and other code through the
 * public properties, reach the scene's objects. Register and Unregister both ask ListOf for the
 * matching list, then do the extra work that some kinds need, such as announcing a hotspot.
 * Components without a list can still matter: a KickStarter becomes the active one, and a
 * ConstantID goes to the ID manager.
 */
namespace TLW;

/// <summary>The registries of the components that the frame loop updates; see <see cref="RegisteredComponent"/>.</summary>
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
    private readonly MemberList<NavMeshBase> _navMeshBases = new();
    private readonly MemberList<Container> _containers = new();
    private readonly MemberList<BackgroundCamera> _backgroundCameras = new();
    private readonly MemberList<BackgroundImage> _backgroundImages = new();

    /// <summary>The scene that the frame runs for.</summary>
    private KickStarter? _activeKickStarter;

    /// <summary>
    /// These properties hand out the live lists, not copies, so a caller sees later registrations.
    /// </summary>
    public MemberList<Hotspot> Hotspots => _hotspots;
    public MemberList<_Camera> Cameras => _cameras;
    public MemberList<Sound> Sounds => _sounds;
    public MemberList<Char> Characters => _characters;
    public MemberList<FollowSortingMap> FollowSortingMaps => _followSortingMaps;
    public MemberList<SortingMap> SortingMaps => _sortingMaps;
    public MemberList<Container> Containers => _containers;
    public MemberList<BackgroundCamera> BackgroundCameras => _backgroundCameras;
    public MemberList<BackgroundImage> BackgroundImages => _backgroundImages;

    /// <summary>Finds scene objects by constant ID.</summary>
    public ConstantIDManager ConstantIDManager { get; } = new();

    public void Register(Component member)
    {
        // False for a repeated registration and for a component without a list. The cases guarded
        // by it thus run once per stay in the list, while the unguarded ones run at every call.
        bool isNew = ListOf(member)?.Add(member) ?? false;
        switch (member)
        {
            case KickStarter kickStarter:
                // The latest one registered wins.
                _activeKickStarter = kickStarter;
                break;
            case ConstantID constantID:
                ConstantIDManager.Register(constantID);
                break;
            case Hotspot hotspot when isNew:
                EventManager.Call_OnRegisterHotspot(hotspot, true);
                break;
            case BackgroundCamera backgroundCamera when isNew:
                backgroundCamera.UpdateRect();
                break;
            // Covers a mesh that arrives after the colliders; the method below without a member
            // argument covers the colliders found at its call.
            case NavMeshBase navMesh when isNew:
                navMesh.IgnoreNavMeshCollisions();
                break;
            case FollowSortingMap follower:
                follower.UpdateSortingMap();
                break;
        }
    }

    public void Unregister(Component member)
    {
        bool wasListed = ListOf(member)?.Remove(member) ?? false;
        switch (member)
        {
            // Only the active one clears the field. If scene B registers before scene A
            // unregisters, A's departure leaves B active.
            case KickStarter when member == _activeKickStarter:
                _activeKickStarter = null;
                break;
            case ConstantID constantID:
                ConstantIDManager.Unregister(constantID);
                break;
            // Announced only if it was listed, so a second removal raises no second event.
            case Hotspot hotspot when wasListed:
                EventManager.Call_OnRegisterHotspot(hotspot, false);
                break;
        }
    }

    /// <summary>Registers the objects that woke before the framework and so could not register themselves.</summary>
    public void RegisterInitialConstantIDs()
    {
        List<ConstantID> constantIDs = [];
        Scenes.FindAll(constantIDs);
        // The search also returns IDs that have already registered, so the manager can receive the
        // same one twice.
        foreach (ConstantID constantID in constantIDs)
            Register(constantID);
    }

    /// <summary>Keeps the colliders that exist now from colliding with 3D navigation meshes.</summary>
    public void IgnoreNavMeshCollisions()
    {
        // One search of the scenes serves all meshes.
        List<Collider3D> colliders = [];
        Scenes.FindAll(colliders);
        foreach (NavMeshBase navMesh in _navMeshBases)
            navMesh.IgnoreNavMeshCollisions(colliders);
    }

    public void UpdateAllMaxVolumes() => _sounds.Each(static sound => sound.SetMaxVolume());

    /// <summary>
    /// The first matching type decides, so a component enters at most one list. A new kind needs an
    /// arm here besides its field: without one it yields null, and Register passes over the list
    /// without an error.
    /// </summary>
    private IMemberList? ListOf(Component member) =>
        member switch
        {
            ArrowPrompt => _arrowPrompts,
            DragBase => _dragBases,
            Parallax2D => _parallax2Ds,
            Hotspot => _hotspots,
            Highlight => _highlights,
            TLW_Trigger => _triggers,
            _Camera => _cameras,
            Sound => _sounds,
            Char => _characters,
            FollowSortingMap => _followSortingMaps,
            SortingMap => _sortingMaps,
            NavMeshBase => _navMeshBases,
            Container => _containers,
            BackgroundCamera => _backgroundCameras,
            BackgroundImage => _backgroundImages,
            _ => null,
        };
}

/*
 * Sorts enabled components into lists by type, which the frame loop then walks. Register and
 * Unregister both find the list through ListOf and then do what the type needs besides: announce a
 * hotspot, track the scene's hub, or hand a constant ID to its own manager. Calls may repeat,
 * since the results of Add and Remove tell whether anything changed.
 */
namespace TLW;

/// <summary>The enabled components that the framework updates or looks up, by type; see <see cref="RegisteredComponent"/>.</summary>
internal sealed class ComponentRegistry
{
    public MemberList<ArrowPrompt> ArrowPrompts { get; } = new();
    public MemberList<DragBase> DragBases { get; } = new();
    public MemberList<Parallax2D> Parallax2Ds { get; } = new();
    public MemberList<Hotspot> Hotspots { get; } = new();
    public MemberList<Highlight> Highlights { get; } = new();
    public MemberList<TLW_Trigger> Triggers { get; } = new();
    public MemberList<_Camera> Cameras { get; } = new();
    public MemberList<Sound> Sounds { get; } = new();
    public MemberList<Char> Characters { get; } = new();
    public MemberList<FollowSortingMap> FollowSortingMaps { get; } = new();
    public MemberList<SortingMap> SortingMaps { get; } = new();
    public MemberList<NavMeshBase> NavMeshBases { get; } = new();
    public MemberList<Container> Containers { get; } = new();
    public MemberList<BackgroundCamera> BackgroundCameras { get; } = new();
    public MemberList<BackgroundImage> BackgroundImages { get; } = new();
    public ConstantIDManager ConstantIDs { get; } = new();

    /// <summary>The hub of the scene that the frame loop runs for.</summary>
    public KickStarter? ActiveKickStarter { get; private set; }

    public void Register(Component member)
    {
        // False for a member that Add did not accept as new, and for a type that has no list.
        bool isNew = ListOf(member)?.Add(member) ?? false;
        switch (member)
        {
            // The hub has no list; the one registered last becomes the active one.
            case KickStarter kickStarter:
                ActiveKickStarter = kickStarter;
                break;
            case ConstantID constantID:
                ConstantIDs.Register(constantID);
                break;
            // Without the test for a new member, registering a listed hotspot again would announce
            // it twice.
            case Hotspot hotspot when isNew:
                EventManager.Call_OnRegisterHotspot(hotspot, true);
                break;
            case BackgroundCamera backgroundCamera when isNew:
                backgroundCamera.UpdateRect();
                break;
            case NavMeshBase navMesh when isNew:
                navMesh.IgnoreNavMeshCollisions();
                break;
            // Has no such test, so a follower looks up its sorting map again at a repeated
            // registration too.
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
            // The comparison matters if a new hub registers before the old one leaves: the old one
            // is then no longer active, and its departure must not clear the new one.
            case KickStarter when member == ActiveKickStarter:
                ActiveKickStarter = null;
                break;
            case ConstantID constantID:
                ConstantIDs.Unregister(constantID);
                break;
            case Hotspot hotspot when wasListed:
                EventManager.Call_OnRegisterHotspot(hotspot, false);
                break;
        }
    }

    /// <summary>
    /// The first matching arm wins, so a subclass lands in the list of its base type. A new listed
    /// type needs an arm here as well as a property, or its members are silently skipped.
    /// </summary>
    private IMemberList? ListOf(Component member) =>
        member switch
        {
            ArrowPrompt => ArrowPrompts,
            DragBase => DragBases,
            Parallax2D => Parallax2Ds,
            Hotspot => Hotspots,
            Highlight => Highlights,
            TLW_Trigger => Triggers,
            _Camera => Cameras,
            Sound => Sounds,
            Char => Characters,
            FollowSortingMap => FollowSortingMaps,
            SortingMap => SortingMaps,
            NavMeshBase => NavMeshBases,
            Container => Containers,
            BackgroundCamera => BackgroundCameras,
            BackgroundImage => BackgroundImages,
            _ => null,
        };
}

namespace TLW;

/// <summary>
/// Sets the draw order of its object and children from a sorting map, by position. A character has it on its sprite child,
/// because it also shifts its object slightly in depth.
/// </summary>
public class FollowSortingMap : RegisteredComponent
{
    /// <summary>While set, the map does not change the sorting.</summary>
    public bool lockSorting;
    public bool affectChildren = true;

    /// <summary>Follows the scene's own map, and not <see cref="customSortingMap"/>.</summary>
    public bool followSortingMap = true;
    public SortingMap? customSortingMap;

    /// <summary>Adds the renderers' original orders to the map's.</summary>
    public bool offsetOriginal;

    private readonly List<Renderer> _renderers = [];
    private readonly List<int> _offsets = [];

    // As the renderers, or the group, were before a map or a lock sorted them
    private readonly List<(int Order, string Layer)> _ownSorting = [];
    private bool _isOutdated; // the present sorting comes from a lock, or from a map that is gone
    private SortingGroup? _sortingGroup;
    private SortingMap? _sortingMap;
    private Vector3 _originalPosition;

    public int SortingOrder { get; private set; }
    public string SortingLayer { get; private set; } = "";

    /// <summary>Its rank among the followers in the same area; 0 is in front.</summary>
    public int SharedDepth { get; private set; }

    public override void OnWake()
    {
        if (KickStarter.settingsManager.IsInLoadingScene())
            return;
        FindRenderers();
        if (GameObject.Get<Char>() != null)
        {
            TLWDebug.LogWarning(
                $"The 'Follow Sorting Map' component attached to the character '{GameObject.Name} is on the character's root - it should instead be placed on their sprite child.  To prevent movement locking, the Follow Sorting Map has been disabled.",
                this
            );
            Enabled = false;
        }
        _originalPosition = Transform.LocalPosition;
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnInitialiseScene += OnInitialiseScene;
    }

    public override void OnReady()
    {
        if (KickStarter.settingsManager.IsInLoadingScene())
            return;
        base.OnReady();
        SetOriginalOffsets();
        if (GetSortingMap() == null)
            TLWDebug.Log($"{GameObject.Name} cannot find Sorting Map to follow!", this);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnInitialiseScene -= OnInitialiseScene;
    }

    public override void OnLate()
    {
        if (lockSorting)
            return;
        if (_isOutdated)
            RestoreOwnSorting();
        if (!_sortingMap.Alive() || !_sortingMap.affectSorting)
            return;
        if (_sortingMap.GetArea(Transform.Position) is not { } area)
            return;

        KeepOwnSorting();
        if (_sortingMap.mapType == SortingMapType.SortingLayer)
        {
            SortingLayer = area.layer;
            ApplyLayer(area.layer);
            if (!_sortingGroup.Alive())
                ApplyOrder(0);
        }
        else
        {
            SortingOrder = area.order;
            ApplyOrder(area.order);
        }
    }

    public SortingMap? GetSortingMap() => !followSortingMap && customSortingMap.Alive() ? customSortingMap : _sortingMap.OrNull();

    /// <summary>Follows another map; null means the scene's.</summary>
    public void SetSortingMap(SortingMap? map)
    {
        followSortingMap = !map.Alive() || map == KickStarter.sceneSettings.sortingMap;
        customSortingMap = followSortingMap ? null : map;
        UpdateSortingMap();
    }

    /// <summary>Looks up the map that it should now follow. A map of its own stays behind in its scene.</summary>
    public void UpdateSortingMap()
    {
        if (customSortingMap is { } ownMap && !ownMap.Alive())
        {
            customSortingMap = null;
            followSortingMap = true;
        }
        _isOutdated |= _sortingMap is { } formerMap && !formerMap.Alive();
        _sortingMap = followSortingMap ? KickStarter.Optional.sceneSettings?.sortingMap : customSortingMap;
    }

    public void LockSortingOrder(int order)
    {
        BeginLock();
        if (_sortingGroup.Alive())
            _sortingGroup.Order = order;
        else
            foreach (Renderer renderer in _renderers)
                renderer.Order = order;
    }

    public void LockSortingLayer(string layer)
    {
        BeginLock();
        ApplyLayer(layer);
    }

    /// <summary>The scale factor at this position; 0 if the map does not affect scale.</summary>
    public float GetLocalScale() =>
        _sortingMap is { affectScale: true } map && map.Alive() ? map.GetScale(Transform.Position) / 100 : 0;

    /// <summary>The speed factor at this position.</summary>
    public float GetLocalSpeed() =>
        _sortingMap is { affectSpeed: true } map && map.Alive() ? map.GetScale(Transform.Position) / 100 : 1;

    /// <summary>Shifts the object away from the viewer by its rank in the area.</summary>
    public void SetDepth(int depth)
    {
        SharedDepth = depth;
        Transform.LocalPosition = _originalPosition;
        if (depth == 0)
            return;
        Vector3 away = SceneSettings.IsTopDown() ? -Vector3.UnitY : Vector3.UnitZ;
        Transform.Position += away * (KickStarter.sceneSettings.sharedLayerSeparationDistance * depth);
    }

    private void OnInitialiseScene()
    {
        UpdateSortingMap();
        SetOriginalOffsets();
    }

    /// <summary>With a sorting group, only the group is sorted.</summary>
    private void FindRenderers()
    {
        _sortingGroup = GameObject.Get<SortingGroup>(Scope.AllChildren);
        if (_sortingGroup != null)
            return;

        GameObject.GetAll(_renderers, affectChildren ? Scope.AllChildren : Scope.Self);
        if (_renderers.Count == 0 && !affectChildren)
        {
            TLWDebug.LogWarning($"FollowSortingMap on {GameObject.Name} must be attached alongside a Renderer component.", this);
        }
    }

    private void SetOriginalOffsets()
    {
        if (!offsetOriginal || _offsets.Count > 0)
            return;
        foreach (Renderer renderer in _renderers)
            _offsets.Add(renderer.Order);
    }

    private void BeginLock()
    {
        KeepOwnSorting();
        _isOutdated = true;
        lockSorting = true;
    }

    private void KeepOwnSorting()
    {
        if (_ownSorting.Count > 0)
            return;
        if (_sortingGroup.Alive())
            _ownSorting.Add((_sortingGroup.Order, _sortingGroup.SortingLayer));
        else
            foreach (Renderer renderer in _renderers)
                _ownSorting.Add((renderer.Order, renderer.SortingLayer));
    }

    private void RestoreOwnSorting()
    {
        for (int i = 0; i < _ownSorting.Count; i++)
        {
            if (_sortingGroup.Alive())
            {
                _sortingGroup.Order = _ownSorting[i].Order;
                _sortingGroup.SortingLayer = _ownSorting[i].Layer;
            }
            else if (i < _renderers.Count)
            {
                _renderers[i].Order = _ownSorting[i].Order;
                _renderers[i].SortingLayer = _ownSorting[i].Layer;
            }
        }
        _ownSorting.Clear();
        _isOutdated = false;
    }

    private void ApplyLayer(string layer)
    {
        if (_sortingGroup.Alive())
            _sortingGroup.SortingLayer = layer;
        else
            foreach (Renderer renderer in _renderers)
                renderer.SortingLayer = layer;
    }

    private void ApplyOrder(int order)
    {
        if (_sortingGroup.Alive())
            _sortingGroup.Order = order;
        else
            for (int i = 0; i < _renderers.Count; i++)
                _renderers[i].Order = i < _offsets.Count ? order + _offsets[i] : order;
    }
}

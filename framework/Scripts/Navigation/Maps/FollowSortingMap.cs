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

    // As the renderers, or the group, had them before a map or a lock changed them
    private readonly List<int> _ownOrders = [];
    private readonly List<string> _ownLayers = [];
    private SortingMap? _sorter; // the map that changed them; null for a lock
    private SortingGroup? _sortingGroup;
    private SortingMap? _sortingMap;
    private Vector3 _originalPosition;

    public int SortingOrder { get; private set; }
    public string SortingLayer { get; private set; } = "";

    /// <summary>Its rank among the followers in the same area; 0 is in front.</summary>
    public int SharedDepth { get; private set; }

    /// <summary>With a sorting group, only the group is sorted.</summary>
    private int SortedCount => _sortingGroup.Alive() ? 1 : _renderers.Count;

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
        if (!_sorter.Alive())
            RestoreOwnSorting();
        if (!_sortingMap.Alive() || !_sortingMap.affectSorting)
            return;
        if (_sortingMap.GetArea(Transform.Position) is not { } area)
            return;

        _sorter = _sortingMap;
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
        _sortingMap = followSortingMap ? KickStarter.Optional.sceneSettings?.sortingMap : customSortingMap;
    }

    public void LockSortingOrder(int order)
    {
        lockSorting = true;
        _sorter = null;
        ApplyOrder(order, addsOffsets: false);
    }

    public void LockSortingLayer(string layer)
    {
        lockSorting = true;
        _sorter = null;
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

    private void ApplyLayer(string layer)
    {
        bool isFirst = _ownLayers.Count == 0;
        for (int i = 0; i < SortedCount; i++)
        {
            if (isFirst)
                _ownLayers.Add(_sortingGroup.OrNull()?.SortingLayer ?? _renderers[i].SortingLayer);
            SetLayer(i, layer);
        }
    }

    private void ApplyOrder(int order, bool addsOffsets = true)
    {
        bool isFirst = _ownOrders.Count == 0;
        for (int i = 0; i < SortedCount; i++)
        {
            if (isFirst)
                _ownOrders.Add(_sortingGroup.OrNull()?.Order ?? _renderers[i].Order);
            SetOrder(i, addsOffsets && i < _offsets.Count ? order + _offsets[i] : order);
        }
    }

    private void RestoreOwnSorting()
    {
        for (int i = 0; i < _ownLayers.Count; i++)
            SetLayer(i, _ownLayers[i]);
        for (int i = 0; i < _ownOrders.Count; i++)
            SetOrder(i, _ownOrders[i]);
        _ownLayers.Clear();
        _ownOrders.Clear();
    }

    private void SetLayer(int i, string layer)
    {
        if (_sortingGroup.Alive())
            _sortingGroup.SortingLayer = layer;
        else if (i < _renderers.Count)
            _renderers[i].SortingLayer = layer;
    }

    private void SetOrder(int i, int order)
    {
        if (_sortingGroup.Alive())
            _sortingGroup.Order = order;
        else if (i < _renderers.Count)
            _renderers[i].Order = order;
    }
}

/*
 * Tracks which hotspots lie within a player's trigger volume and decides which one an interaction
 * should use. Contacts, or a script calling the add and remove methods, fill one list, and the
 * input read in _Update moves an index through it. GetSelected then resolves either the remembered
 * nearest hotspot or the indexed one, dropping entries that can no longer be selected. Whenever
 * the list changes, listeners get to replace it.
 */
namespace TLW;

/// <summary>Whether a detector fills its list from trigger contacts or leaves that to a script.</summary>
public enum HotspotGatherMode
{
    TriggerDetection,
    CustomScript,
}

/// <summary>A trigger volume on a player that collects the hotspots it overlaps, for detection by vicinity.</summary>
public class DetectHotspots : Component
{
    private const float CycleAxisThreshold = 0.1f;

    public HotspotGatherMode gatherMode;

    /// <summary>
    /// Replaced by whatever the modify event's listeners return, or by an empty list if that is
    /// null, so don't hold a reference to it across a change.
    /// </summary>
    private List<Hotspot> _hotspots = [];
    private Hotspot? _nearestHotspot;
    /// <summary>
    /// Index into _hotspots. Removals don't adjust it, so it can be out of range until GetCycled
    /// clamps it.
    /// </summary>
    private int _selected;

    public Hotspot? NearestHotspot => _nearestHotspot.OrNull();

    public override void OnEnable()
    {
        EventManager.OnInitialiseScene += OnInitialiseScene;
        // A hotspot that unregisters is dropped here, without waiting for an Ended contact.
        EventManager.OnUnregisterHotspot += ForceRemoveHotspot;
    }

    public override void OnDisable()
    {
        EventManager.OnInitialiseScene -= OnInitialiseScene;
        EventManager.OnUnregisterHotspot -= ForceRemoveHotspot;
    }

    public override void OnReady()
    {
        if (KickStarter.Optional.settingsManager is not { } settings)
            return;
        if (gatherMode == HotspotGatherMode.TriggerDetection && GameObject.Layer == HotspotLayers.Active)
        {
            TLWDebug.LogWarning(
                $"The HotspotDetector's layer, {settings.hotspotLayer}, is the same used by Hotspots, and will prevent Hotspots from being properly detected. It should be moved to the Ignore Raycast layer.",
                GameObject
            );
        }
    }

    public override void OnContact(in Contact contact)
    {
        if (gatherMode != HotspotGatherMode.TriggerDetection || contact.Other.GameObject.Get<Hotspot>() is not { } hotspot)
            return;

        if (contact.Phase == ContactPhase.Ended)
        {
            if (IsActivePlayer())
                ForceRemoveHotspot(hotspot);
        }
        else if (hotspot.PlayerIsWithinBoundary() && IsLayerCorrect(hotspot.GameObject.Layer, true))
        {
            // Both distances are measured at the moment of contact, and a tie goes to the hotspot
            // in this contact.
            if (!_nearestHotspot.Alive() || GetSquaredDistance(hotspot) <= GetSquaredDistance(_nearestHotspot))
                _nearestHotspot = hotspot;
            AddHotspot(hotspot);
        }
    }

    /// <summary>Reads the cycling inputs; called from the player's update.</summary>
    public void _Update()
    {
        // A camera limit turns a hotspot off by moving its layer only, without calling
        // ForceRemoveHotspot, so the reference is dropped here, even outside gameplay.
        if (NearestHotspot is { IsOnDeactivatedLayer: true })
            _nearestHotspot = null;
        if (KickStarter.Optional.stateHandler?.IsInGameplay() != true || !IsActivePlayer())
            return;

        PlayerInput input = KickStarter.playerInput;
        if (input.InputGetButtonDown("CycleHotspotsLeft"))
            CycleHotspots(false);
        else if (input.InputGetButtonDown("CycleHotspotsRight"))
            CycleHotspots(true);
        else if (input.InputGetAxis("CycleHotspots") is var axis && MathF.Abs(axis) > CycleAxisThreshold)
            CycleHotspots(axis > 0);
    }

    public void AddHotspot(Hotspot? hotspot)
    {
        if (!hotspot.Alive() || _hotspots.Contains(hotspot))
            return;
        _hotspots.Add(hotspot);
        RaiseModifyEvent();
    }

    public void RemoveHotspot(Hotspot? hotspot)
    {
        // Tests for null rather than Alive, because GetNearest passes entries that are no longer
        // alive and they must still be removed.
        if (hotspot is not null && _hotspots.Remove(hotspot))
            RaiseModifyEvent();
    }

    /// <summary>Removes the hotspot, forgets it as the nearest one and turns its highlight off.</summary>
    public void ForceRemoveHotspot(Hotspot? hotspot)
    {
        if (_nearestHotspot == hotspot)
            _nearestHotspot = null;
        RemoveHotspot(hotspot);
        hotspot?.highlight.OrNull()?.HighlightOff();
    }

    public bool IsHotspotInTrigger(Hotspot hotspot) => _hotspots.Contains(hotspot);

    public Hotspot[] GetAllDetectedHotspots() => [.. _hotspots];

    /// <summary>The hotspot to interact with. Null with <see cref="HotspotsInVicinity.ShowAll"/>, where the cursor chooses.</summary>
    public Hotspot? GetSelected()
    {
        // GetCycled relies on this: with an empty list its clamp would have a maximum of -1, below
        // the minimum, and throw.
        if (_hotspots.Count == 0)
            return null;
        return KickStarter.settingsManager.hotspotsInVicinity switch
        {
            HotspotsInVicinity.NearestOnly => GetNearest(),
            HotspotsInVicinity.CycleMultiple => GetCycled(),
            _ => null,
        };
    }

    public void HighlightAll()
    {
        // By index: a highlight's events may change the list.
        for (int i = 0; i < _hotspots.Count; i++)
            _hotspots[i].highlight.OrNull()?.HighlightOn();
    }

    public void CycleHotspots(bool goForward)
    {
        // Wraps at both ends: with three hotspots, 2 goes forward to 0 and 0 goes back to 2. On an
        // empty list, going back leaves -1, which GetCycled later clamps to 0.
        _selected += goForward ? 1 : -1;
        if (_selected >= _hotspots.Count)
            _selected = 0;
        else if (_selected < 0)
            _selected = _hotspots.Count - 1;
    }

    /// <summary>
    /// Detection passes distantToo because Hotspot.UpdateProximity keeps undetected hotspots on the
    /// distant layer and makes them active only once they are in this list.
    /// </summary>
    public bool IsLayerCorrect(int layer, bool distantToo = false) =>
        layer == HotspotLayers.Active || (distantToo && layer == HotspotLayers.Distant);

    /// <summary>
    /// Without player switching, or without settings, every detector counts as active.
    /// </summary>
    public bool IsActivePlayer() =>
        KickStarter.Optional.settingsManager is not { playerSwitching: PlayerSwitching.Allow }
        || KickStarter.player?.hotspotDetector == this;

    private void OnInitialiseScene()
    {
        _hotspots.Clear();
        RaiseModifyEvent();
        _selected = 0;
    }

    private Hotspot? GetNearest()
    {
        if (IsSelectable(_nearestHotspot))
            return _nearestHotspot;

        _nearestHotspot = null;
        // Prunes at most one dead entry per call; when Find gets none, RemoveHotspot ignores the
        // null.
        RemoveHotspot(_hotspots.Find(static hotspot => !hotspot.Alive()));
        return null;
    }

    private Hotspot? GetCycled()
    {
        _selected = Math.Clamp(_selected, 0, _hotspots.Count - 1);
        Hotspot hotspot = _hotspots[_selected];
        if (IsSelectable(hotspot))
            return hotspot;

        if (_nearestHotspot == hotspot)
            _nearestHotspot = null;
        // The index stays put, so the next call tries the entry that moved into this place, or the
        // new last one: with index 2 of three removed, the clamp gives 1.
        RemoveHotspot(hotspot);
        return null;
    }

    private bool IsSelectable(Hotspot? hotspot) => hotspot.Alive() && IsLayerCorrect(hotspot.GameObject.Layer);

    private float GetSquaredDistance(Hotspot hotspot) => Vector3.DistanceSquared(Transform.Position, hotspot.Transform.Position);

    /// <summary>Lets a listener filter or reorder the list.</summary>
    private void RaiseModifyEvent() => _hotspots = EventManager.Call_OnModifyHotspotDetectorCollection(this, _hotspots) ?? [];
}

namespace TLW;

/// <summary>Hotspot detection: by a raycast under the cursor, by the player's vicinity, or as a script has set it.</summary>
internal sealed class HotspotFinder
{
    private const int MaxRaycastHits = 5;

    private readonly Hit2D[] _hits = new Hit2D[MaxRaycastHits];
    private bool _hasWarnedOfMissingDetector;

    /// <summary>The result with <see cref="HotspotDetection.CustomScript"/>.</summary>
    public Hotspot? ManualHotspot { get; set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static int HotspotLayerMask => Layers.Mask(HotspotLayers.Active);

    /// <summary>Whether the front-most collider under the cursor belongs to a hotspot, usable or not.</summary>
    public static bool IsAnyUnderCursor()
    {
        // Not built yet: the 3D raycasts for hotspots and draggables.
        if (!SceneSettings.IsFerrow2D() || GetCursorPoint() is not { } point)
            return false;
        Hit2D hit = FerrowVersionHandler.Perform2DRaycast(point, Vector2.Zero, Settings.hotspotRaycastLength, HotspotLayerMask);
        return hit.Collider?.GameObject.Get<Hotspot>() is not null;
    }

    /// <summary>The hotspot that should be active in this frame.</summary>
    public Hotspot? CheckForHotspots()
    {
        PlayerInput input = KickStarter.playerInput;
        if (!input.mouseIsOnScreen || input.dragState == DragState._Camera)
            return null;
        if (Settings.InventoryDragDrop && input.mousePosition == Vector2.Zero)
            return null;

        return Settings.hotspotDetection switch
        {
            HotspotDetection.CustomScript => ManualHotspot.OrNull(),
            HotspotDetection.PlayerVicinity => CheckHotspotValid(FindInVicinity()),
            _ => CheckHotspotValid(FindUnderCursor()),
        };
    }

    private Hotspot? FindInVicinity()
    {
        if (RequireDetector() is not { } detector)
            return null;

        bool isSteered = Settings.movementMethod == MovementMethod.Direct || Settings.IsInFirstPerson();
        if (isSteered && Settings.hotspotsInVicinity != HotspotsInVicinity.ShowAll)
            return detector.GetSelected();

        if (isSteered || Settings.highlightAllHotspotsInVicinity)
            detector.HighlightAll();
        return FindUnderCursor() is { } hotspot && detector.IsHotspotInTrigger(hotspot) ? hotspot : null;
    }

    private DetectHotspots? RequireDetector()
    {
        DetectHotspots? detector = KickStarter.player?.hotspotDetector.OrNull();
        if (detector is null && !_hasWarnedOfMissingDetector)
        {
            TLWDebug.LogWarning(
                "Both a Player and a Hotspot Detector on that Player are required for Hotspots to be detected by 'Player Vicinity'"
            );
        }
        _hasWarnedOfMissingDetector = detector is null;
        return detector;
    }

    private Hotspot? FindUnderCursor()
    {
        // Not built yet: the 3D raycast from the camera through the cursor.
        if (!SceneSettings.IsFerrow2D() || GetCursorPoint() is not { } point)
            return null;

        int count = FerrowVersionHandler.Perform2DRaycasts(
            _hits,
            point,
            Vector2.Zero,
            Settings.hotspotRaycastLength,
            HotspotLayerMask
        );
        if (count == 0)
            return null;

        Collider2D chosen = _hits[0].Collider;
        if (Settings.selectLowestOverlappingHotspot)
        {
            foreach (Hit2D hit in _hits.AsSpan(0, count))
            {
                if (hit.Collider.Transform.Position.Y < chosen.Transform.Position.Y)
                    chosen = hit.Collider;
            }
        }
        return chosen.GameObject.Get<Hotspot>();
    }

    private static Vector2? GetCursorPoint()
    {
        if (KickStarter.CameraMain is not { } camera)
            return null;
        float depth = camera.IsOrthographic ? 0 : -camera.Transform.Position.Z;
        return camera.ScreenToWorld(new Vector3(KickStarter.playerInput.mousePosition, depth)).AsVector2();
    }

    private static Hotspot? CheckHotspotValid(Hotspot? hotspot)
    {
        if (!hotspot.Alive() || !hotspot.Enabled || !hotspot.PlayerIsWithinBoundary())
            return null;

        InvInstance? item = KickStarter.runtimeInventory.SelectedInstance;
        bool needsItemInteraction = Settings.AutoDisableUnhandledHotspots && InvInstance.IsValid(item);
        return needsItemInteraction && !hotspot.HasInventoryInteraction(item) ? null : hotspot;
    }
}

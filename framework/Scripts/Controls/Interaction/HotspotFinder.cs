/*
 * Finds the hotspot for the cursor without changing the selection. CheckForHotspots picks the
 * method by the detection setting, and CheckHotspotValid then rejects what the player cannot use
 * now. The cursor search has a 3D form, which takes the first collider on a ray, and a 2D form,
 * which collects the colliders at a point. Vicinity detection builds on the same search but
 * narrows it to the player's detector. The hit buffers are reused, so only the entries up to the
 * returned count belong to the latest query.
 */
namespace TLW;

/// <summary>Hotspot detection: by a raycast under the cursor, by the player's vicinity, or as a script has set it.</summary>
internal sealed class HotspotFinder
{
    private const int MaxRaycastHits = 5;

    private readonly Hit2D[] _hits = new Hit2D[MaxRaycastHits];
    private readonly Hit3D[] _hits3D = new Hit3D[32];
    /// <summary>
    /// Keeps the warning from being logged at each call while the detector is missing.
    /// </summary>
    private bool _hasWarnedOfMissingDetector;

    /// <summary>The result with <see cref="HotspotDetection.CustomScript"/>.</summary>
    public Hotspot? ManualHotspot { get; set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static int HotspotLayerMask => Layers.Mask(HotspotLayers.Active);

    /// <summary>
    /// Null without a main camera, in which case the 3D searches find nothing.
    /// </summary>
    private static Ray? CursorRay => KickStarter.CameraMain?.RayAt(KickStarter.playerInput.mousePosition);

    /// <summary>The first 3D collider on the hotspot layer under the cursor.</summary>
    public static bool RaycastCursor(float length, out Hit3D hit)
    {
        hit = default;
        return CursorRay is { } ray && Physics3D.First(ray, length, HotspotLayerMask, out hit);
    }

    /// <summary>Whether the cursor is over a hotspot, usable or not, or in a 3D scene over a draggable.</summary>
    public bool IsAnyUnderCursor()
    {
        if (!SceneSettings.IsFerrow2D())
            return IsAnyHotspotOnCursorRay() || IsDraggableUnderCursor();
        if (GetCursorPoint() is not { } point)
            return false;
        // The direction is zero, so the cast tests just the point under the cursor.
        Hit2D hit = FerrowVersionHandler.Perform2DRaycast(point, Vector2.Zero, Settings.hotspotRaycastLength, HotspotLayerMask);
        return hit.Collider?.GameObject.Get<Hotspot>() is not null;
    }

    /// <summary>The hotspot that should be active in this frame.</summary>
    public Hotspot? CheckForHotspots()
    {
        PlayerInput input = KickStarter.playerInput;
        // Null here makes the caller drop its selection, so no hotspot stays active while the
        // camera is dragged or the mouse is off the screen.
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

    private static bool IsDraggableUnderCursor() =>
        RaycastCursor(Settings.moveableRaycastLength, out Hit3D hit) && DragBase.Of(hit.Collider) is not null;

    private bool IsAnyHotspotOnCursorRay()
    {
        int count = CursorRay is { } ray ? Physics3D.All(ray, Settings.hotspotRaycastLength, HotspotLayerMask, _hits3D) : 0;
        foreach (Hit3D hit in _hits3D.AsSpan(0, count))
        {
            // The loop goes on past colliders without a Hotspot and past hotspots out of bounds,
            // so a reachable one behind them still counts.
            if (hit.Collider.GameObject.Get<Hotspot>()?.PlayerIsWithinBoundary() == true)
                return true;
        }
        return false;
    }

    private Hotspot? FindInVicinity()
    {
        if (RequireDetector() is not { } detector)
            return null;

        bool isSteered = Settings.movementMethod == MovementMethod.Direct || Settings.IsInFirstPerson();
        // A directly steered or first-person player gets the detector's own pick, and the cursor
        // plays no part.
        if (isSteered && Settings.hotspotsInVicinity != HotspotsInVicinity.ShowAll)
            return detector.GetSelected();

        if (isSteered || Settings.highlightAllHotspotsInVicinity)
            detector.HighlightAll();
        // With highlighting, all hotspots nearby light up, but only the one under the cursor can
        // be chosen, and only if it is inside the detector's trigger.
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
        // Once a detector is found the flag falls back to false, so losing it later is reported
        // again, once.
        _hasWarnedOfMissingDetector = detector is null;
        return detector;
    }

    private Hotspot? FindUnderCursor()
    {
        // Only the nearest collider is looked at. If it carries no Hotspot the result is null,
        // even if a hotspot lies behind it.
        if (!SceneSettings.IsFerrow2D())
            return RaycastCursor(Settings.hotspotRaycastLength, out Hit3D nearest)
                ? nearest.Collider.GameObject.Get<Hotspot>()
                : null;
        if (GetCursorPoint() is not { } point)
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
        // Compares the objects' positions, not the edges of their colliders. Heights of 2, 0.5 and
        // 1 choose the one at 0.5, and a tie keeps the earlier hit.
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
        // A perspective camera at z = -10 gets a depth of 10, which puts the point on the plane z
        // = 0. An orthographic camera's x and y do not depend on the depth.
        float depth = camera.IsOrthographic ? 0 : -camera.Transform.Position.Z;
        return camera.ScreenToWorld(new Vector3(KickStarter.playerInput.mousePosition, depth)).AsVector2();
    }

    private static Hotspot? CheckHotspotValid(Hotspot? hotspot)
    {
        // Alive comes first because the other two checks read the hotspot, which may be null.
        if (!hotspot.Alive() || !hotspot.Enabled || !hotspot.PlayerIsWithinBoundary())
            return null;

        InvInstance? item = KickStarter.runtimeInventory.SelectedInstance;
        // With this setting a hotspot that has no interaction for the selected item is treated as
        // if it were not there. Without a valid item the setting has no effect.
        bool needsItemInteraction = Settings.AutoDisableUnhandledHotspots && InvInstance.IsValid(item);
        return needsItemInteraction && !hotspot.HasInventoryInteraction(item) ? null : hotspot;
    }
}

namespace TLW;

/// <summary>Finds the point of the scene that a click means, by 2D or 3D raycasts under and around the cursor.</summary>
internal static class ClickRaycast
{
    /// <summary>The directions in which to search for a walkable point around a click that missed.</summary>
    private static readonly Vector2[] _around =
    [
        new(0, 1),
        new(0, -1),
        new(-1, 0),
        new(1, 0),
        new(-1, -1),
        new(1, -1),
        new(-1, 1),
        new(1, 1),
    ];

    public static int NavMeshMask => Layers.Mask(Layers.Find(Settings.navMeshLayer));

    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>The scene point under a screen position, found by the kind of raycast that the scene's navigation works with.</summary>
    public static Vector3? FindPoint(Vector2 screenPosition, int layerMask) => Raycast(screenPosition, layerMask)?.Point;

    /// <summary>The walkable point under the cursor, or else one near it.</summary>
    public static Vector3? FindWalkablePoint(Vector2 cursor, int layerMask) =>
        SceneSettings.IsFerrow2D() ? SearchForNavMesh2D(cursor) : SearchAround(cursor, layerMask, RaycastNavMesh);

    /// <summary>The point of the scene under the cursor, or else one near it, whether walkable or not.</summary>
    public static Vector3? FindPointNear(Vector2 cursor, int layerMask) => SearchAround(cursor, layerMask, FindPoint);

    /// <summary>The walkable point under a screen position, unless something else is in front of it.</summary>
    private static Vector3? RaycastNavMesh(Vector2 screenPosition, int layerMask)
    {
        bool isOffScreen =
            screenPosition.X < 0
            || screenPosition.Y < 0
            || screenPosition.X > TLWScreen.width
            || screenPosition.Y > TLWScreen.height;
        if ((isOffScreen && Settings.ignoreOffScreenNavMesh) || Raycast(screenPosition, layerMask) is not { } hit)
            return null;
        return hit.Object.Layer == Layers.Find(Settings.navMeshLayer) ? hit.Point : null;
    }

    private static Vector3? SearchForNavMesh2D(Vector2 cursor)
    {
        bool searchesBelow = Settings.navMeshSearchDirection == NavMeshSearchDirection.StraightDownFromCursor;
        NavigationMesh? navMesh = KickStarter.sceneSettings.navMesh.OrNull();
        if (!searchesBelow && navMesh is { PolygonCollider2Ds.Length: > 0 } && KickStarter.CameraMain is { } camera)
        {
            Vector3 point = GetWorldPoint(camera, cursor, navMesh.Transform.Position.Z);
            return new Vector3(navMesh.GetNearestPoint(point.AsVector2()), 0);
        }

        int walkable = NavMeshMask;
        Vector3? found = Raycast2D(cursor, Vector2.Zero, walkable)?.Point;
        if (found != null || Settings.walkableClickRange * TLWScreen.height <= 1)
            return found;

        if (searchesBelow)
            found = Raycast2D(cursor, -Vector2.UnitY, walkable)?.Point;
        for (int i = 0; i < _around.Length && found == null; i++)
            found = Raycast2D(cursor, _around[i], walkable)?.Point;
        return found;
    }

    private static (Vector3 Point, GameObject Object)? Raycast(Vector2 screenPosition, int layerMask)
    {
        if (KickStarter.navigationManager.Is2D())
            return Raycast2D(screenPosition, Vector2.Zero, layerMask);
        if (KickStarter.CameraMain is not { } camera)
            return null;
        bool isHit = Physics3D.First(camera.RayAt(screenPosition), Settings.navMeshRaycastLength, layerMask, out Hit3D hit);
        return isHit ? (hit.Point, hit.Collider.GameObject) : null;
    }

    /// <summary>A 2D raycast from under a screen position; without a direction it tests that very point.</summary>
    private static (Vector3 Point, GameObject Object)? Raycast2D(Vector2 screenPosition, Vector2 direction, int layerMask)
    {
        if (KickStarter.CameraMain is not { } camera)
            return null;
        Vector3 from = GetWorldPoint(camera, screenPosition, KickStarter.player?.Transform.Position.Z ?? 0);
        Hit2D hit = FerrowVersionHandler.Perform2DRaycast(from.AsVector2(), direction, Settings.navMeshRaycastLength, layerMask);
        return hit.Collider.Alive() ? (new Vector3(hit.Point, 0), hit.Collider.GameObject) : null;
    }

    /// <summary>Probes under the cursor, then below it where the settings say so, then in growing rings around it.</summary>
    private static Vector3? SearchAround(Vector2 cursor, int layerMask, Func<Vector2, int, Vector3?> probe)
    {
        Vector3? found = probe(cursor, layerMask);
        float range = Settings.walkableClickRange * TLWScreen.height;
        float step = TLWScreen.height / 100f;
        if (Settings.navMeshSearchDirection == NavMeshSearchDirection.StraightDownFromCursor)
        {
            for (float i = 1; i < range && found == null; i += step)
                found = probe(cursor - new Vector2(0, i), layerMask);
        }
        for (float i = 1; i < range && found == null; i += step)
        {
            for (int side = 0; side < _around.Length && found == null; side++)
                found = probe(cursor + _around[side] * i, layerMask);
        }
        return found;
    }

    private static Vector3 GetWorldPoint(Camera camera, Vector2 screenPosition, float depth) =>
        camera.ScreenToWorld(new Vector3(screenPosition, MathF.Abs(depth - camera.Transform.Position.Z)));
}

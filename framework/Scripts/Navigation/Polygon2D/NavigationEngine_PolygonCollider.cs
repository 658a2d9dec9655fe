using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace TLW;

/// <summary>
/// 2D pathfinding. The polygon colliders of the active <see cref="NavigationMesh"/> are the walkable area, and their inner paths
/// its holes. A route uses the vertices of the polygon that it starts on, and avoids characters.
/// </summary>
public class NavigationEngine_PolygonCollider : NavigationEngine
{
    private const int TriesForPointNear = 8;

    private List<WalkablePolygon> _polygons = [];

    public NavigationEngine_PolygonCollider() => is2D = true;

    public override bool RequiresNavMeshGameObject => true;

    public override void OnReset(NavigationMesh? navMesh)
    {
        if (navMesh.Alive())
        {
            ResetHoles(navMesh);
            if (navMesh.characterEvasion != CharacterEvasion.None)
                CheckEvasionSetup(navMesh);
        }
        else if (KickStarter.settingsManager.movementMethod == MovementMethod.PointAndClick)
        {
            TLWDebug.LogWarning("Could not initialise NavMesh - was one set as the Default in the Scene Manager?");
        }
    }

    public override void TurnOn(NavigationMesh navMesh)
    {
        MoveToNavMeshLayer(navMesh);
        if (navMesh.GameObject.Get<Collider2D>() == null)
        {
            TLWDebug.LogWarning(
                $"A 2D Collider component must be attached to {navMesh.GameObject.Name} for pathfinding to work - please attach one.",
                navMesh
            );
        }
    }

    public override void ResetHoles(NavigationMesh navMesh)
    {
        if (navMesh.PolygonCollider2Ds is not [{ } area, ..])
            return;
        List<Vector2[][]> holes = [];
        foreach (PolygonCollider2D hole in navMesh.polygonColliderHoles)
        {
            if (!hole.Alive())
                continue;
            holes.Add(GetPaths(hole, area));
            // The collider itself must not count as ground.
            hole.IsTrigger = true;
            hole.GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);
        }
        if (HasHoles(area, navMesh.OriginalPathCount, holes))
            return;
        area.PathCount = navMesh.OriginalPathCount;
        foreach (Vector2[][] hole in holes)
            area.Cut(hole);
    }

    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null)
    {
        if (!TryReadPolygons(out NavigationMesh? navMesh))
            return [targetPosition];

        Vector2 start = startPosition.AsVector2(),
            target = targetPosition.AsVector2();
        Crowd crowd = new(navMesh, _char, GetLeeway(navMesh));
        if (!crowd.Blocks(start, target) && _polygons[0].IsClear(start, target))
            return [targetPosition];

        WalkablePolygon polygon = _polygons.MinBy(polygon => Vector2.DistanceSquared(polygon.Closest(start), start))!;
        Vector2 from,
            to;
        do
        {
            from = crowd.FindFreePoint(start, polygon);
            to = crowd.FindFreePoint(target, polygon);
            if (new RouteSearch(polygon, crowd).Find(from, to) is { } route)
            {
                // The search began beside a bystander, from where the first corner may be in sight although it is not from here.
                if (!Maths.Same(from, polygon.Closest(start)) && !polygon.IsClear(polygon.Closest(start), route[0]))
                    route.Insert(0, from);
                return [.. route.Select(position => new Vector3(position, startPosition.Z))];
            }
        } while (crowd.ReduceClearance());

        TLWDebug.LogWarning($"Pathfinding error - cannot build spanning tree from {Describe(from)} to {Describe(to)}");
        return [targetPosition];
    }

    public override Vector3 GetPointNear(Vector3 point, float minDistance, float maxDistance)
    {
        if (!TryReadPolygons(out _))
            return point;

        // Next to a wall, many directions are blocked.
        Vector2 center = point.AsVector2(),
            farthest = center;
        for (int i = 0; i < TriesForPointNear; i++)
        {
            (float sin, float cos) = MathF.SinCos(Chance.Float(0, MathF.Tau));
            float distance = Chance.Float(minDistance, maxDistance);
            float reach = _polygons[0].GetReach(center, center + new Vector2(cos, sin) * distance);
            if (reach > Vector2.Distance(center, farthest))
                farthest = center + new Vector2(cos, sin) * reach;
            if (reach >= minDistance)
                break;
        }
        return new Vector3(farthest, point.Z);
    }

    private static void CheckEvasionSetup(NavigationMesh navMesh)
    {
        if (navMesh.PolygonCollider2Ds.Length > 1)
        {
            TLWDebug.LogWarning(
                "Character evasion cannot occur for multiple PolygonColliders - only the first on the active NavMesh will be affected.",
                navMesh
            );
        }
        foreach (PolygonCollider2D polygon in navMesh.PolygonCollider2Ds)
        {
            if (!polygon.IsTrigger)
                TLWDebug.LogWarning($"The PolygonCollider2D on {polygon.GameObject.Name} is not a Trigger.", polygon);
        }
    }

    /// <summary>
    /// Reads the polygons of the active area. A script may have changed them or moved a hole; cached data is kept while they are
    /// unchanged.
    /// </summary>
    private bool TryReadPolygons([NotNullWhen(true)] out NavigationMesh? navMesh)
    {
        navMesh = KickStarter.sceneSettings.navMesh.OrNull();
        if (navMesh == null || navMesh.PolygonCollider2Ds.Length == 0)
            return false;

        ResetHoles(navMesh);
        float leeway = GetLeeway(navMesh);
        List<WalkablePolygon> polygons =
        [
            .. navMesh.PolygonCollider2Ds.Select(collider => new WalkablePolygon(collider, leeway)),
        ];
        bool isSame =
            polygons.Count == _polygons.Count && polygons.Zip(_polygons).All(pair => pair.First.HasShapeOf(pair.Second));
        if (!isSame)
            _polygons = polygons;
        return true;
    }

    /// <summary>How far a route may leave the area, in world units.</summary>
    private static float GetLeeway(NavigationMesh navMesh) => MathF.Max(0.1f - 0.08f * navMesh.accuracy, 0.001f);

    /// <summary>A hole's paths at its collider's current position, in the area's own space.</summary>
    private static Vector2[][] GetPaths(PolygonCollider2D hole, PolygonCollider2D area)
    {
        Vector2[][] paths = hole.Paths;
        foreach (Vector2[] path in paths)
        {
            foreach (ref Vector2 point in path.AsSpan())
            {
                Vector3 position = hole.Transform.PointToWorld(new Vector3(point + hole.Offset, 0));
                point = area.Transform.PointToLocal(position).AsVector2() - area.Offset;
            }
        }
        return paths;
    }

    /// <summary>Whether the area's paths from the given one on are those of the holes. Cutting them again takes time.</summary>
    private static bool HasHoles(PolygonCollider2D area, int path, List<Vector2[][]> holes)
    {
        foreach (Vector2[] points in holes.SelectMany(static hole => hole))
        {
            if (path >= area.PathCount || !area.GetPath(path++).SequenceEqual(points))
                return false;
        }
        return path == area.PathCount;
    }

    private static string Describe(Vector2 position) =>
        string.Create(CultureInfo.InvariantCulture, $"({position.X:F2}, {position.Y:F2})");
}

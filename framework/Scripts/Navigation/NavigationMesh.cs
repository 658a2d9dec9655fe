namespace TLW;

/// <summary>
/// A walkable area (navmesh): the 2D polygon colliders, or the 3D mesh collider, on the same object. One of a scene's areas is
/// active, and only that one is on the layer that pathfinding and clicks query.
/// </summary>
public class NavigationMesh : NavMeshBase
{
    /// <summary>Cut out of the area's first polygon.</summary>
    public List<PolygonCollider2D> polygonColliderHoles = [];

    public CharacterEvasion characterEvasion = CharacterEvasion.OnlyStationaryCharacters;
    public CharacterEvasionPoints characterEvasionPoints;

    /// <summary>The depth of the space kept around a character, relative to its width.</summary>
    public float characterEvasionYScale = 1;

    /// <summary>At 1, routes stay strictly inside the area; towards 0 they may cut its corners more and more.</summary>
    public float accuracy = 1;

    /// <summary>For a mesh collider: the side of it that is walked on.</summary>
    public Vector3 upDirection = Vector3.UnitY;

    private PolygonCollider2D[]? _polygonCollider2Ds;
    private int _originalPathCount = -1;

    public Vector3 UpDirection
    {
        get => upDirection;
        set => upDirection = value;
    }

    public PolygonCollider2D[] PolygonCollider2Ds
    {
        get
        {
            if (_polygonCollider2Ds != null)
                return _polygonCollider2Ds;
            List<PolygonCollider2D> polygons = [];
            GameObject.GetAll(polygons);
            return _polygonCollider2Ds = [.. polygons];
        }
    }

    /// <summary>The first polygon's number of authored paths; any further paths are holes cut at run time.</summary>
    public int OriginalPathCount
    {
        get
        {
            if (_originalPathCount < 0)
                _originalPathCount = PolygonCollider2Ds is [{ } first, ..] ? first.PathCount : 1;
            return _originalPathCount;
        }
    }

    private static NavigationEngine? Engine => KickStarter.Optional.navigationManager?.navigationEngine;

    /// <summary>Makes this the active walkable area. The caller turns the old one off.</summary>
    public void TurnOn()
    {
        Engine?.TurnOn(this);
        ResetHoles();
    }

    public void TurnOff() => GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);

    public void AddHole(PolygonCollider2D newHole)
    {
        if (polygonColliderHoles.Contains(newHole))
            return;
        polygonColliderHoles.Add(newHole);
        ResetHoles();
        if (GameObject.Get<RememberNavMesh2D>() == null)
        {
            TLWDebug.LogWarning(
                $"Changes to {GameObject.Name}'s holes will not be saved because it has no RememberNavMesh2D script",
                GameObject
            );
        }
    }

    public void RemoveHole(PolygonCollider2D oldHole)
    {
        if (polygonColliderHoles.Remove(oldHole))
            ResetHoles();
    }

    /// <summary>The point itself if it is walkable, or else the nearest walkable one.</summary>
    public Vector2 GetNearestPoint(Vector2 point)
    {
        Vector2 nearest = point;
        float shortest = float.PositiveInfinity;
        foreach (PolygonCollider2D polygon in PolygonCollider2Ds)
        {
            Vector2 candidate = polygon.Closest(point);
            float distance = Vector2.DistanceSquared(candidate, point);
            if (distance < shortest)
            {
                nearest = candidate;
                shortest = distance;
            }
        }
        return nearest;
    }

    public void ResetHoles() => Engine?.ResetHoles(this);
}

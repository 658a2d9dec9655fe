namespace TLW;

/// <summary>
/// Base of the pathfinding engines; this one goes straight to the goal. Scenes choose theirs by class name, and a game may supply
/// its own.
/// </summary>
public class NavigationEngine
{
    /// <summary>Whether it works in the x-y plane.</summary>
    public bool is2D;

    /// <summary>Whether it needs a <see cref="NavigationMesh"/> in the scene.</summary>
    public virtual bool RequiresNavMeshGameObject => false;

    /// <summary>Called with the scene's initial walkable area.</summary>
    public virtual void OnReset(NavigationMesh? navMesh) { }

    /// <summary>The route's points, in order. The given character is never avoided by its own route.</summary>
    public virtual Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null) =>
        [targetPosition];

    /// <summary>The path through several waypoints.</summary>
    public Vector3[] GetPointsArray(Vector3 startPosition, Vector3[]? targetPositions, Char? _char = null)
    {
        if (targetPositions is not { Length: > 0 })
            return GetPointsArray(startPosition, startPosition, _char);

        List<Vector3> points = [];
        Vector3 from = startPosition;
        foreach (Vector3 target in targetPositions)
        {
            foreach (Vector3 point in GetPointsArray(from, target, _char))
            {
                if (points.Count == 0 || !Maths.Same(point, points[^1]))
                    points.Add(point);
            }
            from = target;
        }
        return [.. points];
    }

    /// <summary>A reachable point between the minimum and maximum distance from the given one.</summary>
    public virtual Vector3 GetPointNear(Vector3 point, float minDistance, float maxDistance) => point;

    /// <summary>Makes a walkable area the active one.</summary>
    public virtual void TurnOn(NavigationMesh navMesh) { }

    /// <summary>Rebuilds the area's holes.</summary>
    public virtual void ResetHoles(NavigationMesh navMesh) { }

    protected static void MoveToNavMeshLayer(NavigationMesh navMesh)
    {
        string layerName = KickStarter.settingsManager.navMeshLayer;
        if (!navMesh.GameObject.MoveToLayer(layerName))
        {
            TLWDebug.LogError(
                $"Can't find layer {layerName} - please define it in Ferrow's Tags Manager (Edit -> Project settings -> Tags and Layers)."
            );
        }
    }
}

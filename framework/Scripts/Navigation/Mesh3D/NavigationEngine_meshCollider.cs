/*
 * Answers requests for routes and nearby points by building a MeshWalk over the scene's active
 * area on each call, so a collider mesh swapped in between is picked up. NavigationMesh.TurnOn
 * calls TurnOn here, which stores the up direction that those walks use, and then ResetHoles,
 * which can fill in a missing collider mesh. Without a usable mesh, a route is just the target,
 * and a nearby point is the given point itself.
 */
namespace TLW;

/// <summary>Finds routes over the vertices of the active <see cref="NavigationMesh"/>'s mesh collider; see <see cref="MeshWalk"/>.</summary>
public class NavigationEngine_meshCollider : NavigationEngine
{
    private Vector3 _upDirection = Vector3.UnitY;
    /// <summary>
    /// The area last warned about, so that repeated requests on it don't repeat the warning.
    /// </summary>
    private NavigationMesh? _reportedAsEmpty;

    public override bool RequiresNavMeshGameObject => true;

    public override void OnReset(NavigationMesh? navMesh)
    {
        if (!navMesh.Alive() && KickStarter.settingsManager.movementMethod == MovementMethod.PointAndClick)
            TLWDebug.LogWarning("Could not initialise NavMesh - was one set as the Default in the Settings Manager?");
    }

    public override void TurnOn(NavigationMesh navMesh)
    {
        _upDirection = navMesh.UpDirection;
        MoveToNavMeshLayer(navMesh);
        if (
            KickStarter.sceneSettings.navigationMethod == TLW_NavigationMethod.meshCollider
            && navMesh.GameObject.Get<Collider3D>() is null
        )
        {
            TLWDebug.LogWarning(
                $"A Collider component must be attached to {navMesh.Name} for pathfinding to work - please attach one.",
                navMesh.GameObject
            );
        }
    }

    public override void ResetHoles(NavigationMesh navMesh)
    {
        // Only a mesh collider that lacks a mesh goes further; one that has its own is left alone.
        if (navMesh.GameObject.Get<MeshCollider3D>() is not { Mesh: null } collider)
            return;
        collider.Mesh = navMesh.GameObject.Get<MeshRenderer>()?.Mesh;
        TLWDebug.LogWarning(
            collider.Mesh is null
                ? $"{navMesh.Name} has no MeshCollider mesh."
                : $"{navMesh.Name} has no MeshCollider mesh - temporarily using MeshFilter mesh instead.",
            navMesh.GameObject
        );
    }

    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null)
    {
        if (BeginWalk() is not { } walk)
            return [targetPosition];

        Vector3 start = walk.GetNearestToMesh(startPosition);
        List<Vector3> points = walk.FindRoute(start, walk.GetNearestToMesh(targetPosition));
        // The walker already stands there. A route of that point alone becomes empty.
        if (Maths.Same(points[0], startPosition))
            points.RemoveAt(0);
        // A lone snapped start means that the route got no further, so a walker who is off the
        // mesh heads straight for the target.
        return points is [var only] && Maths.Same(only, start) ? [targetPosition] : [.. points];
    }

    public override Vector3 GetPointNear(Vector3 point, float minDistance, float maxDistance)
    {
        if (BeginWalk() is not { } walk)
            return point;
        Vector2 circle = Chance.InCircle();
        // The cross product puts the random direction at right angles to up: with up at (0, 1, 0),
        // (1, 0, 0) becomes (0, 0, 1).
        Vector3 direction = Vector3.Cross(Maths.Direction(new Vector3(circle.X, 0, circle.Y)), _upDirection);
        Vector3 candidate = point + direction * Chance.Float(minDistance, maxDistance);
        // A blocked candidate gives way to the break found between it and the point, or to the
        // point itself if there is none.
        return walk.IsLineClear(point, candidate, false) ? candidate : walk.GetLineBreak(candidate, point) ?? point;
    }

    private MeshWalk? BeginWalk()
    {
        if (
            KickStarter.Optional.sceneSettings?.navMesh.OrNull() is not { } navMesh
            || navMesh.GameObject.Get<Collider3D>() is null
        )
            return null;
        if (navMesh.GameObject.Get<MeshCollider3D>()?.Mesh is { Vertices.Length: > 0 } mesh)
            return new MeshWalk(navMesh.GameObject, mesh, _upDirection);

        if (_reportedAsEmpty != navMesh)
            TLWDebug.LogWarning("Active NavMesh has no mesh", navMesh.GameObject);
        _reportedAsEmpty = navMesh;
        return null;
    }
}

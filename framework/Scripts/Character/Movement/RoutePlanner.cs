namespace TLW;

/// <summary>Pathfinding for one character: copies each route into the character's own path, and plans it again at intervals.</summary>
internal sealed class RoutePlanner(Char character)
{
    private const float NeverUpdated = -1;

    /// <summary>At 0 the route is planned again only on request; below 0, not even then.</summary>
    private float _secondsToNewRoute;

    /// <summary>Null until the character wakes.</summary>
    public Paths OwnPath { get; private set; } = null!;

    /// <summary>True while the route that is being set only replaces an earlier one to the same destination.</summary>
    public bool IsUpdating { get; private set; }

    private static NavigationEngine? Engine => KickStarter.Optional.navigationManager?.navigationEngine;

    public void FindComponents() => OwnPath = character.GameObject.Get<Paths>() ?? character.GameObject.Add<Paths>();

    /// <summary>The navigation engine's route to a point; a straight line in a scene without one.</summary>
    public Vector3[] FindRoute(Vector3 point) =>
        Engine?.GetPointsArray(character.Transform.Position, point, character) ?? [point];

    public void MoveToPoint(Vector3 point, bool run, bool usePathfinding)
    {
        usePathfinding &= Engine is not null;
        MoveAlongPoints(usePathfinding ? FindRoute(point) : [point], run, allowUpdating: usePathfinding);
    }

    public void MoveAlongPoints(Vector3[]? points, bool run, bool allowUpdating)
    {
        if (points is not { Length: > 0 })
            return;
        if (!OwnPath.Alive())
        {
            TLWDebug.LogWarning($"{character.Name} cannot pathfind without a Paths component", character);
            return;
        }
        OwnPath.BuildNavPath(points);
        character.SetPath(OwnPath, run ? PathSpeed.Run : PathSpeed.Walk);
        _secondsToNewRoute = allowUpdating ? MathF.Max(character.PathfindUpdateFrequency, 0) : NeverUpdated;
    }

    public void Update()
    {
        if (_secondsToNewRoute <= 0)
            return;
        _secondsToNewRoute -= Time.Delta;
        if (_secondsToNewRoute > 0)
            return;
        _secondsToNewRoute = 0;
        Recalculate();
    }

    public void Recalculate()
    {
        if (!character.IsPathfinding() || character.pausePath || _secondsToNewRoute < 0 || OwnPath.nodes.Count == 0)
            return;
        Vector3 destination = OwnPath.nodes[^1];
        EventManager.Call_OnCharacterRecalculatePathfind(character, ref destination);
        IsUpdating = true;
        try
        {
            MoveToPoint(destination, character.isRunning, usePathfinding: true);
        }
        finally
        {
            IsUpdating = false;
        }
    }

    public void CancelUpdates() => _secondsToNewRoute = 0;
}

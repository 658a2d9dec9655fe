namespace TLW;

/// <summary>The characters that a route avoids. When they leave no gap, their clearance is reduced.</summary>
internal sealed class Crowd
{
    private const int MaxReductions = 2;

    private readonly List<Bystander> _bystanders = [];
    private readonly float _leeway;
    private int _reductions;

    public Crowd(NavigationMesh navMesh, Char? walker, float leeway)
    {
        _leeway = leeway;
        if (navMesh.characterEvasion == CharacterEvasion.None)
            return;
        foreach (Char character in KickStarter.stateHandler.Characters)
        {
            bool isEvaded = character.charState == CharState.Idle || navMesh.characterEvasion == CharacterEvasion.AllCharacters;
            if (isEvaded && character != walker)
                Add(character, navMesh);
        }
    }

    /// <summary>Whether a bystander blocks the line between two points.</summary>
    public bool Blocks(Vector2 from, Vector2 to)
    {
        foreach (Bystander bystander in _bystanders)
        {
            if (bystander.Blocks(from, to, _leeway))
                return true;
        }
        return false;
    }

    /// <summary>The nearest point that is on the polygon and, where possible, clear of all bystanders.</summary>
    public Vector2 FindFreePoint(Vector2 point, WalkablePolygon polygon)
    {
        Vector2 nearest = polygon.Closest(point);
        if (!Blocks(nearest, nearest))
            return nearest;

        List<Vector2> candidates = [];
        foreach (Bystander bystander in _bystanders)
            AddIfFree(candidates, bystander.Closest(point), polygon);
        AddCorners(candidates, polygon);

        // A position behind a thin obstacle may be near, but is on the wrong side.
        Vector2 origin = nearest;
        candidates.RemoveAll(position => !polygon.IsClear(origin, position));
        if (candidates.Count > 0)
            nearest = candidates.MinBy(position => Vector2.DistanceSquared(position, point));
        return nearest;
    }

    /// <summary>Adds the bystanders' corners as nodes of the visibility graph.</summary>
    public void AddCorners(List<Vector2> candidates, WalkablePolygon polygon)
    {
        foreach (Bystander bystander in _bystanders)
        {
            foreach (Vector2 corner in bystander.Corners)
                AddIfFree(candidates, corner, polygon);
        }
    }

    /// <summary>Halves every clearance, and in the end drops the bystanders. False when none is left.</summary>
    public bool ReduceClearance()
    {
        if (_bystanders.Count == 0)
            return false;
        if (_reductions++ == MaxReductions)
            _bystanders.Clear();
        for (int i = 0; i < _bystanders.Count; i++)
            _bystanders[i] = _bystanders[i].WithHalfClearance();
        return true;
    }

    private void Add(Char character, NavigationMesh navMesh)
    {
        Vector2 position = character.Transform.Position.AsVector2();
        if (character.GameObject.Get<CircleCollider2D>() is not { } collider)
            return;

        // A search stays on the polygon that it starts on, so a bystander on a further one would cut a walk short at its edge.
        if (!navMesh.PolygonCollider2Ds[0].Contains(position))
            return;

        // Routes pass close by, so a solid collider would stop the characters that follow them.
        bool isSteered = character.IsPlayer && KickStarter.settingsManager.movementMethod == MovementMethod.Direct;
        if (!isSteered)
            collider.IsTrigger = true;

        Vector3 center = character.Transform.PointToWorld(new Vector3(collider.Offset, 0));
        Vector2 clearance =
            collider.Radius * MathF.Abs(character.Transform.LocalScale.X) * new Vector2(1, navMesh.characterEvasionYScale);
        if (clearance.X <= _leeway || clearance.Y <= _leeway)
            return;
        _bystanders.Add(new Bystander(center.AsVector2(), clearance, corners: 4 << (int)navMesh.characterEvasionPoints));
    }

    private void AddIfFree(List<Vector2> candidates, Vector2 position, WalkablePolygon polygon)
    {
        if (polygon.Contains(position) && !Blocks(position, position))
            candidates.Add(position);
    }
}

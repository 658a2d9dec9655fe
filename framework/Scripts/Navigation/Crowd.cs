namespace TLW;

/// <summary>The characters that a route avoids. When they leave no gap, their clearance is reduced.</summary>
internal sealed class Crowd
{
    private const int TimesToMakeRoom = 2;

    private readonly List<Bystander> _bystanders = [];
    private readonly float _leeway;
    private int _timesRoomWasMade;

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
    public bool IsInTheWay(Vector2 from, Vector2 to)
    {
        foreach (Bystander bystander in _bystanders)
        {
            if (bystander.IsInTheWay(from, to, _leeway))
                return true;
        }
        return false;
    }

    /// <summary>The nearest point that is on the polygon and, where possible, clear of all bystanders.</summary>
    public Vector2 FindPlace(Vector2 point, WalkablePolygon polygon)
    {
        Vector2 nearest = polygon.Closest(point);
        if (!IsInTheWay(nearest, nearest))
            return nearest;

        List<Vector2> places = [];
        foreach (Bystander bystander in _bystanders)
            AddIfFree(places, bystander.Closest(point), polygon);
        AddCorners(places, polygon);

        // A place behind a thin obstacle may be near, but is on the wrong side.
        Vector2 origin = nearest;
        places.RemoveAll(place => !polygon.IsClear(origin, place));
        if (places.Count > 0)
            nearest = places.MinBy(place => Vector2.DistanceSquared(place, point));
        return nearest;
    }

    /// <summary>Adds the bystanders' corners as nodes of the visibility graph.</summary>
    public void AddCorners(List<Vector2> places, WalkablePolygon polygon)
    {
        foreach (Bystander bystander in _bystanders)
        {
            foreach (Vector2 corner in bystander.Corners)
                AddIfFree(places, corner, polygon);
        }
    }

    /// <summary>Halves every clearance, and in the end drops the bystanders. False when none is left.</summary>
    public bool MakeRoom()
    {
        if (_bystanders.Count == 0)
            return false;
        if (_timesRoomWasMade++ == TimesToMakeRoom)
            _bystanders.Clear();
        for (int i = 0; i < _bystanders.Count; i++)
            _bystanders[i] = _bystanders[i].WithHalfTheRoom();
        return true;
    }

    private void Add(Char character, NavigationMesh navMesh)
    {
        Vector2 place = character.Transform.Position.AsVector2();
        if (character.GameObject.Get<CircleCollider2D>() is not { } collider)
            return;
        if (!Array.Exists(navMesh.PolygonCollider2Ds, area => area.Contains(place)))
            return;

        // Routes pass close by, so a solid collider would stop the characters that follow them.
        bool isSteered = character.IsPlayer && KickStarter.settingsManager.movementMethod == MovementMethod.Direct;
        if (!isSteered)
            collider.IsTrigger = true;

        Vector3 center = character.Transform.PointToWorld(new Vector3(collider.Offset, 0));
        Vector2 room =
            collider.Radius * MathF.Abs(character.Transform.LocalScale.X) * new Vector2(1, navMesh.characterEvasionYScale);
        if (room.X <= _leeway || room.Y <= _leeway)
            return;
        _bystanders.Add(new Bystander(center.AsVector2(), room, corners: 4 << (int)navMesh.characterEvasionPoints));
    }

    private void AddIfFree(List<Vector2> places, Vector2 place, WalkablePolygon polygon)
    {
        if (polygon.Contains(place) && !IsInTheWay(place, place))
            places.Add(place);
    }
}

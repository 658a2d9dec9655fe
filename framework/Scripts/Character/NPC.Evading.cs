namespace TLW;

/// <summary>Stepping aside when the player comes too near.</summary>
public partial class NPC
{
    public bool moveOutOfPlayersWay;
    public float minPlayerDistance = 1;

    /// <summary>The positions at which evading last failed, so that the search is not repeated every frame.</summary>
    private (Vector3 Own, Vector3 Player)? _cornered;

    public bool isEvadingPlayer { get; private set; }

    private void Evade()
    {
        if (!moveOutOfPlayersWay || charState != CharState.Idle)
            return;
        isEvadingPlayer = false;
        if (!IsMovingAlongPath())
            StayAwayFromPlayer();
    }

    private void StayAwayFromPlayer()
    {
        if (KickStarter.player is not { } player)
            return;
        Vector3 position = Transform.Position,
            playerPosition = player.Transform.Position,
            away = position - playerPosition;
        float distance = away.Length();
        bool isCornered = _cornered is { } then && Maths.Same(then.Own, position) && Maths.Same(then.Player, playerPosition);
        if (distance >= minPlayerDistance || isCornered)
            return;

        // A shorter step would be refused by TryNavPoint anyway.
        float step = (minPlayerDistance - distance) * 1.2f;
        if (step < minPlayerDistance * 0.6f)
            return;

        if (Maths.Same(away, Vector3.Zero))
            away = Vector3.UnitX;
        Vector3 aside = Vector3.Cross(SceneSettings.IsFerrow2D() ? Vector3.UnitZ : Transform.Up, away);
        if (TryNavPoint(away, step) is { } route)
            MoveAlongPoints(route, false);
        else if ((TryNavPoint(aside, step) ?? TryNavPoint(-aside, step) ?? TryNavPoint(-away, step)) is { } other)
            MoveToPoint(other[^1]);
        else
        {
            _cornered = (position, playerPosition);
            return;
        }
        _cornered = null;
        isEvadingPlayer = true;
        RestartFollowTimer();
    }

    /// <summary>The route for a step in that direction; null if there is no room.</summary>
    private Vector3[]? TryNavPoint(Vector3 direction, float step)
    {
        Vector3 position = Transform.Position,
            target = TaleGame.ProjectInScreenSpace(GetSmartPosition(position + Maths.Direction(direction) * step));
        Vector3[] route = KickStarter.navigationManager.navigationEngine.GetPointsArray(position, target, this);
        return route.Length > 0 && Vector3.Distance(route[^1], position) >= minPlayerDistance * 0.6f ? route : null;
    }
}

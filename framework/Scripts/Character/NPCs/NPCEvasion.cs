namespace TLW;

/// <summary>Makes an idle NPC step aside when the player comes too near.</summary>
internal sealed class NPCEvasion(NPC npc)
{
    /// <summary>The positions at which evading last failed, so that the search is not repeated every frame.</summary>
    private (Vector3 Own, Vector3 Player)? _cornered;

    public bool IsEvading { get; private set; }

    private float ShortestStep => npc.minPlayerDistance * 0.6f;

    public void Update()
    {
        if (!npc.moveOutOfPlayersWay || npc.charState != CharState.Idle)
            return;
        IsEvading = false;
        if (!npc.IsMovingAlongPath() && KickStarter.player is { } player)
            StayAwayFromPlayer(npc.Transform.Position, player.Transform.Position);
    }

    public void Cancel() => IsEvading = false;

    private void StayAwayFromPlayer(Vector3 position, Vector3 playerPosition)
    {
        Vector3 away = position - playerPosition;
        float step = (npc.minPlayerDistance - away.Length()) * 1.2f;
        bool isCornered = _cornered is { } last && Maths.Same(last.Own, position) && Maths.Same(last.Player, playerPosition);
        if (step <= 0 || step < ShortestStep || isCornered)
            return;

        if (!TryStep(Maths.Same(away, Vector3.Zero) ? Vector3.UnitX : away, step))
        {
            _cornered = (position, playerPosition);
            return;
        }
        _cornered = null;
        IsEvading = true;
        npc.Following.RestartTimer();
    }

    /// <summary>Tries to step away from the player, then to either side, then past the player.</summary>
    private bool TryStep(Vector3 away, float step)
    {
        Vector3 aside = Vector3.Cross(SceneSettings.IsFerrow2D() ? Vector3.UnitZ : npc.Transform.Up, away);
        if (TryNavPoint(away, step) is { } route)
            npc.MoveAlongPoints(route, run: false);
        else if ((TryNavPoint(aside, step) ?? TryNavPoint(-aside, step) ?? TryNavPoint(-away, step)) is { } other)
            npc.MoveToPoint(other[^1]);
        else
            return false;
        return true;
    }

    /// <summary>The route for a step in that direction; null if there is no room.</summary>
    private Vector3[]? TryNavPoint(Vector3 direction, float step)
    {
        Vector3 position = npc.Transform.Position;
        Vector3 target = TaleGame.ProjectInScreenSpace(npc.GetSmartPosition(position + Maths.Direction(direction) * step));
        Vector3[] route = npc.RoutePlanner.FindRoute(target);
        return route.Length > 0 && Vector3.Distance(route[^1], position) >= ShortestStep ? route : null;
    }
}

using System.Numerics;

namespace Ferrow;

/// <summary>Moves its object along paths on the <see cref="NavMesh"/>, and gives way to other agents.</summary>
public class NavAgent : Component
{
    /// <summary>An agent this near to the mesh counts as on it, and is moved onto it by its first step.</summary>
    private const float SnapDistance = 1;
    private const float LongestMove = 1000;
    private const float TurnRadiansPerSecond = 2 * MathF.PI;

    private readonly List<Vector3> _corners = [];
    private int _nextCorner;
    private Vector3? _destination;
    private NavSurface? _plannedOn;

    /// <summary>World units a second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>How far before its destination the agent stops.</summary>
    public float StopDistance { get; set; }

    /// <summary>The avoidance priority, from 0 to 99. An agent gives way to those whose number is not higher than its own.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Whether the agent turns its object in the direction of travel.</summary>
    public bool Turns { get; set; } = true;

    /// <summary>How fast it followed its path in the last frame.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Whether it is enabled and within one unit of the mesh.</summary>
    public bool IsOnMesh => IsActiveAndEnabled && NavMesh.Nearest(Transform.Position, SnapDistance, out _);

    private static NavigationSystem System => GameRun.Current.Navigation;

    /// <summary>Heads for the point of the mesh nearest to the given one. Repeating the destination costs nothing.</summary>
    public void GoTo(Vector3 point)
    {
        if (_destination is { } old && Maths.Same(old, point))
            return;
        _destination = point;
        _plannedOn = null;
    }

    /// <summary>Moves at once by an offset, sliding along the border of the mesh.</summary>
    public void Move(Vector3 by)
    {
        if (!IsOnMesh || !by.IsFinite())
            return;

        // Steps shorter than the radius cannot tunnel through an obstacle.
        NavSurface surface = System.Surface!;
        int steps = (int)MathF.Ceiling(MathF.Min(by.Length(), LongestMove) / (NavMesh.AgentRadius / 2));
        Vector2 step = Plan.Of(Maths.Direction(by)) * MathF.Min(by.Length(), LongestMove) / Math.Max(steps, 1);
        Vector2 position = surface.Closest(Plan.Of(Transform.Position));
        for (int i = 0; i < steps; i++)
            position = surface.Closest(position + step);
        Transform.Position = surface.Lift(position);
    }

    /// <summary>Warps to a point, and onto the mesh when that is near. The path is dropped.</summary>
    public void Place(Vector3 point)
    {
        Stop();
        NavMesh.Nearest(point, SnapDistance, out Vector3 found);
        Transform.Position = found;
    }

    /// <summary>Drops the path.</summary>
    public void Stop()
    {
        _destination = null;
        _corners.Clear();
        Velocity = Vector3.Zero;
    }

    public override void OnUpdate()
    {
        if (Time.Delta <= 0)
            return;
        if (_destination is { } destination && _plannedOn != System.Surface)
            PlanPath(destination);
        FollowPath();
        GiveWay();
    }

    internal override void EngineEnable() => System.Agents.Join(this);

    internal override void EngineDisable()
    {
        System.Agents.Leave(this);
        Stop();
    }

    private void PlanPath(Vector3 destination)
    {
        _plannedOn = System.Surface;
        _nextCorner = 1;
        _corners.Clear();
        if (
            NavMesh.Nearest(Transform.Position, SnapDistance, out Vector3 from)
            && NavMesh.Nearest(destination, float.MaxValue, out Vector3 to)
        )
            NavMesh.Route(from, to, _corners);
    }

    private void FollowPath()
    {
        Velocity = Vector3.Zero;
        if (_nextCorner >= _corners.Count || System.Surface is not { } surface)
            return;

        Vector2 start = Plan.Of(Transform.Position);
        Vector2 position = start;
        for (float left = Speed * Time.Delta; left > 0 && _nextCorner < _corners.Count; )
        {
            Vector2 way = Plan.Of(_corners[_nextCorner]) - position;
            float distance = way.Length() - (_nextCorner == _corners.Count - 1 ? MathF.Max(StopDistance, 0) : 0);
            if (distance > 0)
                position += Vector2.Normalize(way) * MathF.Min(distance, left);
            if (distance <= left)
                _nextCorner++;
            left -= MathF.Max(distance, 0);
        }

        Vector3 reached = surface.Lift(surface.Closest(position));
        Velocity = (reached - Transform.Position) / Time.Delta;
        Transform.Position = reached;
        if (Turns && position != start)
            Transform.Rotation = Maths.Look(
                Maths.TurnTowards(
                    Transform.Forward,
                    Maths.Direction(Velocity with { Y = 0 }),
                    TurnRadiansPerSecond * Time.Delta,
                    0
                )
            );
    }

    private void GiveWay()
    {
        foreach (NavAgent other in System.Agents.Items)
        {
            Vector3 away = Transform.Position - other.Transform.Position;
            float overlap = 2 * NavMesh.AgentRadius - away.Length();
            if (other == this || other.Priority > Priority || overlap <= Plan.Tolerance)
                continue;

            // The sideways part lets two agents that meet head-on pass each other.
            away = Maths.Same(away, Vector3.Zero) ? Vector3.UnitX : Maths.Direction(away with { Y = 0 });
            Move((away + Vector3.Cross(Vector3.UnitY, away) / 2) * overlap);
            _plannedOn = null;
        }
    }
}

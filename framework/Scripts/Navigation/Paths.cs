namespace TLW;

/// <summary>
/// A path of waypoints that characters walk along; the first is always its object's position. Characters also store their
/// pathfinding results in one.
/// </summary>
public class Paths : Component
{
    public List<Vector3> nodes = [];
    public List<NodeCommand> nodeCommands = []; // by node index
    public ActionListSource commandSource;
    public TLW_PathType pathType = TLW_PathType.ForwardOnly;
    public PathSpeed pathSpeed;
    public bool teleportToStart; // at the end of a loop, instead of walking back
    public bool affectY; // characters go up and down with the nodes
    public float nodePause; // seconds

    public Vector3 Destination => nodes[^1];

    public override void OnWake()
    {
        nodePause = MathF.Max(nodePause, 0);
        if (nodes.Count == 0)
            nodes.Add(default);
        nodes[0] = Transform.Position;
    }

    /// <summary>The node after the current one, or -1 at the end. A player locked to the path only goes forwards or backwards.</summary>
    public int GetNextNode(
        int currentNode,
        int prevNode,
        bool playerControlled,
        TLW_PathType lockedPathType = TLW_PathType.ForwardOnly
    )
    {
        int last = nodes.Count - 1;
        if (last < 1)
            return -1;
        if (playerControlled)
            return GetNextLockedNode(currentNode, last, lockedPathType == TLW_PathType.Loop);

        switch (pathType)
        {
            case TLW_PathType.Loop:
                return currentNode >= last ? 0 : currentNode + 1;
            case TLW_PathType.ForwardOnly:
                return currentNode >= last ? -1 : currentNode + 1;
            case TLW_PathType.ReverseOnly:
                return currentNode - 1;

            case TLW_PathType.PingPong:
                if (prevNode > currentNode)
                    return currentNode == 0 ? 1 : currentNode - 1;
                return currentNode >= last ? currentNode - 1 : currentNode + 1;

            case TLW_PathType.IsRandom:
                int other = Chance.Int(0, last);
                return other >= currentNode ? other + 1 : other;

            default:
                return -1;
        }
    }

    public bool WillStopAtNextNode(int currentNode) => GetNextNode(currentNode, currentNode - 1, false) == -1;

    public int GetNearestNode(Vector3 position)
    {
        int nearest = 0;
        for (int i = 1; i < nodes.Count; i++)
        {
            if (Vector3.DistanceSquared(nodes[i], position) < Vector3.DistanceSquared(nodes[nearest], position))
                nearest = i;
        }
        return nearest;
    }

    public float GetTotalLength() => GetLengthToNode(nodes.Count - 1);

    public float GetLengthToNode(int n) => n > 0 && n < nodes.Count ? GetLengthBetweenNodes(0, n) : 0;

    public float GetLengthBetweenNodes(int a, int b)
    {
        float length = 0;
        for (int i = Math.Min(a, b); i < Math.Max(a, b); i++)
            length += Vector3.Distance(nodes[i], nodes[i + 1]);
        return length;
    }

    /// <summary>Rebuilds the path from its object's position through the points of a route.</summary>
    public void BuildNavPath(Vector3[] pointData)
    {
        if (pointData.Length == 0)
            return;
        affectY = false;
        nodePause = 0;
        pathType = TLW_PathType.ForwardOnly;
        nodeCommands.Clear();

        Vector3 start = Transform.Position,
            firstStep = pointData[0] - start;
        float height = SceneSettings.IsFerrow2D() ? firstStep.Y : firstStep.Z;
        bool startsHere = new Vector2(firstStep.X, height).Length() < 0.001f;

        nodes.Clear();
        nodes.Add(start);
        nodes.AddRange(startsHere ? pointData.AsSpan(1) : pointData);
    }

    /// <summary>The same path, with points inserted where two are too far apart.</summary>
    public Vector3[] SetMaxDistances(Vector3[] pointArray, float maxNodeDistance)
    {
        if (maxNodeDistance <= 0 || pointArray.Length < 2)
            return pointArray;

        List<Vector3> points = [pointArray[0]];
        for (int i = 1; i < pointArray.Length; i++)
        {
            Vector3 from = pointArray[i - 1],
                to = pointArray[i];
            int steps = (int)(Vector3.Distance(from, to) / maxNodeDistance) + 1;
            for (int step = 1; step < steps; step++)
                points.Add(Vector3.Lerp(from, to, (float)step / steps));
            points.Add(to);
        }
        return [.. points];
    }

    /// <summary>Rebuilds the path to lead from a position back to its object.</summary>
    public void RecalculateToCenter(Vector3 startPosition, float maxNodeDistance = -1)
    {
        startPosition = TaleGame.ProjectInScreenSpace(startPosition);
        NavigationManager? navigation = KickStarter.Optional.navigationManager;
        Vector3[] points = navigation?.navigationEngine.GetPointsArray(Transform.Position, startPosition) ?? [startPosition];
        BuildNavPath(SetMaxDistances(points, maxNodeDistance));
        pathType = TLW_PathType.ReverseOnly;
    }

    private int GetNextLockedNode(int currentNode, int last, bool isLoop)
    {
        if (pathType == TLW_PathType.ReverseOnly)
        {
            if (currentNode > 0)
                return currentNode - 1;
            return isLoop ? last : -1;
        }
        if (currentNode < last)
            return currentNode + 1;
        return isLoop ? 0 : -1;
    }
}

namespace TLW;

/// <summary>
/// One route search on a mesh collider. A line is walkable while downward raycasts along it hit the mesh; around obstructions
/// a greedy search goes from corner to corner. Other objects on the mesh's layer are obstacles.
/// </summary>
internal sealed class MeshWalk(GameObject ground, Mesh mesh, Vector3 up)
{
    private const int SamplesPerLine = 100;

    /// <summary>
    /// A blocked line is found out sooner when its samples are not taken one after the other. This step reaches each of them once.
    /// </summary>
    private const int SampleStep = 62;

    /// <summary>So many samples are enough to rule out most of the blocked lines.</summary>
    private const int RoughSamples = 8;

    /// <summary>How far above a line its raycasts begin.</summary>
    private const float ProbeHeight = 2;

    private readonly MeshRim _rim = new(mesh, ground.Transform);
    private readonly List<Collider3D> _obstacles = []; // those that a raycast has met

    /// <summary>The point itself when it is over the mesh, otherwise the nearest vertex.</summary>
    public Vector3 GetNearestToMesh(Vector3 point) =>
        Probe(point) is not null ? point : _rim.Vertices.MinBy(vertex => Vector3.DistanceSquared(vertex, point));

    /// <summary>The route between two points of the mesh, both included. It ends early at an obstacle that has no way round.</summary>
    public List<Vector3> FindRoute(Vector3 start, Vector3 target)
    {
        List<Vector3> points = [start];
        if (
            !IsLineClear(target, start, false)
            && !FindComplexPath(points, target, false)
            && GetLineBreak(points[^1], target) is { } obstacle
        )
        {
            target = obstacle;
            points = [start];
            if (!IsLineClear(target, start, true) && !FindComplexPath(points, target, true))
                points = [start];
        }
        Shorten(points);
        points.Add(target);
        return points;
    }

    public bool IsLineClear(Vector3 startPos, Vector3 endPos, bool ignoreOthers, int samples = SamplesPerLine + 1)
    {
        Level(ref startPos, ref endPos);
        if (!ignoreOthers && MeetsKnownObstacle(startPos, endPos))
            return false;
        for (int i = 0; i < samples; i++)
        {
            float share = (float)(i * SampleStep % (SamplesPerLine + 1)) / SamplesPerLine;
            if (!IsClear(Vector3.Lerp(startPos, endPos, share), ignoreOthers))
                return false;
        }
        return true;
    }

    /// <summary>
    /// Takes the sample in the middle of each obstacle's bounding box first: a thin obstacle lies between most of the others.
    /// </summary>
    private bool MeetsKnownObstacle(Vector3 start, Vector3 end)
    {
        for (int i = 0; i < _obstacles.Count; i++)
        {
            Bounds bounds = _obstacles[i].Bounds;
            Vector3 extents = bounds.Extents + Vector3.Abs(up) * KickStarter.settingsManager.navMeshRaycastLength;
            Vector3 a = (bounds.Center - extents - start) / (end - start);
            Vector3 b = (bounds.Center + extents - start) / (end - start);
            Vector3 enter = Vector3.Min(a, b);
            Vector3 leave = Vector3.Max(a, b);
            float from = Math.Max(0, Math.Max(enter.X, Math.Max(enter.Y, enter.Z)));
            float to = Math.Min(1, Math.Min(leave.X, Math.Min(leave.Y, leave.Z)));
            float share = MathF.Round((from + to) / 2 * SamplesPerLine) / SamplesPerLine;
            if (from <= to && !IsClear(Vector3.Lerp(start, end, share), false))
                return true;
        }
        return false;
    }

    /// <summary>The first point of a line that is over an obstacle.</summary>
    public Vector3? GetLineBreak(Vector3 startPos, Vector3 endPos)
    {
        Level(ref startPos, ref endPos);
        for (int i = 0; i <= SamplesPerLine; i++)
        {
            Vector3 sample = Vector3.Lerp(startPos, endPos, (float)i / SamplesPerLine);
            if (Probe(sample) is { } hit && hit != ground)
                return sample;
        }
        return null;
    }

    /// <summary>
    /// Extends a path from its start to a point from which the target is in sight. Only the way over a hill can bend at any vertex
    /// of the mesh, and trying all of them takes long.
    /// </summary>
    private bool FindComplexPath(List<Vector3> path, Vector3 target, bool ignoreOthers)
    {
        target = GetNearestToMesh(target);
        // Where parts of the floor only touch, a vertex of one may lie on an edge of the other: an inner corner that has the angle
        // of an outer one. With all corners from the start, other routes would make detours.
        if (
            FindPathRound(_rim.InnerCorners, path, target, ignoreOthers)
            || FindPathRound(_rim.Corners, path, target, ignoreOthers)
        )
            return true;

        if (_rim.GetHeight(up) < ProbeHeight)
            return false;
        path.RemoveRange(1, path.Count - 1);
        return FindPathOver(_rim.Vertices, path, target, ignoreOthers);
    }

    private bool FindPathRound(Vector3[] corners, List<Vector3> path, Vector3 target, bool ignoreOthers)
    {
        int known;
        do
        {
            // An attempt may meet more obstacles, which add corners.
            known = _obstacles.Count;
            path.RemoveRange(1, path.Count - 1);
            if (FindPathOver(_rim.AddCornersAround(_obstacles, corners, up), path, target, ignoreOthers))
                return true;
        } while (_obstacles.Count > known);
        return false;
    }

    /// <summary>
    /// Extends a path by vertices until the target is in sight. Each step takes the visible vertex with the shortest detour,
    /// preferring one that sees the target; a vertex is used only once. A dead end is left for the point before it; if there is no
    /// way at all, the path ends at the first dead end.
    /// </summary>
    private bool FindPathOver(Vector3[] vertices, List<Vector3> path, Vector3 target, bool ignoreOthers)
    {
        // An end that is covered by an obstacle is in sight of nothing.
        if (!IsClear(path[^1], ignoreOthers) || !IsClear(target, ignoreOthers))
            return false;
        List<Vector3>? deadEnd = null;
        List<Vector3> unused = [.. vertices];
        Dictionary<Vector3, bool> seesTarget = [];
        while (true)
        {
            // The shortest detour comes first, which saves most of the line tests: they are what takes the time.
            Vector3 last = path[^1];
            unused = [.. unused.OrderBy(vertex => Vector3.Distance(last, vertex) + Vector3.Distance(vertex, target))];
            int choice = -1;
            for (int i = 0; i < unused.Count; i++)
            {
                if (choice >= 0 && seesTarget.TryGetValue(unused[i], out bool isSeen) && !isSeen)
                    continue;
                if (!IsLineClear(unused[i], last, ignoreOthers, RoughSamples))
                    continue;
                if (choice >= 0 && !SeesTarget(unused[i]))
                    continue;
                if (!IsLineClear(unused[i], last, ignoreOthers))
                    continue;
                if (SeesTarget(unused[i]))
                {
                    path.Add(unused[i]);
                    return true;
                }
                if (choice < 0)
                    choice = i;
            }
            if (choice < 0)
            {
                deadEnd ??= [.. path];
                path.RemoveAt(path.Count - 1);
                if (path.Count > 0)
                    continue;
                path.AddRange(deadEnd);
                return false;
            }
            path.Add(unused[choice]);
            unused.RemoveAt(choice);
        }

        bool SeesTarget(Vector3 vertex)
        {
            if (!seesTarget.TryGetValue(vertex, out bool isInSight))
                seesTarget[vertex] = isInSight = IsLineClear(target, vertex, ignoreOthers);
            return isInSight;
        }
    }

    /// <summary>Removes the points between any two that see each other.</summary>
    private void Shorten(List<Vector3> points)
    {
        for (int from = 0; from < points.Count - 2; from++)
        {
            int to = points.Count - 1;
            while (to > from + 1 && !IsLineClear(points[from], points[to], false))
                to--;
            points.RemoveRange(from + 1, to - from - 1);
        }
    }

    /// <summary>Lifts the lower end of a line to the height of the other, so that rays start above a slope.</summary>
    private void Level(ref Vector3 start, ref Vector3 end)
    {
        float rise = Vector3.Dot(end - start, up);
        if (rise > 0)
            start += up * rise;
        else
            end -= up * rise;
    }

    private bool IsClear(Vector3 point, bool ignoreOthers) => Probe(point) is { } hit && (ignoreOthers || hit == ground);

    /// <summary>What lies below a point on the mesh's layer.</summary>
    private GameObject? Probe(Vector3 point)
    {
        Ray down = new(point + ProbeHeight * up, -up);
        float length = KickStarter.settingsManager.navMeshRaycastLength;
        if (!Physics3D.First(down, length, Layers.Mask(ground.Layer), out Hit3D hit))
            return null;
        if (hit.Collider.GameObject != ground && !_obstacles.Contains(hit.Collider))
            _obstacles.Add(hit.Collider);
        return hit.Collider.GameObject;
    }
}

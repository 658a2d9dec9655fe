/*
 * Turns the colliders of NavSources into the triangles on which an agent's centre may be. Add
 * sorts each source's pieces into _ground or _obstacles, and the instance's Bake then works on
 * both lists, so the sources must all be added first. The ground is flattened, united and shrunk,
 * while ledges and obstacles are widened by the agent's radius and cut out. Heights survive the
 * flattening in a HeightField, which also decides what counts as a ledge and which obstacles
 * matter.
 */
using System.Numerics;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Buffer;
using NetTopologySuite.Operation.OverlayNG;
using NetTopologySuite.Triangulate.Polygon;

namespace Ferrow;

/// <summary>
/// Bakes the navigation mesh in the ground plan: unites the ground, subtracts obstacles and ledges, shrinks the rest by the
/// agent's radius and triangulates it.
/// </summary>
internal sealed class NavBaker
{
    /// <summary>Closes the hairline gaps that rounding leaves between adjoining grounds.</summary>
    private const float Seam = 0.002f;
    /// <summary>
    /// The longest stretch that one height sample stands for, so a ledge shorter than this can be
    /// missed.
    /// </summary>
    private const float LedgeSampleSpacing = 0.2f;

    /// <summary>
    /// The cosine is about 0.695. The limit lies one degree above the 45 of the warning, so that
    /// rounding does not reject a slope of exactly 45 degrees.
    /// </summary>
    private static readonly float _flatEnough = MathF.Cos(float.DegreesToRadians(46));

    // Mitred corners keep the number of triangles, and so of path corners, low.
    private static readonly BufferParameters _mitred = new(2, EndCapStyle.Square, JoinStyle.Mitre, 1.5);

    private readonly GeometryFactory _factory = new();
    /// <summary>
    /// Anticlockwise in the ground plan, as HeightField requires; FindLedges relies on the common
    /// direction too.
    /// </summary>
    private readonly List<(Vector3 A, Vector3 B, Vector3 C)> _ground = [];
    private readonly List<Convex> _obstacles = [];

    /// <summary>Null when the sources leave no room to stand.</summary>
    public static NavSurface? Bake(NavSource[] sources)
    {
        NavBaker baker = new();
        foreach (NavSource source in sources)
            baker.Add(source);
        return baker._ground.Count > 0 ? baker.Bake() : null;
    }

    private void Add(NavSource source)
    {
        List<Collider3D> colliders = [];
        source.GameObject.GetAll(colliders);
        // Comparing with this count later shows whether this source added a face of its own.
        int groundBefore = _ground.Count;
        foreach (Collider3D collider in colliders.Where(collider => collider.Enabled))
        {
            foreach (Convex piece in collider.Pieces)
            {
                if (source.IsObstacle)
                    _obstacles.Add(piece);
                else
                    AddGround(piece.GetFaces());
            }
        }

        // A source whose colliders are all disabled passes without a warning.
        if (colliders.Count == 0)
            Log.Warning($"The NavSource on '{source.Name}' has no 3D collider to take its shape from.", source);
        else if (!source.IsObstacle && _ground.Count == groundBefore && colliders.Exists(collider => collider.Enabled))
            Log.Warning(
                $"The NavSource on '{source.Name}' has no walkable face: ground is a box or a mesh, at most 45 degrees steep.",
                source
            );
    }

    private void AddGround(Vector3[] faces)
    {
        for (int i = 0; i < faces.Length; i += 3)
        {
            // The normal is left unnormalised, so its length is scaled by the cosine instead. The
            // 1e-8 floor drops faces that have no area in the plan.
            Vector3 normal = Vector3.Cross(faces[i + 1] - faces[i], faces[i + 2] - faces[i]);
            if (MathF.Abs(normal.Y) <= MathF.Max(normal.Length() * _flatEnough, 1e-8f))
                continue;
            // Swapping two corners makes the winding uniform. The triangle (0,0,0), (1,0,0),
            // (0,0,1) has a normal with y = -1 and keeps its order.
            _ground.Add(normal.Y < 0 ? (faces[i], faces[i + 1], faces[i + 2]) : (faces[i], faces[i + 2], faces[i + 1]));
        }
    }

    private NavSurface? Bake()
    {
        HeightField heights = new(_ground);
        Geometry ground = Unite(heights.Triangles.Select(triangle => Hull([triangle.A, triangle.B, triangle.C])));
        // Growing by 0.002 closes gaps of up to 0.004 between grounds. Shrinking by 0.402 takes
        // that back and leaves the border 0.4 inside the real edge.
        Geometry area = ground.Buffer(Seam, _mitred).Buffer(-NavMesh.AgentRadius - Seam, _mitred);

        List<Geometry> blocked = [.. FindLedges(heights).Select(ledge => ledge.Buffer(NavMesh.AgentRadius, _mitred))];
        foreach (Convex obstacle in _obstacles.Where(obstacle => IsInTheWay(obstacle, heights)))
            blocked.Add(Hull(obstacle.GetCorners().Select(Plan.Of)).Buffer(obstacle.Radius + NavMesh.AgentRadius, _mitred));
        if (blocked.Count > 0)
            area = OverlayNGRobust.Overlay(area, Unite(blocked), NetTopologySuite.Operation.Overlay.SpatialFunction.Difference);

        NavTriangle[] triangles = area.IsEmpty ? [] : Triangulate(area);
        return triangles.Length > 0 ? new NavSurface(triangles, heights) : null;
    }

    /// <summary>
    /// The floor is taken below the obstacle's centre; with no ground there it counts as in the
    /// way, since its rim may still reach over some. Above a floor at 0, a beam starting at 1.5
    /// blocks and one starting at 2.5 does not.
    /// </summary>
    private static bool IsInTheWay(Convex obstacle, HeightField heights) =>
        heights.At(Plan.Of((obstacle.Low + obstacle.High) / 2)) is not { } floor
        || (obstacle.High.Y > floor && obstacle.Low.Y < floor + NavMesh.AgentHeight);

    /// <summary>The stretches of the ground's open edges at which the height changes by more than a step.</summary>
    private IEnumerable<Geometry> FindLedges(HeightField heights)
    {
        // Neighbouring triangles wind the same way and so run along their shared edge in opposite
        // directions. An edge whose reverse is missing is therefore open.
        HashSet<(Vector3 From, Vector3 To)> edges =
        [
            .. _ground.SelectMany(face => new[] { (face.A, face.B), (face.B, face.C), (face.C, face.A) }),
        ];
        return edges
            .Where(edge => !edges.Contains((edge.To, edge.From)))
            .SelectMany(edge => FindLedges(Plan.Of(edge.From), Plan.Of(edge.To), heights));
    }

    private IEnumerable<Geometry> FindLedges(Vector2 from, Vector2 to, HeightField heights)
    {
        // An edge of length 0.5 gets 3 samples, as 2.5 is rounded up.
        int samples = (int)MathF.Ceiling(Vector2.Distance(from, to) / LedgeSampleSpacing);
        Vector2 step = (to - from) / samples;
        // The heights are compared 0.01 to either side of the edge, which is beyond the hairline
        // gaps.
        Vector2 aside = Vector2.Normalize(new Vector2(step.Y, -step.X)) * (5 * Seam);
        int? start = null;
        // The extra round at i == samples takes no sample; it closes a ledge that runs to the end
        // of the edge.
        for (int i = 0; i <= samples; i++)
        {
            // Samples lie in the middle of their stretch. If one side has no ground, the
            // difference is null and matches neither limit, so an outer border is not a ledge; the
            // shrinking in Bake deals with it.
            Vector2 point = from + step * (i + 0.5f);
            bool isLedge =
                i < samples
                && heights.At(point + aside) - heights.At(point - aside) is > NavMesh.StepHeight or < -NavMesh.StepHeight;
            if (isLedge)
                start ??= i;
            else if (start is { } first)
            {
                // Samples 2 to 4 give the line from step 2 to step 5, as i is already one past the
                // last ledge.
                yield return Hull([from + step * first, from + step * i]);
                start = null;
            }
        }
    }

    private static NavTriangle[] Triangulate(Geometry area)
    {
        Geometry polygons = ConstrainedDelaunayTriangulator.Triangulate(area);
        NavTriangle[] triangles = new NavTriangle[polygons.NumGeometries];
        for (int i = 0; i < triangles.Length; i++)
        {
            Coordinate[] ring = polygons.GetGeometryN(i).Coordinates;
            // The ring has four points, the last repeating the first, so reversing keeps it closed
            // and its first three points are still the corners.
            if (!NetTopologySuite.Algorithm.Orientation.IsCCW(ring))
                Array.Reverse(ring);
            triangles[i] = new NavTriangle(ToPlan(ring[0]), ToPlan(ring[1]), ToPlan(ring[2]));
        }
        return triangles;
    }

    private static Vector2 ToPlan(Coordinate point) => new((float)point.X, (float)point.Y);

    private static Geometry Unite(IEnumerable<Geometry> shapes) => OverlayNGRobust.Union(shapes);

    /// <summary>
    /// Two points give a line and three a triangle, whatever order they come in.
    /// </summary>
    private Geometry Hull(IEnumerable<Vector2> points) =>
        _factory.CreateMultiPointFromCoords([.. points.Select(point => new Coordinate(point.X, point.Y))]).ConvexHull();
}

/*
 * Times a route search across a polygon area with holes and standing characters, once on an
 * unchanged area and once just after a change. Open builds the area and the characters, then
 * starts the scene's navigation with them. Both benchmarks ask for the same two points, so the
 * difference between them is the cost of the change.
 */
using TLW;

namespace Benchmarks;

/// <summary>How long does a click take to find its route? The area has 100 corners and five holes, and ten idle characters stand on it.</summary>
[MemoryDiagnoser]
public class RouteBenchmarks
{
    private static readonly Vector3 _from = new(-7.5f, 0, 0);
    private static readonly Vector3 _to = new(7.5f, 0.5f, 0);

    private GameRun _run = null!;
    private PolygonCollider2D _ground = null!;
    /// <summary>
    /// Its parity decides the area's offset in ClickAfterChange.
    /// </summary>
    private int _clicks;

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        GameObject field = new("Field");
        _ground = field.Add<PolygonCollider2D>();
        _ground.IsTrigger = true;
        // The first ring is the outline with 100 corners; the five that follow are holes with 6
        // corners each.
        _ground.Paths =
        [
            Ring(default, new Vector2(9, 4.5f), 100),
            .. ((Vector2[])[new(-5, 0.5f), new(-2, -1.5f), new(0.5f, 1.2f), new(3, -1), new(5.5f, 0.8f)]).Select(center =>
                Ring(center, Vector2.One, 6)
            ),
        ];
        for (int i = 0; i < 10; i++)
        {
            GameObject person = new("Person");
            // A loose row in three heights: person 4 stands at x = -0.4, y = 0.
            person.Transform.Position = new Vector3(i * 1.4f - 6, i % 3 * 0.6f - 0.6f, 0);
            person.Add<CircleCollider2D>().Radius = 0.4f;
            person.Add<NPC>();
        }

        KickStarter.sceneSettings.navigationMethod = TLW_NavigationMethod.PolygonCollider;
        KickStarter.sceneSettings.navMesh = field.Add<NavigationMesh>();
        KickStarter.sceneSettings.OnInitGameEngine();
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a click across the area")]
    public Vector3[] Click() => KickStarter.navigationManager.navigationEngine.GetPointsArray(_from, _to);

    [Benchmark(Description = "the same when the area has just changed, with nothing cached")]
    public Vector3[] ClickAfterChange()
    {
        // Switches between 0.001 and 0, so the offset differs from the one before on every call,
        // yet the area never drifts away.
        _ground.Offset = new Vector2(0, ++_clicks % 2 * 0.001f);
        return Click();
    }

    /// <summary>A ragged polygon, like one drawn by hand.</summary>
    private static Vector2[] Ring(Vector2 center, Vector2 radius, int corners)
    {
        var ring = new Vector2[corners];
        for (int i = 0; i < corners; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / corners);
            // Only the distance from the centre is random while the angle keeps rising, so the
            // edge is ragged but never crosses itself.
            ring[i] = center + new Vector2(cos, sin) * radius * Chance.Float(0.8f, 1);
        }
        return ring;
    }
}

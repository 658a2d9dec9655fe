/*
 * Checks the geometry of 2D colliders and the queries of `Physics2D` against positions worked out
 * by hand. Most tests place colliders and query them at once, without running a frame, so changes
 * to shape, place or layer have to count immediately. Queries fill a buffer that the caller owns
 * and return how many entries they wrote.
 */
namespace Ferrow.Tests;

public class ColliderTests : EngineTest
{
    /// <summary>
    /// All bits are set, so the mask matches each layer; 1 &lt;&lt; 3 matches only layer 3, and 0
    /// none.
    /// </summary>
    private const int Everything = -1;

    [Fact]
    public void A_new_hole_and_an_island_in_it_take_effect_immediately()
    {
        // Squares nest around the origin, and a point is inside when an odd number of them holds
        // it: one gives solid, two a hole, three an island.
        PolygonCollider2D ground = NewSquares(10);
        Assert.True(ground.Contains(Vector2.Zero));
        Add(ground, 6);
        Assert.False(ground.Contains(Vector2.Zero));
        Assert.Equal(0, Physics2D.Touching(Vector2.Zero, 0, Everything, new Collider2D[1]));
        Add(ground, 2);
        Assert.True(ground.Contains(Vector2.Zero));
        // The point lies in the hole, 1 away from the outer ring at 6 but 3 away from the island's
        // edge at 2.
        Assert.Equal(new Vector2(6, 1), ground.Closest(new Vector2(5, 1)));
    }

    [Fact]
    public void A_point_test_agrees_with_the_shape_everywhere()
    {
        // A star with many edges at every height, moved, turned and stretched: rows and edges must fit together everywhere.
        Vector2[] star =
        [
            .. Enumerable
                .Range(0, 40)
                .Select(i => (i % 2 == 0 ? 5 : 2) * new Vector2(MathF.Sin(i * MathF.Tau / 40), MathF.Cos(i * MathF.Tau / 40))),
        ];
        var collider = new GameObject("Star").Add<PolygonCollider2D>();
        collider.Paths = [star];
        collider.Transform.Position = new(3, -2, 0);
        collider.Transform.Angles = new(0, 0, 20);
        collider.Transform.LocalScale = new(2, 1, 1);
        for (int i = 0; i < 2000; i++)
        {
            Vector2 local = Chance.InCircle() * 6;
            // Swapping X and Y measures the angle clockwise from the Y axis, as the star was
            // built, in units of edges. For example (1, 0) gives 10, and `star[10]` is the tip at
            // (5, 0).
            float angle = MathF.Atan2(local.X, local.Y) / MathF.Tau * 40;
            if (angle < 0)
                angle += 40;
            // The remainder closes the ring: edge 39 ends at point 0, and an angle rounded up to
            // 40 starts there too.
            Vector2 a = star[(int)angle % 40],
                b = star[((int)angle + 1) % 40];
            // Cross product of the edge and the way to the point. The corners run clockwise, so it
            // is negative on the inner side.
            float side = (b.X - a.X) * (local.Y - a.Y) - (b.Y - a.Y) * (local.X - a.X);
            // So close to an edge, rounding in the transform may decide either way.
            if (MathF.Abs(side) < 0.001f)
                continue;
            Vector3 world = collider.Transform.PointToWorld(new Vector3(local, 0));
            Assert.True(collider.Contains(new Vector2(world.X, world.Y)) == side < 0, $"{local}");
        }
    }

    [Fact]
    public void A_raycast_reports_hits_at_its_start_and_along_it_nearest_and_front_most_first()
    {
        // Near faces give the distances: the origin is inside the first box (0), the pair at 5
        // begins at 4, and the last at 9. Of the pair, the one with the smaller Z comes first.
        Collider2D around = NewBox("Around", new(0, 0, 0), 2),
            far = NewBox("Far", new(10, 0, 0), 2);
        Collider2D back = NewBox("Back", new(5, 0, 1), 2),
            front = NewBox("Front", new(5, 0, 0), 2);
        front.IsTrigger = true;
        NewBox("Off", new(3, 0, 0), 1).Enabled = false;

        var hits = new Hit2D[4];
        // The direction has length 3, yet distances come out in world units. The trigger is
        // reported, the disabled box at 3 is not.
        Assert.Equal(4, Physics2D.All(Vector2.Zero, new Vector2(3, 0), 100, Everything, hits));
        Assert.Equal([around, front, back, far], hits.Select(hit => hit.Collider));
        Assert.Equal([0, 4, 4, 9], hits.Select(hit => hit.Distance));
        // With room for two, the result is the number written, not the four that lie on the ray.
        Assert.Equal(2, Physics2D.All(Vector2.Zero, Vector2.UnitX, 100, Everything, hits.AsSpan(0, 2)));

        // Without direction and length, the ray becomes a point test that still picks the
        // front-most box.
        Assert.True(Physics2D.First(new Vector2(5, 0.5f), Vector2.Zero, 0, Everything, out Hit2D here));
        Assert.Equal((front, new Vector2(5, 0.5f)), (here.Collider, here.Point));
        Assert.False(Physics2D.First(Vector2.Zero, Vector2.UnitY, 100, 0, out _));
    }

    [Fact]
    public void A_ray_hits_a_circle_collider_at_its_edge()
    {
        var round = new GameObject("Round").Add<CircleCollider2D>();
        round.Radius = 1;
        // Radius 1 at scale 2 reaches to 2, so a ray from -5 travels 3.
        round.Transform.LocalScale = new Vector3(2, 2, 2);
        Assert.True(Physics2D.First(new Vector2(-5, 0), Vector2.UnitX, 100, Everything, out Hit2D hit));
        Assert.Equal(3, hit.Distance, 0.0001f);
        Assert.Equal(new Vector2(0, 2), round.Closest(new Vector2(0, 7)));
    }

    [Fact]
    public void A_layer_changed_in_a_callback_counts_for_the_next_query_in_it()
    {
        Collider2D box = NewBox("Box", Vector3.Zero, 1);
        var found = new Collider2D[1];
        List<int> counts = [];
        // The three queries share one callback, so no physics step can bring the colliders up to
        // date between them.
        NewRecorder("Asker").On["Update"] = () =>
        {
            counts.Add(Physics2D.Touching(Vector2.Zero, 0.1f, 1 << 3, found));
            box.GameObject.Layer = 3;
            counts.Add(Physics2D.Touching(Vector2.Zero, 0.1f, 1 << 3, found));
            box.GameObject.IsActive = false;
            counts.Add(Physics2D.Touching(Vector2.Zero, 0.1f, 1 << 3, found));
        };
        Frames(1);
        Assert.Equal([0, 1, 0], counts);
    }

    [Fact]
    public void Point_tests_allocate_nothing()
    {
        NewSquares(10);
        var found = new Collider2D[1];
        // A first query does the work that is needed only once, so that it is not counted below.
        Physics2D.Touching(Vector2.Zero, 0.05f, Everything, found);
        Assert.Equal(
            0,
            Allocated.By(() =>
            {
                for (int i = 0; i < 1000; i++)
                    Physics2D.Touching(new Vector2(i * 0.01f, 0), 0.05f, Everything, found);
            })
        );
    }

    private static Collider2D NewBox(string name, Vector3 position, float size)
    {
        var box = new GameObject(name).Add<BoxCollider2D>();
        box.Transform.Position = position;
        box.Size = new Vector2(size);
        return box;
    }

    private static PolygonCollider2D NewSquares(float half)
    {
        var polygon = new GameObject("Ground").Add<PolygonCollider2D>();
        Add(polygon, half);
        return polygon;
    }

    /// <summary>
    /// Raises the count first, since the new path goes into the last slot. The squares all run
    /// clockwise, so a hole comes from nesting alone and not from direction.
    /// </summary>
    private static void Add(PolygonCollider2D polygon, float half)
    {
        polygon.PathCount++;
        polygon.SetPath(polygon.PathCount - 1, [new(-half, -half), new(-half, half), new(half, half), new(half, -half)]);
    }
}

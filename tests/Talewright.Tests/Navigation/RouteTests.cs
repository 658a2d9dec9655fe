/*
 * Tests 2D pathfinding over polygon areas with holes and bystanders. Most tests go through Route,
 * which asks the navigation engine for points and turns them into short text, so that an expected
 * route can be read as a list of corners without its starting point. Stand places the characters
 * that routes have to avoid, and holes or polygons are changed on the open scene between calls.
 * The last test builds a random maze instead and samples positions along the routes, drawing its
 * shapes from Star.
 */
using System.Globalization;

namespace TLW.Tests;

/// <summary>The garden is a lawn with a pond in its middle and a narrow path that leads off to the right, and a terrace beyond a wall.</summary>
public class RouteTests
{
    [Fact]
    public void Routes_keep_to_the_walkable_area()
    {
        using var run = TestRun.Open("Scenes/Garden");
        (string Where, Vector2 From, Vector2 To, string Route)[] cases =
        [
            ("in plain sight", new(-4, -2), new(4, -2), "(4, -2)"),
            ("round the pond", new(-3, 0.5f), new(3, 0.5f), "(-1, 1) (1, 1) (3, 0.5)"),
            ("into the narrow path", new(0, 2), new(7, 0), "(5, 0.4) (7, 0)"),
            ("beside the lawn", new(-4, -2), new(-2.3f, -8), "(-2.3, -3)"),
            ("into the pond", new(-3, 0), new(0.2f, -0.9f), "(-1, -1) (0.2, -1)"),
            ("to the terrace, as near as one can get", new(-4, 2), new(-3, 11), "(-3, 3)"),
            ("to the lawn from the terrace", new(-4, 11), new(0, 2), "(0, 10)"),
        ];
        // A target off the starting polygon is replaced by a reachable point on its edge. From the
        // pond (0.2, -0.9) becomes (0.2, -1), and a walk towards the terrace ends at the lawn's
        // upper edge, since no route joins the two polygons.
        foreach ((string where, Vector2 from, Vector2 to, string route) in cases)
        {
            Assert.Equal($"{where}: {route}", $"{where}: {Route(from, to)}");
        }
    }

    [Fact]
    public void A_route_avoids_idle_characters_but_not_walking_ones_or_its_own()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NPC ann = Stand("Ann", new(-2, -2));
        Vector2 from = new(-4, -2),
            to = new(4, -2);

        // Ann's radius is 0.4, so the route passes her at Y = -2 + 0.4 = -1.6.
        Assert.Equal("(-2, -1.6) (4, -2)", Route(from, to));
        // Given as the walker, Ann is no obstacle to her own route.
        Assert.Equal("(4, -2)", Route(from, to, ann));
        ann.charState = CharState.Move;
        Assert.Equal("(4, -2)", Route(from, to));
    }

    [Fact]
    public void A_route_does_not_pass_between_two_characters_that_stand_close_together()
    {
        using var run = TestRun.Open("Scenes/Garden");
        Stand("Ann", new(-2, -2));
        // Bob is about 0.42 from Ann, less than their two radii of 0.4 together, so the circles
        // overlap and the route must go below both.
        Stand("Bob", new(-1.7f, -1.7f));
        Assert.Equal("(-2, -2.4) (4, -2.2)", Route(new(-4, -2), new(4, -2.2f)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_route_that_ends_beside_a_bystander_stays_on_its_side_of_a_thin_obstacle(bool isReversed)
    {
        using var run = TestRun.Open("Scenes/Garden");
        PolygonCollider2D fence = new GameObject("Fence").Add<PolygonCollider2D>();
        fence.PathCount = 1;
        fence.SetPath(0, [new(3, -2.5f), new(3.1f, -2.5f), new(3.1f, 2), new(3, 2)]);
        KickStarter.sceneSettings.navMesh!.AddHole(fence);
        // Ann's circle reaches X = 3.3, past the fence between 3 and 3.1, and the point beside her
        // at 2.95 is inside it. Moving that end out of the circle could therefore land it on the
        // wrong side of the fence.
        Stand("Ann", new(2.7f, -1), radius: 0.6f);
        Vector3 beside = new(2.95f, -1, 0);
        Vector3 beyond = new(4.5f, -1, 0);

        NavigationEngine engine = KickStarter.navigationManager.navigationEngine;
        Vector3[] route = isReversed ? engine.GetPointsArray(beyond, beside) : engine.GetPointsArray(beside, beyond);
        // The fence runs from Y = -2.5 to 2, so a route that truly goes round it has a point at or
        // beyond one of those ends, give or take 0.01.
        Assert.Contains(route, point => point.Y <= -2.49f || point.Y >= 1.99f);
        // Only the reversed route ends beside Ann, and it must still be left of the fence there.
        Assert.Equal(isReversed, route[^1].X < 3);
    }

    [Fact]
    public void A_route_squeezes_past_a_character_that_blocks_the_only_way()
    {
        using var run = TestRun.Open("Scenes/Garden");
        Stand("Ann", new(6.5f, 0), radius: 0.6f);
        // The route passes 0.3 from Ann's centre, inside her radius of 0.6, because the narrow
        // path has no room for the full distance.
        Assert.Equal("(6.5, 0.3) (7.8, 0)", Route(new(4, 0.1f), new(7.8f, 0)));
    }

    [Fact]
    public void Routes_and_evasion_respect_the_areas_scale_and_offset()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NavigationMesh lawn = KickStarter.sceneSettings.navMesh!;
        lawn.Transform.LocalScale = new Vector3(2, 2, 1);
        lawn.PolygonCollider2Ds[0].Offset = new Vector2(1, 0);
        Stand("Ann", new(-2, -4));

        // The offset is applied before the scale: the pond's corner (-1, 1) moves to (0, 1) and
        // then to (0, 2), and (1, 1) becomes (4, 2).
        Assert.Equal("(0, 2) (4, 2) (8, 1)", Route(new(-4, 1), new(8, 1)));
        // Ann's circle is not scaled with the lawn, so the distance kept from her is still 0.4.
        Assert.Equal("(-2, -3.6) (4, -3.9)", Route(new(-4, -4), new(4, -3.9f)));
    }

    [Fact]
    public void A_character_on_a_second_polygon_does_not_cut_a_walk_short()
    {
        using var run = TestRun.Open("Scenes/Garden");
        Assert.Single(run.Logged(LogKind.Warning), text => text.StartsWith("Character evasion cannot occur for multiple"));
        // This lowers the terrace's edge from Y = 10 to 2.5, so it overlaps the lawn, which
        // reaches up to 3. The walk can now cross from one polygon to the other, with Ann standing
        // in its line.
        KickStarter.sceneSettings.navMesh!.PolygonCollider2Ds[1].Offset = new Vector2(0, -7.5f);
        Stand("Ann", new(-4, 3.5f));
        Assert.Equal("(-4, 4.4)", Route(new(-4, 0), new(-4, 4.4f)));
    }

    [Fact]
    public void A_hole_follows_its_object_until_it_is_removed()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NavigationMesh lawn = KickStarter.sceneSettings.navMesh!;
        PolygonCollider2D bench = Get<PolygonCollider2D>("Bench");
        Vector2 from = new(-4.5f, 0),
            to = new(-1.5f, 0);
        Assert.Equal("(-1.5, 0)", Route(from, to));

        lawn.AddHole(bench);
        // Adding the same hole again must change nothing: there is one warning, and a single
        // RemoveHole below restores the straight route.
        lawn.AddHole(bench);
        Assert.Equal("(-3.5, 2) (-2.5, 2) (-1.5, 0)", Route(from, to));
        Assert.Single(run.Logged(LogKind.Warning), text =>
            text.StartsWith("Changes to Lawn's holes will not be saved because it has no RememberNavMesh2D script")
        );

        // The hole is not added again, yet the next route already bends one unit lower, at Y = 1
        // instead of 2.
        bench.Transform.Position -= Vector3.UnitY;
        Assert.Equal("(-3.5, 1) (-2.5, 1) (-1.5, 0)", Route(from, to));

        lawn.RemoveHole(bench);
        Assert.Equal("(-1.5, 0)", Route(from, to));
    }

    [Fact]
    public void Holes_may_overlap_each_other_and_the_edge_of_the_area()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NavigationMesh lawn = KickStarter.sceneSettings.navMesh!;
        PolygonCollider2D area = lawn.PolygonCollider2Ds[0];
        lawn.AddHole(NewHole(new(-4, -1), new(-2, 1)));
        lawn.AddHole(NewHole(new(-3, -2), new(-2.5f, 2)));
        lawn.AddHole(NewHole(new(-6, 1.5f), new(-4.8f, 2)));

        // This point is inside both the first and the second hole; overlapping must not turn it
        // back into ground.
        Assert.False(area.Contains(new Vector2(-2.75f, 0)));
        // The third hole sticks out over the lawn's edge, and the part outside must not become
        // walkable either.
        Assert.False(area.Contains(new Vector2(-5.5f, 1.8f)));
        // The last leg from (-2.5, -2) to (-1.5, 0) runs exactly through the first hole's corner
        // (-2, -1), so no separate turn is listed there.
        Assert.Equal("(-4, -1) (-3, -2) (-2.5, -2) (-1.5, 0)", Route(new(-4.5f, 0), new(-1.5f, 0)));

        // A hole larger than the whole area must leave no ground.
        lawn.AddHole(NewHole(new(-100, -100), new(100, 100)));
        run.Frames();
        Assert.False(area.Contains(new Vector2(-1.5f, 0)));

        static PolygonCollider2D NewHole(Vector2 low, Vector2 high)
        {
            PolygonCollider2D hole = new GameObject("Hole").Add<PolygonCollider2D>();
            hole.Paths =
            [
                [low, new Vector2(high.X, low.Y), high, new Vector2(low.X, high.Y)],
            ];
            return hole;
        }
    }

    [Fact]
    public void A_route_through_several_waypoints_has_no_duplicate_points()
    {
        using var run = TestRun.Open("Scenes/Garden");
        Vector3 pier = new(1, 1, 0),
            gate = new(3, 0.5f, 0);
        // The pier coincides with the pond's corner (1, 1) and is also given twice as a waypoint,
        // but it may appear only once in the result.
        Vector3[] way = KickStarter.navigationManager.navigationEngine.GetPointsArray(
            new Vector3(-3, 0.5f, 0),
            [pier, pier, gate]
        );
        Assert.Equal([new Vector3(-1, 1, 0), pier, gate], way);
    }

    [Fact]
    public void Without_a_walkable_area_characters_walk_straight()
    {
        using var run = TestRun.Open("Scenes/Garden");
        // An empty outline leaves nothing to walk on, so the engine warns and returns just the
        // target.
        KickStarter.sceneSettings.navMesh!.PolygonCollider2Ds[0].Paths =
        [
            [],
        ];
        Assert.Equal("(4, 2)", Route(new(-4, -2), new(4, 2)));
        Assert.Contains(run.Logged(LogKind.Warning), text =>
            text.StartsWith("Pathfinding error - cannot build spanning tree from (-4.00, -2.00) to (4.00, 2.00)")
        );
    }

    /// <summary>Checked by sampling along each route, because the area is too irregular to state the expected routes.</summary>
    [Fact]
    public void No_route_through_a_crowded_maze_leaves_the_ground_or_crosses_a_character()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NavigationMesh lawn = KickStarter.sceneSettings.navMesh!;
        PolygonCollider2D ground = lawn.PolygonCollider2Ds[0];
        // The first outline is the ground and the three smaller ones inside it are holes. The
        // shapes differ from run to run.
        ground.Paths = [Star(default, 9, 60), Star(new(-4, 1), 1.5f, 9), Star(new(0, -1.5f), 2, 11), Star(new(4, 1), 1.5f, 7)];
        List<Vector2> people = [new(-2, 1), new(-1.8f, 1.3f), new(2, 1.5f), new(1.5f, 2), new(3, -2)];
        foreach (Vector2 place in people)
            Stand("Somebody", place);

        int routes = 0;
        while (routes < 200)
        {
            Vector2 from = Chance.InCircle() * 8,
                to = Chance.InCircle() * 8;
            // Rejected pairs are not counted, so 200 routes are really requested.
            if (!IsFree(from) || !IsFree(to))
                continue;
            routes++;
            foreach (
                Vector3 place in KickStarter.navigationManager.navigationEngine.GetPointsArray(
                    new Vector3(from, 0),
                    new Vector3(to, 0)
                )
            )
            {
                Vector2 next = new(place.X, place.Y);
                // Checks about a hundred positions on this leg, so a shortcut between two valid
                // corners is noticed too.
                for (float share = 0; share <= 1; share += 0.01f)
                {
                    Vector2 step = Vector2.Lerp(from, next, share);
                    Assert.True(
                        Vector2.Distance(ground.Closest(step), step) < 0.03f,
                        $"{step} is off the ground on the way to {to}"
                    );
                    // The limit of 0.25 is below the characters' radius of 0.4: a route may graze
                    // the rim of a circle but not pass near its centre.
                    Assert.True(
                        people.TrueForAll(person => Vector2.Distance(person, step) > 0.25f),
                        $"{step} is inside a character on the way to {to}"
                    );
                }
                // The next leg starts where this one ended.
                from = next;
            }
        }

        // The margin of 0.45 exceeds the radius of 0.4, which keeps both ends of a route outside
        // the circles.
        bool IsFree(Vector2 place) =>
            ground.Contains(place) && people.TrueForAll(person => Vector2.Distance(person, place) > 0.45f);
    }

    /// <summary>
    /// Places the corners at equal angles, each at a random 60 to 100 percent of the radius.
    /// Because the angle only grows, the outline never crosses itself.
    /// </summary>
    private static Vector2[] Star(Vector2 center, float radius, int corners)
    {
        var star = new Vector2[corners];
        for (int i = 0; i < corners; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / corners);
            star[i] = center + new Vector2(cos, sin) * radius * Chance.Float(0.6f, 1);
        }
        return star;
    }

    /// <summary>
    /// Makes an idle character that routes avoid; its circle collider determines the distance kept.
    /// </summary>
    private static NPC Stand(string name, Vector2 place, float radius = 0.4f)
    {
        GameObject person = new(name);
        person.Transform.Position = new Vector3(place, 0);
        person.Add<CircleCollider2D>().Radius = radius;
        return person.Add<NPC>();
    }

    /// <summary>
    /// Rounds to two decimals to hide floating-point noise, and uses the invariant culture so that
    /// the decimal sign is a point on every machine. A walker, if given, is passed on as the
    /// character the route is for.
    /// </summary>
    private static string Route(Vector2 from, Vector2 to, TLW.Char? walker = null)
    {
        Vector3[] places = KickStarter.navigationManager.navigationEngine.GetPointsArray(
            new Vector3(from, 0),
            new Vector3(to, 0),
            walker
        );
        return string.Join(
            " ",
            places.Select(place => string.Create(CultureInfo.InvariantCulture, $"({place.X:0.##}, {place.Y:0.##})"))
        );
    }
}

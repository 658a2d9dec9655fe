/*
 * Bakes navigation meshes from boxes and checks routes, queries and walking agents against them.
 * The constructor lays the floor for each test; a test then adds its boxes and calls
 * NavMesh.Build, which must follow the last change to the geometry. The Route helper fills
 * _corners and returns them as text, so a test can compare the whole path or inspect the corners
 * of the latest route.
 */
using System.Globalization;
using System.Numerics;

namespace Ferrow.Tests;

/// <summary>The floor reaches from -10 to 10 at height 0.</summary>
public class NavMeshTests : EngineTest
{
    private readonly List<Vector3> _corners = [];

    /// <summary>
    /// A box 1 high and centred at -0.5 has its top at height 0.
    /// </summary>
    public NavMeshTests() => AddBox(new(0, -0.5f, 0), new(20, 1, 20), isObstacle: false);

    [Fact]
    public void A_route_keeps_the_agent_radius_from_obstacles_and_passes_under_a_lintel()
    {
        AddBox(new(0, 1, 0), new(2, 2, 2));
        AddBox(new(0, 3, 5), new(2, 1, 2));
        NavMesh.Build();

        // The box ends at 1 and the mesh keeps 0.4 away from it, hence the corners at 1.4.
        // Starting at z = 0.5 makes the positive side the shorter way.
        Assert.Equal("(-5 0 0.5) (-1.4 0 1.4) (1.4 0 1.4) (5 0 0.5)", Route(new(-5, 0, 0.5f), new(5, 0, 0.5f)));
        // The lintel's underside is at 3 - 0.5 = 2.5, high enough to walk below, so the route
        // stays straight.
        Assert.Equal("(-5 0 5) (5 0 5)", Route(new(-5, 0, 5), new(5, 0, 5)));
        Assert.Equal("none", Route(new(-5, 0, 0), new(0, 0, 0)));
        Assert.Equal("none", Route(new(-5, 9, 5), new(5, 0, 5)));
        Assert.Equal("none", Route(new(float.NaN), new(5, 0, 5)));

        // The nearest border, at 1.4, is 0.3 away, just between the two search ranges.
        Assert.False(NavMesh.Nearest(new(1.1f, 0, 0), 0.29f, out _));
        Assert.True(NavMesh.Nearest(new(1.1f, 0, 0), 0.31f, out Vector3 found));
        Assert.Equal("(1.4 0 0)", Describe(found));
        Assert.True(NavMesh.Blocked(new(-5, 0, 0), new(5, 0, 0), out Vector3 at));
        Assert.Equal("(-1.4 0 0)", Describe(at));
        // Running along the border itself does not count as blocked.
        Assert.False(NavMesh.Blocked(new(-5, 0, 1.4f), new(5, 0, 1.4f), out _));
    }

    [Fact]
    public void A_ledge_is_reached_only_by_its_steps()
    {
        AddBox(new(5, 0.3f, 0), new(4, 0.6f, 4), isObstacle: false);
        NavMesh.Build();
        Assert.EndsWith("0 0)", Route(new(0, 0, 0), new(4, 0.6f, 0)));
        // The ledge begins at x = 3 and its rise of 0.6 is too high. The route still succeeds but
        // ends in front of it, at 3 - 0.4 = 2.6.
        Assert.Equal(2.6f, _corners[^1].X, 0.01f);

        // This step divides the rise into two of 0.3. It lies beyond z = 2, so the route has to
        // swing out that far.
        AddBox(new(5, 0.15f, 3), new(2, 0.3f, 2), isObstacle: false);
        NavMesh.Build();
        Assert.EndsWith("(4 0.6 0)", Route(new(0, 0, 0), new(4, 0.6f, 0)));
        Assert.Contains(_corners, corner => corner.Z > 2);
    }

    [Fact]
    public void Routes_through_a_field_of_obstacles_arrive_without_leaving_the_mesh_or_allocating()
    {
        for (int i = 0; i < 40; i++)
            AddBox(RandomPoint(), new(Chance.Float(0.2f, 1), 2, Chance.Float(0.2f, 1))).Transform.Angles = new(
                0,
                Chance.Float(0, 90),
                0
            );
        NavMesh.Build();

        int arrived = 0;
        for (int i = 0; i < 300; i++)
        {
            NavMesh.Nearest(RandomPoint(), 20, out Vector3 from);
            NavMesh.Nearest(RandomPoint(), 20, out Vector3 to);
            // Route returns true even if the goal is cut off; the path then ends elsewhere, which
            // is why arrivals are counted separately.
            Assert.True(NavMesh.Route(from, to, _corners));
            arrived += Vector3.Distance(_corners[^1], to) < 0.01f ? 1 : 0;
            for (int corner = 1; corner < _corners.Count; corner++)
            {
                // Samples each leg at steps of a twentieth, so that a shortcut across an obstacle
                // is noticed.
                for (float share = 0; share < 1; share += 0.05f)
                    Assert.True(NavMesh.Nearest(Vector3.Lerp(_corners[corner - 1], _corners[corner], share), 0.01f, out _));
            }
        }
        Assert.InRange(arrived, 280, 300); // a few points lie in enclosed pockets
        NavMesh.Nearest(new(-9, 0, -9), 20, out Vector3 start);
        NavMesh.Nearest(new(9, 0, 9), 20, out Vector3 end);
        // The list is passed in and reused, so a route need not allocate its result.
        Assert.Equal(0, Allocated.By(() => NavMesh.Route(start, end, _corners)));
    }

    [Fact]
    public void Agents_walk_round_obstacles_and_each_other_and_slide_along_the_border()
    {
        AddBox(new(0, 1, 0), new(2, 2, 2));
        NavMesh.Build();
        NavAgent east = AddAgent(new(-5, 0, 0.5f));
        NavAgent west = AddAgent(new(5, 0, 0.5f));
        east.Priority = 10;
        east.StopDistance = 1;
        east.GoTo(new(5, 0, 0.5f));
        west.GoTo(new(-5, 0, 0.5f));
        for (int frame = 0; frame < 400; frame++)
        {
            Frames(1);
            Assert.True(Vector3.Distance(east.Transform.Position, west.Transform.Position) > 0.5f);
            Assert.True(NavMesh.Nearest(west.Transform.Position, 0.01f, out _));
        }
        // StopDistance makes this agent halt 1 short of its goal, while the other walks right up
        // to its own.
        Assert.Equal(1, Vector3.Distance(new(5, 0, 0.5f), east.Transform.Position), 0.01f);
        Assert.Equal("(-5 0 0.5)", Describe(west.Transform.Position));
        Assert.True(west.Transform.Forward.X < -0.9f);

        west.Place(new(-1.5f, 0.2f, 0));
        // The full step would end at x = -1.2, inside the border at -1.4. The x part is cut off,
        // the z part is kept, and the height returns to the floor.
        west.Move(new(0.3f, 0, 0.3f));
        Assert.Equal("(-1.4 0 0.3)", Describe(west.Transform.Position));
    }

    [Fact]
    public void A_source_without_ground_is_reported_and_the_rest_is_baked()
    {
        GameObject empty = new("Empty");
        empty.Add<MeshCollider3D>().Mesh = new Mesh();
        empty.Add<NavSource>();
        NavMesh.Build();
        Assert.Contains(Log.Lines, line => line.Text.Contains("'Empty' has no walkable face"));
        // The floor is still baked, so one unusable source does not empty the mesh.
        Assert.False(NavMesh.IsEmpty);
    }

    private static Vector3 RandomPoint() => new(Chance.Float(-10, 10), 0, Chance.Float(-10, 10));

    private static GameObject AddBox(Vector3 center, Vector3 size, bool isObstacle = true)
    {
        GameObject box = new("Box");
        box.Transform.Position = center;
        box.Add<BoxCollider3D>().Size = size;
        box.Add<NavSource>().IsObstacle = isObstacle;
        return box;
    }

    private static NavAgent AddAgent(Vector3 position)
    {
        GameObject agent = new("Agent");
        agent.Transform.Position = position;
        return agent.Add<NavAgent>();
    }

    /// <summary>
    /// Rounds to one decimal, independent of the system's culture. Tiny negative values would print
    /// as -0, so the sign is removed there, while -0.5 keeps it.
    /// </summary>
    private static string Describe(Vector3 point) =>
        string.Create(CultureInfo.InvariantCulture, $"({point.X:0.#} {point.Y:0.#} {point.Z:0.#})")
            .Replace("-0 ", "0 ")
            .Replace("-0)", "0)");

    private string Route(Vector3 from, Vector3 to) =>
        NavMesh.Route(from, to, _corners) ? string.Join(" ", _corners.Select(Describe)) : "none";
}

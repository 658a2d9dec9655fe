/*
 * Checks how a path picks its next node, subdivides a route and builds its node list. Two tests
 * step through GetNextNode by hand, feeding each answer back in as the current node. The last one
 * places the path's object before building, since the object's position becomes the first node.
 */
namespace TLW.Tests;

public class PathsTests
{
    [Theory]
    [InlineData(TLW_PathType.ForwardOnly, "0 1 2 end")]
    [InlineData(TLW_PathType.Loop, "0 1 2 0 1 2 0")]
    [InlineData(TLW_PathType.PingPong, "0 1 2 1 0 1 2")]
    [InlineData(TLW_PathType.ReverseOnly, "2 1 0 end")]
    public void Nodes_are_walked_in_the_order_of_the_paths_type(TLW_PathType type, string order)
    {
        Paths path = new() { pathType = type, nodes = [default, Vector3.UnitX, Vector3.UnitY] };
        int previous = 0,
            current = order[0] - '0';
        List<string> walked = [];
        // The previous node gives PingPong its direction: at node 1 it goes on to 2 when coming
        // from 0, and back to 0 when coming from 2. The limit of seven stops the types that never
        // return -1.
        for (; current != -1 && walked.Count < 7; (current, previous) = (path.GetNextNode(current, previous, false), current))
            walked.Add($"{current}");
        if (current == -1)
            walked.Add("end");
        Assert.Equal(order, string.Join(" ", walked));
    }

    [Fact]
    public void A_random_path_visits_every_node_and_never_the_same_one_twice_running()
    {
        Paths path = new() { pathType = TLW_PathType.IsRandom, nodes = [default, default, default, default] };
        HashSet<int> visited = [];
        for (int i = 0, node = 0; i < 100; i++)
        {
            int next = path.GetNextNode(node, 0, false);
            Assert.NotEqual(node, next);
            visited.Add(node = next);
        }
        Assert.Equal([0, 1, 2, 3], visited.Order());
    }

    [Fact]
    public void Long_stretches_of_a_route_are_divided_evenly()
    {
        // A stretch of 10 with a limit of 3 needs four parts of 2.5, while the stretch of 2 stays
        // whole.
        Vector3[] route = new Paths().SetMaxDistances([default, new(10, 0, 0), new(10, 2, 0)], 3);
        Assert.Equal([0, 2.5f, 5, 7.5f, 10, 10], route.Select(point => point.X));
    }

    [Fact]
    public void A_path_begins_where_its_object_stands()
    {
        using var run = TestRun.Open("Yard");
        Paths path = new GameObject().Add<Paths>();
        path.Transform.Position = new Vector3(2, 1, 0);

        // This point is within 0.0005 of the object in X and Y, so the object's position replaces
        // it despite the different Z.
        path.BuildNavPath([new(2.0005f, 1, 5), new(4, 1, 0)]);
        Assert.Equal([new(2, 1, 0), new(4, 1, 0)], path.nodes);
        path.BuildNavPath([new(2, 3, 0)]);
        Assert.Equal([new(2, 1, 0), new(2, 3, 0)], path.nodes);
        Assert.Equal(2, path.GetTotalLength());
    }
}

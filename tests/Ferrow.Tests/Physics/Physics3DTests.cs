/*
 * Checks 3D queries, bodies, joints, the walker and the handling of bad input. The helpers put
 * colliders of known size into the scene; the tests then either query them directly or let
 * `Frames` advance the simulation and compare resting places with sums of sizes. Expected values
 * assume a sphere radius of 0.5 and a capsule that reaches 1 up and down from its centre. Tests
 * with random input use fixed seeds, so a failure can be repeated.
 */
namespace Ferrow.Tests;

public class Physics3DTests : EngineTest
{
    private const int AllLayers = -1;

    private static T New<T>(Vector3 position)
        where T : Collider3D, new()
    {
        T collider = new GameObject(typeof(T).Name).Add<T>();
        collider.Transform.Position = position;
        return collider;
    }

    private static BoxCollider3D NewBox(Vector3 position, Vector3 size)
    {
        BoxCollider3D box = New<BoxCollider3D>(position);
        box.Size = size;
        return box;
    }

    /// <summary>A square of 20 by 20 whose top lies at height 0.</summary>
    private static Collider3D NewFloor(bool isMesh = false)
    {
        // Half of the box's height of 1 lies above its centre at -0.5, which puts the top at 0
        // like that of the mesh.
        if (!isMesh)
            return NewBox(new Vector3(0, -0.5f, 0), new Vector3(20, 1, 20));
        // Two triangles without thickness share the diagonal from corner 0 to corner 2.
        // Coordinates run from 0 to 1 across the 20 units, so a place x has (x + 10) / 20.
        MeshCollider3D floor = New<MeshCollider3D>(default);
        floor.Mesh = new Mesh
        {
            Vertices = [new(-10, 0, -10), new(10, 0, -10), new(10, 0, 10), new(-10, 0, 10)],
            Triangles = [0, 1, 2, 0, 2, 3],
            Coordinates = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
        };
        return floor;
    }

    private static Body3D NewBall(Vector3 position) => New<SphereCollider3D>(position).GameObject.Add<Body3D>();

    [Fact]
    public void Rays_meet_each_kind_of_collider_nearest_first_but_not_the_one_they_start_in()
    {
        // Tops lie at 7.5 for the box, 5 for the capsule, 2.5 for the ball and 0 for the floor.
        // Seen from height 10 that gives distances of 2.5, 5, 7.5 and 10. The turn about Y leaves
        // the box's top level, so its normal still points up.
        Collider3D floor = NewFloor(isMesh: true);
        Collider3D ball = New<SphereCollider3D>(new Vector3(5, 2, 0));
        Collider3D capsule = New<CapsuleCollider3D>(new Vector3(5, 4, 0));
        Collider3D box = NewBox(new Vector3(5, 7, 0), Vector3.One);
        box.Transform.Angles = new Vector3(0, 30, 0);
        // This box surrounds the ray's start and must be missing from the hits.
        NewBox(new Vector3(5, 10, 0), Vector3.One);

        Hit3D[] hits = new Hit3D[8];
        // The length of 3 must not scale the distances.
        Ray down = new(new Vector3(5, 10, 0), new Vector3(0, -3, 0));
        Assert.Equal(4, Physics3D.All(down, float.PositiveInfinity, AllLayers, hits));
        Assert.Equal([box, capsule, ball, floor], hits[..4].Select(hit => hit.Collider));
        Assert.Equal([2.5f, 5, 7.5f, 10], hits[..4].Select(hit => MathF.Round(hit.Distance, 3)));
        Assert.All(hits[..4], hit => Assert.Equal(1, hit.Normal.Y, 0.001f));
        Assert.All(hits[..4], hit => Assert.Equal(0, Vector3.Distance(new Vector3(5, 10 - hit.Distance, 0), hit.Point), 0.001f));
        // The ray meets the floor at x = 5, z = 0, which is (15 / 20, 10 / 20) in coordinates.
        Assert.Equal(0, Vector2.Distance(new Vector2(0.75f, 0.5f), hits[3].Coordinate), 0.001f);

        // At 5.9 the line passes 0.4 outside the capsule's edge at 5.5 and falls to the floor.
        // With a radius of 0.5 it reaches in to 5.4 and is stopped. The start at height 6 is
        // already below the box.
        Ray beside = down with { Origin = new Vector3(5.9f, 6, 0) };
        Assert.True(Physics3D.First(beside, 20, AllLayers, out Hit3D thin) && thin.Collider == floor);
        Assert.True(Physics3D.First(beside, 20, AllLayers, out Hit3D thick, radius: 0.5f) && thick.Collider == capsule);
    }

    [Fact]
    public void Slanted_rays_from_afar_hit_exactly_where_the_box_is()
    {
        NewBox(default, new Vector3(2, 2, 2));
        Random random = new(1);
        for (int i = 0; i < 2000; i++)
        {
            // Targets keep 0.05 away from the top's edges, where the normal would be in doubt.
            // Origins lie at height 3 or more, so the ray comes in through the top and its first
            // hit must be the target.
            Vector3 target = new(random.NextSingle() * 1.9f - 0.95f, 1, random.NextSingle() * 1.9f - 0.95f);
            Vector3 origin = new(random.Next(-30, 30), random.Next(3, 30), random.Next(-30, 30));
            // The greatest distance is about 52, well within the limit of 100. The direction is
            // passed on without being normalized.
            Assert.True(Physics3D.First(new Ray(origin, target - origin), 100, AllLayers, out Hit3D hit));
            Assert.Equal(0, Vector3.Distance(target, hit.Point), 0.01f);
            Assert.Equal(1, hit.Normal.Y, 0.01f);
        }
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 80)]
    public void A_ball_comes_to_rest_on_the_floor_until_it_may_pass_through(bool isMesh, float speed)
    {
        Collider3D floor = NewFloor(isMesh);
        Body3D ball = NewBall(new Vector3(1, 3, 4));
        // At 80 units a second, a step of 0.02 seconds covers 1.6 units, more than the ball's
        // width of 1. A mesh without thickness could be skipped between two steps.
        ball.Velocity = new Vector3(0, -speed, 0);
        Listener listener = ball.GameObject.Add<Listener>();
        Frames(180);
        Assert.Equal(0.5f, ball.Transform.Position.Y, 0.03f);
        Assert.Equal(ContactPhase.Began, listener.Contacts[0].Phase);
        // Falling 2.5 units from rest already gives a speed of about 7.
        Assert.True(listener.Contacts[0].Speed > 5);

        // The pair is resting in contact, so ignoring it has to end that contact and also let the
        // ball drop.
        Physics3D.Ignore(floor, ball.GameObject.Get<Collider3D>()!);
        Frames(60);
        Assert.True(ball.Transform.Position.Y < -2);
        Assert.Equal(ContactPhase.Ended, listener.Contacts[^1].Phase);
    }

    [Fact]
    public void Forces_respect_mass_and_frozen_axes_and_what_is_not_a_number_does_no_harm()
    {
        Body3D ball = NewBall(default);
        ball.HasGravity = false;
        ball.Mass = 2;
        ball.Freeze = Freeze3D.PositionZ | Freeze3D.RotationX;
        // A push of 4 at once on a mass of 2 gives 2 units a second, hence x = 2 after 60 frames.
        // The same push along Z meets a frozen axis, and the one that is not a number must not
        // disturb the result.
        ball.Push(new Vector3(4, 0, 4), atOnce: true);
        ball.Push(new Vector3(float.NaN));
        ball.Twist(new Vector3(10, 10, 0));
        Frames(60);
        Assert.Equal(0, Vector3.Distance(new Vector3(2, 0, 0), ball.Transform.Position), 0.06f);
        Assert.True(ball.Spin is { X: 0, Y: > 0 });

        // The ball has to return to its last valid place, near 2, and drift on from there.
        ball.Transform.Position = new Vector3(float.NaN);
        Frames(2);
        Assert.Equal(2, ball.Transform.Position.X, 0.2f);
    }

    /// <summary>
    /// The ball's weight is a force of about 10, between the two limits. No other body is given, so
    /// the joint holds it where it is.
    /// </summary>
    [Theory]
    [InlineData(15, false)]
    [InlineData(5, true)]
    public void A_joint_holds_a_weight_up_to_its_breaking_force(float breakForce, bool breaks)
    {
        Body3D ball = NewBall(default);
        FixedJoint3D joint = ball.GameObject.Add<FixedJoint3D>();
        joint.BreakForce = breakForce;
        int breakages = 0;
        joint.Broken += () => breakages++;
        Frames(10, seconds: 0.1f); // several steps a frame
        // Further steps follow the break in the same frame, yet the event may be raised only once.
        Assert.Equal(breaks ? 1 : 0, breakages);
        Assert.Equal(breaks, ball.Transform.Position.Y < -0.1f);
    }

    [Theory]
    [InlineData(0.2f, 4, 1.2f)]
    [InlineData(0.6f, 1.5f, 1)]
    public void A_walker_climbs_a_step_and_slides_along_a_wall(float height, float x, float y)
    {
        NewFloor(isMesh: true);
        // The step begins at x = 2 and is `height` tall. At 0.2 the walker climbs it and stands at
        // 1.2; at 0.6 it is a wall that stops the centre at 2 - 0.5 = 1.5.
        NewBox(new Vector3(5, height / 2, 0), new Vector3(6, height, 20));
        WalkerBody3D walker = New<WalkerBody3D>(new Vector3(0, 1.05f, 0));
        // A thin trigger at x = 1, which the walker crosses in both cases before it meets the
        // step.
        Listener doorway = NewBox(new Vector3(1, 1, 0), new Vector3(0.1f, 2, 20)).GameObject.Add<Listener>();
        doorway.GameObject.Get<Collider3D>()!.IsTrigger = true;
        for (int i = 0; i < 100; i++)
        {
            // A hundred moves add up to 4 along X and 2 along Z; the latter must be reached even
            // when the wall blocks X. The small downward part keeps the walker on the ground.
            walker.Move(new Vector3(0.04f, -0.02f, 0.02f));
            Frames(1);
        }
        Assert.Equal(0, Vector3.Distance(new Vector3(x, y, 2), walker.Transform.Position), 0.1f);
        Assert.True(walker.IsGrounded);
        Assert.Same(walker, doorway.Contacts[0].Other);
    }

    [Theory]
    [InlineData("radius", 0.25f)]
    [InlineData("place in the body", -0.5f)]
    [InlineData("scale", 0.25f)]
    [InlineData("floor's mesh", -0.5f)]
    public void A_resting_body_follows_a_change_of_shape(string change, float height)
    {
        Mesh floor = ((MeshCollider3D)NewFloor(isMesh: true)).Mesh!;
        Body3D body = new GameObject("Body").Add<Body3D>();
        body.Transform.Position = new Vector3(1, 0.5f, 4);
        // The sphere sits on a child, so its place in the body can change without moving the body
        // itself.
        SphereCollider3D ball = new GameObject("Ball", body.Transform).Add<SphereCollider3D>();
        Frames(180);
        Assert.Equal(0, Allocated.By(() => Frames(10))); // unchanged shapes are not rebuilt

        // Expected heights: a radius of 0.25, set directly or by scale, rests at 0.25. A ball
        // raised by 1 in its body, or a floor lowered by 1, puts the body at 0.5 - 1 = -0.5.
        if (change == "radius")
            ball.Radius = 0.25f;
        else if (change == "place in the body")
            ball.Transform.LocalPosition = Vector3.UnitY;
        else if (change == "scale")
            body.Transform.LocalScale = new Vector3(0.5f);
        else
            floor.Vertices = Array.ConvertAll(floor.Vertices, vertex => vertex - Vector3.UnitY);
        Frames(120);

        Assert.Equal(height, body.Transform.Position.Y, 0.03f);
    }

    [Fact]
    public void An_endless_sweep_finds_the_floor()
    {
        NewFloor();
        // The ball's underside is at 2.5 and the floor at 0.
        Assert.True(NewBall(new Vector3(0, 3, 0)).Sweep(-Vector3.UnitY, float.PositiveInfinity, out Hit3D hit));
        Assert.Equal(2.5f, hit.Distance, 0.01f);
    }

    [Fact]
    public void Bodies_that_are_stuck_with_frozen_axes_stay_in_the_world()
    {
        NewBox(default, Vector3.One);
        // Runs through the 64 combinations of six flags, shifted by one so that the lowest bit
        // stays clear.
        for (int axes = 0; axes < 64; axes++)
        {
            // The centre lies inside the box, so the solver has to push the ball out, perhaps
            // along axes that are frozen.
            Body3D ball = NewBall(new Vector3(0.1f, 0.3f, 0));
            ball.Freeze = (Freeze3D)(axes << 1);
            Frames(20);
            // Also fails for a position that is not a number, as that sorts below 0.
            Assert.InRange(ball.Transform.Position.Length(), 0, 1000);
            // Removed at once, so that the next ball meets only the box.
            ball.GameObject.DestroyNow();
        }
        Assert.DoesNotContain(Log.Lines, line => line.Kind == LogKind.Error);
    }

    [Fact]
    public void A_collider_that_the_solver_refuses_is_reported_and_physics_goes_on_without_it_afterwards()
    {
        Body3D ball = NewBall(default);
        BoxCollider3D giant = NewBox(default, new Vector3(1e15f));
        Frames(2);
        Assert.StartsWith("The 3D physics step failed", Log.Lines[0].Text);

        // With the giant gone, the ball must fall freely again: about 4.9 units in a second.
        giant.Enabled = false;
        Frames(60);
        Assert.True(ball.Transform.Position.Y < -4);
    }

    /// <summary>
    /// Keeps whole contacts, since tests read the speed and the other collider as well as the
    /// phase.
    /// </summary>
    private sealed class Listener : Component
    {
        public List<Contact> Contacts { get; } = [];

        public override void OnContact(in Contact contact) => Contacts.Add(contact);
    }

    [Fact]
    public void A_mesh_of_many_triangles_is_hit_where_the_nearest_of_them_is_also_after_it_has_moved()
    {
        Random random = new(7);
        // Three fresh corners for each triangle make 200 loose ones that cross each other.
        Mesh mesh = new()
        {
            Vertices = [.. Enumerable.Range(0, 600).Select(_ => Anywhere(5))],
            Triangles = [.. Enumerable.Range(0, 600)],
        };
        MeshCollider3D heap = New<MeshCollider3D>(default);
        heap.Mesh = mesh;
        int hits = 0;
        for (int i = 0; i < 400; i++)
        {
            // Each pose serves 20 probes. Scales stay between about 0.1 and 1.9 on each axis, so
            // no axis collapses or flips.
            if (i % 20 == 0)
            {
                heap.Transform.Position = Anywhere(50);
                heap.Transform.Angles = Anywhere(180);
                heap.Transform.LocalScale = Vector3.One + Anywhere(0.9f);
            }
            Vector3 origin = heap.Transform.Position + Anywhere(10);
            Vector3 direction = Vector3.Normalize(Anywhere(1));
            // For even i both ends coincide, and the radius goes through 0, 0.2 and 0.4. The
            // probes are thus points, spheres, segments and capsules.
            Convex probe = Convex.Capsule(origin, origin + Anywhere(i % 2), i % 3 * 0.2f);
            float nearest = float.PositiveInfinity;
            // Sweeping against the pieces one by one gives the answer that the collider's own
            // search must match.
            foreach (ref readonly Convex piece in heap.Pieces)
                nearest = MathF.Min(nearest, probe.Sweep(direction, 12, piece, out _, out _));
            bool isHit = heap.Stops(probe, direction, 12, out Hit3D hit);
            Assert.Equal(nearest <= 12, isHit);
            // Compared without tolerance; a miss must leave the distance at 0.
            Assert.Equal(isHit ? nearest : 0, hit.Distance);
            bool touches = false;
            foreach (ref readonly Convex piece in heap.Pieces)
                touches |= probe.GapTo(piece, out _, out _) <= 0;
            Assert.Equal(touches, heap.Touches(probe));
            hits += isHit ? 1 : 0;
        }
        // Guards the test itself: both hits and misses must be well represented among the 400
        // probes.
        Assert.InRange(hits, 50, 350);

        // Picks a point in a cube that extends `reach` to both sides on each axis; a reach of 0
        // gives the zero vector.
        Vector3 Anywhere(float reach) =>
            new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 2 * reach;
    }
}

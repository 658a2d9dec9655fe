using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Dynamics;
using LibraryVector = nkast.Aether.Physics2D.Common.Vector2;
using LibraryWorld = nkast.Aether.Physics2D.Dynamics.World;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Ferrow;

/// <summary>
/// Simulates dynamic bodies with the physics library, in a separate world that mirrors ours: our changes are copied in before
/// each step, and the results copied back after it.
/// </summary>
internal sealed class RigidMotion(PhysicsWorld2D world)
{
    // The library moves no body by more than 2 units in a step, so the way to a target is cut into parts. A body that merely
    // falls is left with that speed: one that has fallen out of the scene would slow every frame down.
    private const float LongestPart = 1.9f;
    private const int MostParts = 1000;

    private readonly LibraryWorld _library = new(new LibraryVector(0, 0));
    private readonly Dictionary<Component, Proxy> _proxies = [];
    private readonly List<Component> _gone = [];
    private readonly List<Collider2D> _colliders = [];

    public void Step(float seconds)
    {
        Body2D[] bodies = world.Bodies.Items;
        if (Array.Exists(bodies, static body => !body.IsKinematic))
            StepLibrary(bodies, seconds);
        foreach (Body2D body in bodies)
            if (body.IsKinematic)
                MoveKinematic(body, seconds);
        foreach (Body2D body in bodies)
        {
            body.Target = null;
            body.Force = Vector2.Zero;
        }
    }

    private static void MoveKinematic(Body2D body, float seconds)
    {
        Vector3 place = body.Transform.Position;
        Vector2 target = body.Target ?? new Vector2(place.X, place.Y) + body.Velocity * seconds;
        body.Transform.Position = new Vector3(target, place.Z);
    }

    private void StepLibrary(Body2D[] bodies, float seconds)
    {
        foreach (Body2D body in bodies)
            Follow(body, seconds);
        foreach (Collider2D collider in world.Colliders)
            if (IsFixed(collider))
                FollowFixed(collider);
        RemoveGone();
        int parts = CountParts(bodies, seconds);
        for (int part = 0; part < parts; part++)
        {
            foreach (Body2D body in bodies)
                ApplyForces(body); // the library forgets them after each step
            _library.Step(seconds / parts);
        }
        foreach (Body2D body in bodies)
            if (!body.IsKinematic)
                TakeOver(body);
    }

    private void Follow(Body2D body, float seconds)
    {
        body.GetColliders(_colliders);
        Proxy proxy = ProxyOf(body);
        foreach (Collider2D collider in _colliders)
            proxy.Watcher.Add(body.Transform, collider, (collider.FormVersion, IsSolid(collider), collider.Transform.Scale));

        Vector3 place = body.Transform.Position;
        if (proxy.Version != body.Transform.Version)
        {
            proxy.Angle = Maths.Angles(body.Transform.Rotation).Z * MathF.PI / 180;
            proxy.Body.SetTransform(new LibraryVector(place.X, place.Y), proxy.Angle);
            proxy.Version = body.Transform.Version;
        }
        if (proxy.Watcher.EndStep())
        {
            RemoveShapes(proxy);
            foreach (Collider2D collider in _colliders)
                AddShapes(proxy, collider);
        }

        Body it = proxy.Body;
        it.BodyType = body.IsKinematic ? BodyType.Kinematic : BodyType.Dynamic;
        it.FixedRotation = body.Freeze.HasFlag(Freeze2D.Rotation);
        it.Mass = body.Mass;
        Vector2 velocity = body.Target is { } target ? (target - new Vector2(place.X, place.Y)) / seconds : body.Velocity;
        it.LinearVelocity = new LibraryVector(velocity.X, velocity.Y);
    }

    private int CountParts(Body2D[] bodies, float seconds)
    {
        float longestWay = 0;
        foreach (Body2D body in bodies)
            if (body.Target is not null)
                longestWay = MathF.Max(longestWay, _proxies[body].Body.LinearVelocity.Length() * seconds);
        return (int)Math.Clamp(MathF.Ceiling(longestWay / LongestPart), 1, MostParts);
    }

    private void ApplyForces(Body2D body)
    {
        if (body.IsKinematic)
            return;
        Vector2 force = body.Force + GameRun.Current.Project.Gravity * body.GravityScale * body.Mass;
        _proxies[body].Body.ApplyForce(new LibraryVector(force.X, force.Y));
    }

    private void FollowFixed(Collider2D collider)
    {
        collider.Place();
        Proxy proxy = ProxyOf(collider);
        if (proxy.Version == collider.ShapeVersion)
            return;
        proxy.Version = collider.ShapeVersion;
        RemoveShapes(proxy);
        AddShapes(proxy, collider);
    }

    private Proxy ProxyOf(Component owner)
    {
        if (!_proxies.TryGetValue(owner, out Proxy? proxy))
            _proxies[owner] = proxy = new Proxy(_library.CreateBody());
        return proxy;
    }

    private static bool IsSolid(Collider2D collider) => !collider.IsTrigger && collider.IsActiveAndEnabled;

    /// <summary>True for a solid collider that no body moves.</summary>
    private static bool IsFixed(Collider2D collider) => IsSolid(collider) && collider.Body is not { IsOn: true };

    private void RemoveGone()
    {
        foreach (Component of in _proxies.Keys)
            if (of is Collider2D collider ? !IsFixed(collider) : !of.IsOn)
                _gone.Add(of);
        foreach (Component of in _gone)
            if (_proxies.Remove(of, out Proxy? proxy))
                _library.Remove(proxy.Body);
        _gone.Clear();
    }

    /// <summary>Copies the library's result back to the object.</summary>
    private void TakeOver(Body2D body)
    {
        Proxy proxy = _proxies[body];
        Body it = proxy.Body;
        Vector3 place = body.Transform.Position;
        bool isFreeX = !body.Freeze.HasFlag(Freeze2D.X),
            isFreeY = !body.Freeze.HasFlag(Freeze2D.Y);
        body.Transform.Position = new Vector3(isFreeX ? it.Position.X : place.X, isFreeY ? it.Position.Y : place.Y, place.Z);
        // A body that was moved to a target for one step must not keep that velocity.
        if (body.Target is null)
            body.Velocity = new Vector2(isFreeX ? it.LinearVelocity.X : 0, isFreeY ? it.LinearVelocity.Y : 0);
        float turned = it.Rotation - proxy.Angle;
        if (turned != 0)
            body.Transform.Rotation = Maths.Turn(turned * 180 / MathF.PI, Vector3.UnitZ) * body.Transform.Rotation;
        proxy.Angle = it.Rotation;
        if (isFreeX && isFreeY)
            proxy.Version = body.Transform.Version;
    }

    private static void RemoveShapes(Proxy proxy)
    {
        while (proxy.Body.FixtureList.Count > 0)
            proxy.Body.Remove(proxy.Body.FixtureList[0]);
    }

    private void AddShapes(Proxy proxy, Collider2D collider)
    {
        collider.Place();
        if (!IsSolid(collider) || !(collider.High - collider.Low).IsFinite())
            return;
        if (collider is CircleCollider2D circle)
            AddShape(proxy, collider, new CircleShape(circle.WorldRadius, 1) { Position = ToLocal(proxy, circle.Center) });
        else
            AddOutline(proxy, (OutlineCollider2D)collider);
    }

    private void AddOutline(Proxy proxy, OutlineCollider2D collider)
    {
        // Each path is closed. A body needs solid polygons; for static ground, edges are enough.
        List<Vector2> line = [];
        foreach ((Vector2 a, Vector2 b) in collider.Outline.Edges)
        {
            line.Add(a);
            if (b != line[0])
                continue;
            if (IsFixed(collider))
                AddShape(proxy, collider, new ChainShape([.. line.Select(point => ToLocal(proxy, point))], true));
            else
                foreach ((Vector2 p, Vector2 q, Vector2 r) in Triangulation.Cut(line))
                    AddShape(proxy, collider, new PolygonShape([ToLocal(proxy, p), ToLocal(proxy, q), ToLocal(proxy, r)], 1));
            line.Clear();
        }
    }

    private void AddShape(Proxy proxy, Collider2D collider, Shape shape)
    {
        Fixture fixture = proxy.Body.CreateFixture(shape);
        fixture.Tag = collider;
        fixture.BeforeCollision = (mine, other) => !world.Ignored.Contains((Collider2D)mine.Tag, (Collider2D)other.Tag);
    }

    private static LibraryVector ToLocal(Proxy proxy, Vector2 point) =>
        proxy.Body.GetLocalPoint(new LibraryVector(point.X, point.Y));

    /// <summary>The library's counterpart of a body, or of a collider that never moves by itself.</summary>
    private sealed class Proxy(Body body)
    {
        public Body Body => body;
        public ShapeWatcher<(int FormVersion, bool IsSolid, Vector3 Scale)> Watcher => field ??= new();

        /// <summary>The version of the body's transform, or of the fixed collider's shape, that it mirrors.</summary>
        public int Version { get; set; } = -1;

        /// <summary>Radians, before the step.</summary>
        public float Angle { get; set; }
    }
}

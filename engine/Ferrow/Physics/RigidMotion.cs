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
    /// <summary>The library's counterpart of a body, or of a collider that never moves by itself.</summary>
    private sealed class Twin(Body body)
    {
        public readonly Body Body = body;
        public int Form; // the version of the shapes it was built from
        public int Version = -1; // the version of the transform it was placed by
        public float Angle;
    }

    private readonly LibraryWorld _library = new(new LibraryVector(0, 0));
    private readonly Dictionary<Component, Twin> _twins = [];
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
            if (!collider.IsTrigger && collider.IsActiveAndEnabled && collider.Body is null)
                FollowFixed(collider);
        RemoveGone();
        _library.Step(seconds);
        foreach (Body2D body in bodies)
            if (!body.IsKinematic)
                TakeOver(body);
    }

    private void Follow(Body2D body, float seconds)
    {
        body.GetColliders(_colliders);
        var form = new HashCode();
        foreach (Collider2D collider in _colliders)
            form.Add((collider, collider.FormVersion, collider.IsTrigger, collider.Enabled, collider.Transform.Scale));
        Twin twin = Renew(body, form.ToHashCode());

        Vector3 place = body.Transform.Position;
        if (twin.Version != body.Transform.Version)
        {
            twin.Angle = Maths.Angles(body.Transform.Rotation).Z * MathF.PI / 180;
            twin.Body.SetTransform(new LibraryVector(place.X, place.Y), twin.Angle);
            twin.Version = body.Transform.Version;
        }
        if (twin.Body.FixtureList.Count == 0)
            AddShapes(twin, _colliders);

        Body it = twin.Body;
        it.BodyType = body.IsKinematic ? BodyType.Kinematic : BodyType.Dynamic;
        it.FixedRotation = body.Freeze.HasFlag(Freeze2D.Rotation);
        it.Mass = body.Mass;
        Vector2 velocity = body.Target is { } target ? (target - new Vector2(place.X, place.Y)) / seconds : body.Velocity;
        it.LinearVelocity = new LibraryVector(velocity.X, velocity.Y);
        if (body.IsKinematic)
            return;
        Vector2 force = body.Force + GameRun.Current.Project.Gravity * body.GravityScale * body.Mass;
        it.ApplyForce(new LibraryVector(force.X, force.Y));
    }

    private void FollowFixed(Collider2D collider)
    {
        collider.Place();
        Twin twin = Renew(collider, collider.ShapeVersion);
        if (twin.Body.FixtureList.Count > 0)
            return;
        _colliders.Clear();
        _colliders.Add(collider);
        AddShapes(twin, _colliders);
    }

    private Twin Renew(Component of, int form)
    {
        if (_twins.TryGetValue(of, out Twin? twin) && twin.Form == form)
            return twin;
        if (twin is not null)
            _library.Remove(twin.Body);
        return _twins[of] = new Twin(_library.CreateBody()) { Form = form };
    }

    private void RemoveGone()
    {
        foreach (Component of in _twins.Keys)
            if (!of.IsActiveAndEnabled || of is Collider2D { IsTrigger: true })
                _gone.Add(of);
        foreach (Component of in _gone)
            if (_twins.Remove(of, out Twin? twin))
                _library.Remove(twin.Body);
        _gone.Clear();
    }

    /// <summary>Copies the library's result back to the object.</summary>
    private void TakeOver(Body2D body)
    {
        Twin twin = _twins[body];
        Body it = twin.Body;
        Vector3 place = body.Transform.Position;
        bool isFreeX = !body.Freeze.HasFlag(Freeze2D.X),
            isFreeY = !body.Freeze.HasFlag(Freeze2D.Y);
        body.Transform.Position = new Vector3(isFreeX ? it.Position.X : place.X, isFreeY ? it.Position.Y : place.Y, place.Z);
        // A body that was moved to a target for one step must not keep that velocity.
        if (body.Target is null)
            body.Velocity = new Vector2(isFreeX ? it.LinearVelocity.X : 0, isFreeY ? it.LinearVelocity.Y : 0);
        float turned = it.Rotation - twin.Angle;
        if (turned != 0)
            body.Transform.Rotation = Maths.Turn(turned * 180 / MathF.PI, Vector3.UnitZ) * body.Transform.Rotation;
        twin.Angle = it.Rotation;
        if (isFreeX && isFreeY)
            twin.Version = body.Transform.Version;
    }

    private void AddShapes(Twin twin, List<Collider2D> colliders)
    {
        foreach (Collider2D collider in colliders)
        {
            if (collider.IsTrigger || !collider.IsActiveAndEnabled)
                continue;
            collider.Place();
            if (collider is CircleCollider2D circle)
                AddShape(twin, collider, new CircleShape(circle.WorldRadius, 1) { Position = ToLocal(twin, circle.Center) });
            else
                AddOutline(twin, (OutlineCollider2D)collider);
        }
    }

    private void AddOutline(Twin twin, OutlineCollider2D collider)
    {
        // Each path is closed. A body needs solid polygons; for static ground, edges are enough.
        List<Vector2> line = [];
        foreach ((Vector2 a, Vector2 b) in collider.Outline.Edges)
        {
            line.Add(a);
            if (b != line[0])
                continue;
            if (collider.Body is null)
                AddShape(twin, collider, new ChainShape([.. line.Select(point => ToLocal(twin, point))], true));
            else
                foreach ((Vector2 p, Vector2 q, Vector2 r) in Triangulation.Cut(line))
                    AddShape(twin, collider, new PolygonShape([ToLocal(twin, p), ToLocal(twin, q), ToLocal(twin, r)], 1));
            line.Clear();
        }
    }

    private void AddShape(Twin twin, Collider2D collider, Shape shape)
    {
        Fixture fixture = twin.Body.CreateFixture(shape);
        fixture.Tag = collider;
        fixture.BeforeCollision = (mine, other) => !world.Ignored.Contains((Collider2D)mine.Tag, (Collider2D)other.Tag);
    }

    private static LibraryVector ToLocal(Twin twin, Vector2 point) =>
        twin.Body.GetLocalPoint(new LibraryVector(point.X, point.Y));
}

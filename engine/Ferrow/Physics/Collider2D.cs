using System.Numerics;

namespace Ferrow;

/// <summary>
/// A 2D shape for raycasts, overlap queries and collisions. Its world shape is updated lazily, so queries are correct immediately
/// after a change, even before anything has woken.
/// </summary>
public abstract class Collider2D : Component
{
    private const float HalfThickness = 1000;

    private Vector2 _offset;
    private int _placedAt = -1;

    /// <summary>A trigger is found by queries and reports contacts, but blocks nothing.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Shifts the shape, in its object's space.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            if (_offset == value)
                return;
            _offset = value;
            Reshape();
        }
    }

    /// <summary>The world bounding box, deep enough in z to include anything in front or behind.</summary>
    public Bounds Bounds
    {
        get
        {
            Place();
            Vector2 middle = (Low + High) / 2,
                half = (High - Low) / 2;
            return new Bounds(new Vector3(middle, Transform.Position.Z), new Vector3(half, HalfThickness));
        }
    }

    /// <summary>Whether a world point lies inside the shape.</summary>
    public bool Contains(Vector2 point) => Touches(point, 0);

    /// <summary>The closest point of the shape; the point itself if it is inside.</summary>
    public Vector2 Closest(Vector2 point)
    {
        Place();
        return Contains(point) ? point : ClosestOnEdge(point);
    }

    /// <summary>The corners of the world bounding box.</summary>
    internal Vector2 Low { get; private protected set; }
    internal Vector2 High { get; private protected set; }

    /// <summary>Incremented on every change of shape or transform.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>Incremented on a change of shape only.</summary>
    internal int FormVersion { get; private set; }

    /// <summary>The body that moves it: the one on its object or the first above.</summary>
    internal Body2D? Body => GameObject.Get<Body2D>(Scope.Parents);

    /// <summary>Whether a circle overlaps the shape; a radius of 0 tests a point.</summary>
    internal bool Touches(Vector2 center, float radius)
    {
        Place();
        return center.X >= Low.X - radius
            && center.X <= High.X + radius
            && center.Y >= Low.Y - radius
            && center.Y <= High.Y + radius
            && ShapeTouches(center, radius);
    }

    /// <summary>The raycast distance to the shape: 0 if the ray starts inside, infinity if it misses.</summary>
    internal float Distance(Vector2 from, Vector2 direction) => Touches(from, 0) ? 0 : DistanceToEdge(from, direction);

    /// <summary>Updates the world shape to the object's current transform.</summary>
    internal void Place()
    {
        int version = Transform.Version;
        if (version == _placedAt)
            return;
        _placedAt = version;
        ShapeVersion++;
        PlaceShape();
    }

    internal override void EngineEnterScene() => GameRun.Current.Physics.Add(this);

    private protected void Reshape()
    {
        _placedAt = -1;
        FormVersion++;
    }

    private protected Vector2 ToWorld(Vector2 local)
    {
        Vector3 place = Vector3.Transform(new Vector3(local + _offset, 0), Transform.ToWorld);
        return new Vector2(place.X, place.Y);
    }

    /// <summary>Computes the world shape and its bounding box.</summary>
    private protected abstract void PlaceShape();
    private protected abstract bool ShapeTouches(Vector2 center, float radius);
    private protected abstract Vector2 ClosestOnEdge(Vector2 point);
    private protected abstract float DistanceToEdge(Vector2 from, Vector2 direction);
}

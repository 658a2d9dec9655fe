using System.Numerics;

namespace Ferrow;

/// <summary>
/// A flat shape that queries find and bodies collide with. Its place is worked out when somebody asks after a change: it is
/// right on the next line, also before anything has woken.
/// </summary>
public abstract class Collider2D : Component
{
    private const float HalfThickness = 1000;

    private Vector2 _offset;
    private int _placedAt = -1;

    /// <summary>A trigger is found and touched, and stops nothing.</summary>
    public bool IsTrigger { get; set; }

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

    /// <summary>The box around the shape, deep enough to hold whatever stands before or behind it.</summary>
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

    public bool Contains(Vector2 point) => Touches(point, 0);

    /// <summary>The point of the shape that lies nearest: the point itself when it is inside.</summary>
    public Vector2 Closest(Vector2 point)
    {
        Place();
        return Contains(point) ? point : ClosestOnEdge(point);
    }

    /// <summary>The corners of the box around the shape in the world.</summary>
    internal Vector2 Low { get; private protected set; }
    internal Vector2 High { get; private protected set; }

    /// <summary>Rises with every change of shape or place.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>Rises when the shape itself changes, not its place.</summary>
    internal int FormVersion { get; private set; }

    /// <summary>The body that moves it: the one on its object or the first above.</summary>
    internal Body2D? Body => GameObject.Get<Body2D>(Scope.Parents);

    /// <summary>Whether a circle touches the shape; a radius of 0 asks for the point.</summary>
    internal bool Touches(Vector2 center, float radius)
    {
        Place();
        return center.X >= Low.X - radius
            && center.X <= High.X + radius
            && center.Y >= Low.Y - radius
            && center.Y <= High.Y + radius
            && ShapeTouches(center, radius);
    }

    /// <summary>How far along a ray the shape begins: 0 when the ray starts in it, infinity when it misses.</summary>
    internal float Distance(Vector2 from, Vector2 direction) => Touches(from, 0) ? 0 : DistanceToEdge(from, direction);

    /// <summary>Brings the shape to where the object is now.</summary>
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

    /// <summary>Works out the shape in the world and its corners.</summary>
    private protected abstract void PlaceShape();
    private protected abstract bool ShapeTouches(Vector2 center, float radius);
    private protected abstract Vector2 ClosestOnEdge(Vector2 point);
    private protected abstract float DistanceToEdge(Vector2 from, Vector2 direction);
}

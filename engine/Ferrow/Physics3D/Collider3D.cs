using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>A solid shape that raycasts find and bodies collide with. A change counts for the very next query.</summary>
public abstract class Collider3D : Component
{
    /// <summary>Longer sweeps are cut to this length: an infinite one has no bounding box.</summary>
    private const float LongestSweep = 100_000;

    private readonly List<Convex> _pieces = [];
    private readonly PieceTree _tree = new();
    private int _placedAt = -1;
    private ColliderForm _placedForm;

    /// <summary>A trigger is found by queries and reports contacts, but blocks nothing.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Marks the ground of an outdoor scene.</summary>
    public bool IsTerrain { get; set; }

    /// <summary>From 0, like ice, to about 1. A body takes friction and bounce from its first collider.</summary>
    public float Friction { get; set; } = 0.6f;

    /// <summary>The share of its speed with which something rebounds.</summary>
    public float Bounce { get; set; }

    /// <summary>The axis-aligned box around the shape, in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            Place();
            return _pieces.Count > 0 ? _tree.Bounds : Bounds.Between(Transform.Position, Transform.Position);
        }
    }

    /// <summary>The body that moves it: the one on its object or the first above.</summary>
    public Body3D? Body => GameObject.Get<Body3D>(Scope.Parents);

    /// <summary>The closest point of the shape; the point itself if it is inside.</summary>
    public Vector3 Closest(Vector3 point)
    {
        Convex probe = Convex.Capsule(point, point, 0);
        Vector3 closest = Transform.Position;
        float smallestGap = float.PositiveInfinity;
        foreach (ref readonly Convex piece in Pieces)
        {
            float gap = probe.GapTo(piece, out Vector3 onPiece, out _);
            if (gap >= smallestGap)
                continue;
            smallestGap = gap;
            closest = gap <= 0 ? point : onPiece;
        }
        return closest;
    }

    /// <summary>The shape in the world. It is empty while its position or size is not a number.</summary>
    internal ReadOnlySpan<Convex> Pieces
    {
        get
        {
            Place();
            return CollectionsMarshal.AsSpan(_pieces);
        }
    }

    internal abstract ColliderForm Form { get; }

    internal bool Touches(in Convex shape, float tolerance = 0)
    {
        Vector3 low = shape.Low - new Vector3(tolerance);
        Vector3 high = shape.High + new Vector3(tolerance);
        ReadOnlySpan<Convex> pieces = Pieces;
        for (int position = 0; _tree.Find(low, high, ref position, out int i); )
            if (shape.GapTo(pieces[i], out _, out _) <= tolerance)
                return true;
        return false;
    }

    /// <summary>Where a shape that moves along a unit direction first meets this collider.</summary>
    internal bool Stops(in Convex shape, Vector3 direction, float length, out Hit3D hit)
    {
        hit = default;
        length = MathF.Min(length, LongestSweep);
        Vector3 way = direction * length;
        Vector3 low = shape.Low + Vector3.Min(way, default) - new Vector3(Convex.Skin);
        Vector3 high = shape.High + Vector3.Max(way, default) + new Vector3(Convex.Skin);
        ReadOnlySpan<Convex> pieces = Pieces;
        for (int position = 0; _tree.Find(low, high, ref position, out int i); )
        {
            float distance = shape.Sweep(direction, length, pieces[i], out Vector3 point, out Vector3 normal);
            if (distance > length)
                continue;
            length = distance;
            hit = new Hit3D(this, point, normal, distance, CoordinateAt(i, point));
        }
        return hit.Collider is not null;
    }

    internal override void EngineEnterScene() => GameRun.Current.Physics3D.Colliders.Add(this);

    private protected abstract void AddPieces(List<Convex> pieces);

    private protected virtual Vector2 CoordinateAt(int piece, Vector3 point) => default;

    private void Place()
    {
        ColliderForm form = Form;
        if (Transform.Version == _placedAt && form == _placedForm)
            return;
        bool isSameForm = form == _placedForm;
        int count = _pieces.Count;
        _placedAt = Transform.Version;
        _placedForm = form;
        _pieces.Clear();
        AddPieces(_pieces);
        if (!_pieces.TrueForAll(static piece => piece.IsFinite))
            _pieces.Clear();
        if (!isSameForm || _pieces.Count != count)
            _tree.Divide(CollectionsMarshal.AsSpan(_pieces));
        _tree.Measure(CollectionsMarshal.AsSpan(_pieces));
    }
}

/// <summary>Where a ray or a sweep has met a collider. Only mesh colliders give a texture coordinate.</summary>
public record struct Hit3D(Collider3D Collider, Vector3 Point, Vector3 Normal, float Distance, Vector2 Coordinate);

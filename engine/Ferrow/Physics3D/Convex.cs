using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Ferrow;

/// <summary>
/// The one shape that all 3D colliders are made of: a core (point, segment, box or triangle) grown by a radius. Distances are
/// measured between cores, which is exact for spheres and capsules. As a support map it stands for the core alone.
/// </summary>
internal readonly struct Convex : ISupportMappable
{
    /// <summary>A sweep stops this far before the surface.</summary>
    public const float Skin = 0.0001f;

    private readonly Vector3 _center;

    // Half edges from the centre; of a triangle, its corners.
    private readonly Vector3 _a;
    private readonly Vector3 _b;
    private readonly Vector3 _c;
    private readonly bool _isTriangle;

    private Convex(Vector3 center, Vector3 a, Vector3 b, Vector3 c, float radius, bool isTriangle)
    {
        _center = center;
        _a = a;
        _b = b;
        _c = c;
        _isTriangle = isTriangle;
        Radius = radius;
        Vector3 reach = Vector3.Abs(a) + Vector3.Abs(b) + Vector3.Abs(c) + new Vector3(radius);
        Low = center + (isTriangle ? Vector3.Min(a, Vector3.Min(b, c)) : -reach);
        High = center + (isTriangle ? Vector3.Max(a, Vector3.Max(b, c)) : reach);
    }

    public float Radius { get; }

    /// <summary>The corners of the bounding box.</summary>
    public Vector3 Low { get; }
    public Vector3 High { get; }

    public bool IsFinite => float.IsFinite(Low.LengthSquared() + High.LengthSquared());

    public static Convex Box(Vector3 center, Vector3 x, Vector3 y, Vector3 z) => new(center, x, y, z, 0, false);

    /// <summary>With both ends in one place it is a sphere, and without a radius as well, a point.</summary>
    public static Convex Capsule(Vector3 from, Vector3 to, float radius) =>
        new((from + to) / 2, (to - from) / 2, default, default, radius, false);

    public static Convex Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 center = (a + b + c) / 3;
        return new(center, a - center, b - center, c - center, 0, true);
    }

    /// <summary>The corners of the core. Those of a segment or a point are repeated.</summary>
    public Vector3[] GetCorners()
    {
        if (_isTriangle)
            return [_center + _a, _center + _b, _center + _c];
        Vector3[] corners = new Vector3[8];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = _center + ((i & 1) == 0 ? -_a : _a) + ((i & 2) == 0 ? -_b : _b) + ((i & 4) == 0 ? -_c : _c);
        return corners;
    }

    /// <summary>The surface of the core, three corners for each triangle. Those of a segment or a point have no area.</summary>
    public Vector3[] GetFaces()
    {
        Vector3[] corners = GetCorners();
        int[] box = [0, 1, 3, 0, 3, 2, 4, 5, 7, 4, 7, 6, 0, 1, 5, 0, 5, 4, 2, 3, 7, 2, 7, 6, 0, 2, 6, 0, 6, 4, 1, 3, 7, 1, 7, 5];
        return _isTriangle ? corners : Array.ConvertAll(box, corner => corners[corner]);
    }

    public Convex MovedBy(Vector3 shift) => new(_center + shift, _a, _b, _c, Radius, _isTriangle);

    /// <summary>The same shape in the frame of something that stands at this position and rotation.</summary>
    public Convex RelativeTo(Vector3 position, Quaternion rotation)
    {
        Quaternion back = Quaternion.Conjugate(rotation);
        return new(
            Vector3.Transform(_center - position, back),
            Vector3.Transform(_a, back),
            Vector3.Transform(_b, back),
            Vector3.Transform(_c, back),
            Radius,
            _isTriangle
        );
    }

    /// <summary>The gap to another shape, negative when they overlap. The normal points from the other to this one; it is zero when the cores overlap.</summary>
    public float GapTo(in Convex other, out Vector3 pointOnOther, out Vector3 normal)
    {
        if (
            !NarrowPhase.Distance(
                other,
                this,
                JQuaternion.Identity,
                JVector.Zero,
                out JVector point,
                out JVector ownPoint,
                out JVector direction,
                out float distance
            )
        )
        {
            pointOnOther = _center;
            normal = default;
            return -(Radius + other.Radius);
        }
        // The search starts from the two centres. When those are the closest points already, as between spheres, it reports none.
        if (point == ownPoint)
            point = other._center;
        normal = direction;
        pointOnOther = (Vector3)point + normal * other.Radius;
        return distance - Radius - other.Radius;
    }

    /// <summary>
    /// How far this shape can move before it meets the other; infinity when it does not within the length. A shape that
    /// touches the other at the start is stopped only when it moves further in.
    /// </summary>
    public float Sweep(Vector3 direction, float length, in Convex other, out Vector3 point, out Vector3 normal)
    {
        const int MaxSteps = 32;

        // Conservative advancement: the plane between the closest points separates the two, so it is always safe to advance as far as that plane.
        float gone = 0;
        float gap = GapTo(other, out point, out normal);
        for (int i = 0; i < MaxSteps; i++)
        {
            float closing = -Vector3.Dot(direction, normal);
            if (closing < 0.00001f)
                break;
            if (gap <= Skin)
                return gone;
            float step = gap / closing;
            if (gone + step > length)
                break;
            gone += step;
            gap = MovedBy(direction * gone).GapTo(other, out point, out Vector3 nextNormal);
            if (gap <= Skin && Radius + other.Radius <= 0)
                return gone; // between cores that touch, the normal is noise: the one from the approach holds
            normal = nextNormal;
        }
        return float.PositiveInfinity;
    }

    public void GetCenter(out JVector point) => point = _center;

    public void SupportMap(in JVector direction, out JVector result)
    {
        float a = Vector3.Dot(_a, direction);
        float b = Vector3.Dot(_b, direction);
        float c = Vector3.Dot(_c, direction);
        if (!_isTriangle)
            result = _center + (a < 0 ? -_a : _a) + (b < 0 ? -_b : _b) + (c < 0 ? -_c : _c);
        else if (a >= b && a >= c)
            result = _center + _a;
        else
            result = _center + (b >= c ? _b : _c);
    }
}

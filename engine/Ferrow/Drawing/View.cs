using System.Numerics;

namespace Ferrow;

/// <summary>A snapshot of a camera's mapping from the world to window pixels.</summary>
internal readonly struct View
{
    // A point in a perspective camera's own plane cannot be projected, so it is treated as just in front of it.
    private const float SmallestDepth = 1e-5f;

    private readonly Vector3 _eye;
    private readonly Vector3 _right;
    private readonly Vector3 _up;
    private readonly Vector3 _forward;
    private readonly Vector2 _sight; // the pixel on the view axis
    private readonly Vector2 _shift; // its offset from the viewport's centre
    private readonly Vector2 _halfSize;
    private readonly Vector2 _pixelsPerUnit; // for a perspective camera at distance 1
    private readonly float _near;
    private readonly float _far;
    private readonly bool _isOrthographic;

    public View(Camera camera)
    {
        Quaternion turn = camera.Transform.Rotation;
        _eye = camera.Transform.Position;
        _right = Vector3.Transform(Vector3.UnitX, turn);
        _up = Vector3.Transform(Vector3.UnitY, turn);
        _forward = Vector3.Transform(Vector3.UnitZ, turn);

        Rect window = camera.PixelRect;
        _halfSize = new Vector2(window.Width, window.Height) / 2;
        _near = camera.Near;
        _far = camera.Far;
        if (camera.FrozenProjection is { } projection)
        {
            _isOrthographic = projection.M43 == 0;
            _pixelsPerUnit = new Vector2(projection.M11, projection.M22) * _halfSize;
            _shift =
                _halfSize
                * (_isOrthographic ? new Vector2(projection.M14, projection.M24) : new Vector2(-projection.M13, -projection.M23));
        }
        else
        {
            _isOrthographic = camera.IsOrthographic;
            _pixelsPerUnit = new Vector2(_halfSize.Y / camera.HalfHeight);
            _shift = -_halfSize * camera.LensShift;
        }
        _sight = new Vector2(window.X, window.Y) + _halfSize + _shift;
    }

    public bool IsOrthographic => _isOrthographic;

    /// <summary>The distance along the line of sight, negative behind the camera.</summary>
    public float DepthOf(Vector3 point) => Vector3.Dot(point - _eye, _forward);

    public float DistanceTo(Vector3 point) => Vector3.Distance(point, _eye);

    /// <summary>Projects a world point to a pixel and a depth.</summary>
    public Vector3 ToWindow(Vector3 point)
    {
        Vector3 away = point - _eye;
        float depth = Vector3.Dot(away, _forward);
        Vector2 scale = ScaleAt(depth);
        return new Vector3(_sight.X + Vector3.Dot(away, _right) * scale.X, _sight.Y + Vector3.Dot(away, _up) * scale.Y, depth);
    }

    /// <summary>The world point at a pixel and a depth.</summary>
    public Vector3 ToWorld(Vector3 point)
    {
        Vector2 scale = ScaleAt(point.Z);
        return _eye + _right * ((point.X - _sight.X) / scale.X) + _up * ((point.Y - _sight.Y) / scale.Y) + _forward * point.Z;
    }

    /// <summary>
    /// The transform from a plane's local x and y to pixels. It is affine: under perspective, a slanted plane is treated as if
    /// all of it were at its origin's depth.
    /// </summary>
    public Matrix3x2 PlaneToWindow(in Matrix4x4 plane)
    {
        Vector3 origin = ToWindow(plane.Translation);
        Vector2 scale = ScaleAt(origin.Z);
        var x = new Vector3(plane.M11, plane.M12, plane.M13);
        var y = new Vector3(plane.M21, plane.M22, plane.M23);
        return new Matrix3x2(
            Vector3.Dot(x, _right) * scale.X,
            Vector3.Dot(x, _up) * scale.Y,
            Vector3.Dot(y, _right) * scale.X,
            Vector3.Dot(y, _up) * scale.Y,
            origin.X,
            origin.Y
        );
    }

    /// <summary>The view-projection matrix: from the world to the positions of <see cref="DepthVertex"/>.</summary>
    public Matrix4x4 ToClip()
    {
        Vector4 depth = Along(_forward);
        Vector4 w = _isOrthographic ? Vector4.UnitW : depth;
        Vector4 x = Along(_right) * _pixelsPerUnit.X + w * _sight.X;
        Vector4 y = Along(_up) * _pixelsPerUnit.Y + w * _sight.Y;
        Vector4 z = (depth - Vector4.UnitW * _near) * ((_isOrthographic ? 1 : _far) / (_far - _near));
        return Matrix4x4.Transpose(Matrix4x4.Create(x, y, z, w));
    }

    /// <summary>Gives pixels the depth of a point of the world, as for a billboard that stands there.</summary>
    public Matrix4x4 PixelsToClip(Vector3 point)
    {
        Vector4 clip = Vector4.Transform(point, ToClip());
        return Matrix4x4.CreateTranslation(0, 0, clip.W > 0 ? Math.Clamp(clip.Z / clip.W, 0, 1) : 0);
    }

    /// <summary>
    /// True when <see cref="PlaneToWindow"/> would show a plane wrongly: its points differ in depth, or it lies behind the near
    /// plane, from where it would appear mirrored instead of being clipped.
    /// </summary>
    public bool NeedsProjecting(in Matrix4x4 plane)
    {
        const float Tolerance = 1e-4f;
        if (!_isOrthographic && DepthOf(plane.Translation) < _near)
            return true;
        Vector3 x = plane.X.AsVector3();
        Vector3 y = plane.Y.AsVector3();
        return MathF.Abs(Vector3.Dot(x, _forward)) > Tolerance * x.Length()
            || MathF.Abs(Vector3.Dot(y, _forward)) > Tolerance * y.Length();
    }

    /// <summary>About how many pixels one unit of a plane covers near its origin.</summary>
    public float PixelsPerUnitOf(in Matrix4x4 plane) =>
        ScaleAt(MathF.Max(DistanceTo(plane.Translation), _near)).Y * plane.X.AsVector3().Length();

    /// <summary>The culling test: false if the box is entirely out of view.</summary>
    public bool Sees(in Bounds box, bool isProjected)
    {
        Vector3 away = box.Center - _eye;
        float depth = Vector3.Dot(away, _forward),
            thickness = Reach(box.Extents, _forward);
        if (depth + thickness < _near || depth - thickness > _far)
            return false;
        if (!_isOrthographic && !isProjected && depth <= 0)
            return false;

        Vector2 scale = ScaleAt(_isOrthographic ? depth : depth + thickness);
        return MathF.Abs(_shift.X + Vector3.Dot(away, _right) * scale.X) <= _halfSize.X + Reach(box.Extents, _right) * scale.X
            && MathF.Abs(_shift.Y + Vector3.Dot(away, _up) * scale.Y) <= _halfSize.Y + Reach(box.Extents, _up) * scale.Y;
    }

    /// <summary>The matrix row that gives a point's distance from the eye along an axis.</summary>
    private Vector4 Along(Vector3 axis) => new(axis, -Vector3.Dot(_eye, axis));

    private static float Reach(Vector3 extents, Vector3 direction) => Vector3.Dot(extents, Vector3.Abs(direction));

    private Vector2 ScaleAt(float depth)
    {
        if (_isOrthographic)
            return _pixelsPerUnit;
        return _pixelsPerUnit / (MathF.Abs(depth) < SmallestDepth ? SmallestDepth : depth);
    }
}

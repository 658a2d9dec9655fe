using System.Numerics;

namespace Ferrow;

/// <summary>How a camera maps the world to the pixels of the window, as it stands at this moment.</summary>
internal readonly struct View
{
    // What lies in the plane of a perspective camera has no place on the screen: it is taken as lying just in front of it.
    private const float SmallestDepth = 1e-5f;

    private readonly Vector3 _eye;
    private readonly Vector3 _right;
    private readonly Vector3 _up;
    private readonly Vector3 _forward;
    private readonly Vector2 _center;
    private readonly Vector2 _halfSize;
    private readonly float _pixelsPerUnit;      // for a perspective camera at distance 1
    private readonly float _near;
    private readonly float _far;
    private readonly bool _isFlat;

    public View(Camera camera)
    {
        Quaternion turn = camera.Transform.Rotation;
        _eye = camera.Transform.Position;
        _right = Vector3.Transform(Vector3.UnitX, turn);
        _up = Vector3.Transform(Vector3.UnitY, turn);
        _forward = Vector3.Transform(Vector3.UnitZ, turn);

        Rect window = camera.PixelRect;
        _halfSize = new Vector2(window.Width, window.Height) / 2;
        _center = new Vector2(window.X, window.Y) + _halfSize;
        _isFlat = camera.IsOrthographic;
        float halfHeight = _isFlat ? camera.OrthographicSize : MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        _pixelsPerUnit = _halfSize.Y / halfHeight;
        (_near, _far) = (camera.Near, camera.Far);
    }

    /// <summary>The distance along the line of sight, negative behind the camera.</summary>
    public float DepthOf(Vector3 point) => Vector3.Dot(point - _eye, _forward);

    public float DistanceTo(Vector3 point) => Vector3.Distance(point, _eye);

    /// <summary>The pixel where a point of the world shows, and its depth.</summary>
    public Vector3 ToWindow(Vector3 point)
    {
        Vector3 away = point - _eye;
        float depth = Vector3.Dot(away, _forward);
        float scale = ScaleAt(depth);
        return new Vector3(_center.X + Vector3.Dot(away, _right) * scale, _center.Y + Vector3.Dot(away, _up) * scale, depth);
    }

    /// <summary>The point of the world that shows at a pixel and lies at this depth.</summary>
    public Vector3 ToWorld(Vector3 point)
    {
        float scale = ScaleAt(point.Z);
        return _eye + _right * ((point.X - _center.X) / scale) + _up * ((point.Y - _center.Y) / scale) + _forward * point.Z;
    }

    /// <summary>
    /// The way from a plane's own x and y to pixels. A plane that a perspective camera sees at a slant is drawn as if all of it
    /// were as far away as its origin.
    /// </summary>
    public Matrix3x2 PlaneToWindow(in Matrix4x4 plane)
    {
        Vector3 origin = ToWindow(plane.Translation);
        float scale = ScaleAt(origin.Z);
        var x = new Vector3(plane.M11, plane.M12, plane.M13);
        var y = new Vector3(plane.M21, plane.M22, plane.M23);
        return new Matrix3x2(
            Vector3.Dot(x, _right) * scale, Vector3.Dot(x, _up) * scale,
            Vector3.Dot(y, _right) * scale, Vector3.Dot(y, _up) * scale,
            origin.X, origin.Y);
    }

    /// <summary>False when nothing in the box can show.</summary>
    public bool Sees(in Bounds box)
    {
        Vector3 away = box.Center - _eye;
        float depth = Vector3.Dot(away, _forward), thickness = Reach(box.Extents, _forward);
        if (depth + thickness < _near || depth - thickness > _far) return false;
        if (!_isFlat && depth <= 0) return false;

        float scale = ScaleAt(_isFlat ? depth : depth + thickness);
        return MathF.Abs(Vector3.Dot(away, _right)) - Reach(box.Extents, _right) <= _halfSize.X / scale
            && MathF.Abs(Vector3.Dot(away, _up)) - Reach(box.Extents, _up) <= _halfSize.Y / scale;
    }

    private static float Reach(Vector3 extents, Vector3 direction) => Vector3.Dot(extents, Vector3.Abs(direction));

    private float ScaleAt(float depth)
    {
        if (_isFlat) return _pixelsPerUnit;
        return _pixelsPerUnit / (MathF.Abs(depth) < SmallestDepth ? SmallestDepth : depth);
    }
}

using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// Shows a part of the world in a part of the window. A new one is made for flat scenes: it looks along z and everything
/// has its size whatever its distance. All conversions work on cameras that are switched off.
/// </summary>
public class Camera : Component
{
    /// <summary>The first camera that is on and tagged "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (Camera camera in GameRun.Current.Painter.Cameras.Items)
                if (camera.GameObject.Tag == "MainCamera")
                    return camera;
            return null;
        }
    }

    public bool IsOrthographic { get; set; } = true;

    /// <summary>Half the view's height in world units.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>The angle from the view's lower edge to its upper one, for a camera with perspective.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>Makes a camera with perspective a physical camera; without one the field of view spans the view's height.</summary>
    public Lens? Lens { get; set; }

    /// <summary>Its part of the window, in fractions.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Its part of the window, in pixels.</summary>
    public Rect PixelRect
    {
        get =>
            new(
                Viewport.X * Screen.Width,
                Viewport.Y * Screen.Height,
                Viewport.Width * Screen.Width,
                Viewport.Height * Screen.Height
            );
        set =>
            Viewport = new Rect(
                value.X / Screen.Width,
                value.Y / Screen.Height,
                value.Width / Screen.Width,
                value.Height / Screen.Height
            );
    }

    /// <summary>The view's width for a height of 1.</summary>
    public float Aspect => PixelRect is { Height: > 0 } window ? window.Width / window.Height : 1;

    /// <summary>Cameras with a lower one draw first.</summary>
    public int Order { get; set; }
    public Color Background { get; set; } = new(0, 0, 0);

    /// <summary>Mask of the layers that it draws.</summary>
    public int Layers { get; set; } = -1;
    public ClearMode Clear { get; set; }
    public SortMode SortMode { get; set; }

    /// <summary>
    /// From the camera's own space, in which it looks along -z, to the picture: row r, column c for column vectors, depth from
    /// -1 to 1. Once it has been set, the lens counts again only after <see cref="ResetProjection"/>.
    /// </summary>
    [IgnoreDataMember]
    public Matrix4x4 Projection
    {
        get => FrozenProjection ?? FindProjection();
        set => FrozenProjection = value;
    }

    public void ResetProjection() => FrozenProjection = null;

    internal Matrix4x4? FrozenProjection { get; private set; }

    /// <summary>Half the view's height in world units, for a camera with perspective at distance 1.</summary>
    internal float HalfHeight =>
        IsOrthographic ? OrthographicSize : MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * SensorShare;

    /// <summary>How far the lens moves the view, in halves of its width and height.</summary>
    internal Vector2 LensShift =>
        !IsOrthographic && Lens is { } lens ? 2 * new Vector2(lens.Shift.X, lens.Shift.Y / SensorShare) : Vector2.Zero;
    internal View View => new(this);

    /// <summary>The share of the sensor's height that the view shows when their widths are equal.</summary>
    private float SensorShare => Lens is { Sensor: { X: > 0, Y: > 0 } sensor } ? sensor.X / sensor.Y / Aspect : 1;

    /// <summary>The pixel where a point of the world shows; z is its distance along the view.</summary>
    public Vector3 WorldToScreen(Vector3 p) => View.ToWindow(p);

    /// <summary>The point of the world at a pixel, z units away along the view.</summary>
    public Vector3 ScreenToWorld(Vector3 p) => View.ToWorld(p);

    /// <summary>The same as <see cref="WorldToScreen"/> in fractions of the camera's part of the window.</summary>
    public Vector3 WorldToViewport(Vector3 p)
    {
        Vector3 point = WorldToScreen(p);
        Rect window = PixelRect;
        return new Vector3((point.X - window.X) / window.Width, (point.Y - window.Y) / window.Height, point.Z);
    }

    public Vector3 ViewportToWorld(Vector3 p)
    {
        Rect window = PixelRect;
        return ScreenToWorld(new Vector3(window.X + p.X * window.Width, window.Y + p.Y * window.Height, p.Z));
    }

    /// <summary>The line of sight through a pixel, from where the view begins.</summary>
    public Ray RayAt(Vector2 screenPoint)
    {
        View view = View;
        Vector3 from = view.ToWorld(new Vector3(screenPoint, Near));
        return new Ray(from, Maths.Direction(view.ToWorld(new Vector3(screenPoint, Near + 1)) - from));
    }

    /// <summary>From an object's own x and y to the pixels of the window.</summary>
    internal Matrix3x2 PlaneToWindow(Transform plane) => View.PlaneToWindow(plane.ToWorld);

    private Matrix4x4 FindProjection()
    {
        float depth = Far - Near,
            up = 1 / HalfHeight;
        var projection = new Matrix4x4
        {
            M11 = up / Aspect,
            M22 = up,
            M13 = LensShift.X,
            M23 = LensShift.Y,
        };
        if (IsOrthographic)
            (projection.M33, projection.M34, projection.M44) = (-2 / depth, -(Far + Near) / depth, 1);
        else
            (projection.M33, projection.M34, projection.M43) = (-(Far + Near) / depth, -2 * Far * Near / depth, -1);
        return projection;
    }

    internal override void EngineEnable() => GameRun.Current.Painter.Cameras.Join(this);

    internal override void EngineDisable() => GameRun.Current.Painter.Cameras.Leave(this);
}

using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// Renders a part of the world into a part of the window. By default it is orthographic and looks along z, for 2D scenes. All
/// coordinate conversions also work on a disabled camera.
/// </summary>
public class Camera : Component
{
    /// <summary>The first enabled camera tagged "MainCamera".</summary>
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

    /// <summary>Parallel projection; false for perspective.</summary>
    public bool IsOrthographic { get; set; } = true;

    /// <summary>Half the view's height in world units.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>The vertical field of view of a perspective camera, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>The distance of the near clipping plane.</summary>
    public float Near { get; set; } = 0.3f;

    /// <summary>The distance of the far clipping plane.</summary>
    public float Far { get; set; } = 1000;

    /// <summary>Makes a camera with perspective a physical camera; without one the field of view spans the view's height.</summary>
    public Lens? Lens { get; set; }

    /// <summary>The viewport, in fractions of the window.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>The viewport, in pixels.</summary>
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

    /// <summary>The aspect ratio: width divided by height.</summary>
    public float Aspect => PixelRect is { Height: > 0 } window ? window.Width / window.Height : 1;

    /// <summary>Cameras with a lower order draw first.</summary>
    public int Order { get; set; }

    /// <summary>The colour that the viewport is cleared to; its alpha is ignored.</summary>
    public Color Background { get; set; } = new(0, 0, 0);

    /// <summary>The culling mask: the layers that it draws.</summary>
    public int Layers { get; set; } = -1;

    /// <summary>Whether the viewport is cleared before drawing.</summary>
    public ClearMode Clear { get; set; }

    /// <summary>How distance is measured for the draw order.</summary>
    public SortMode SortMode { get; set; }

    /// <summary>
    /// The projection matrix, from view space (looking along -z) to clip space: row r, column c for column vectors, depth from -1
    /// to 1. Once set, it overrides the lens settings until <see cref="ResetProjection"/>.
    /// </summary>
    [IgnoreDataMember]
    public Matrix4x4 Projection
    {
        get => FrozenProjection ?? FindProjection();
        set => FrozenProjection = value;
    }

    /// <summary>Discards a matrix set through <see cref="Projection"/>.</summary>
    public void ResetProjection() => FrozenProjection = null;

    internal Matrix4x4? FrozenProjection { get; private set; }

    /// <summary>Half the view's height in world units; for a perspective camera, at distance 1.</summary>
    internal float HalfHeight =>
        IsOrthographic ? OrthographicSize : MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * SensorShare;

    /// <summary>How far the lens moves the view, in halves of its width and height.</summary>
    internal Vector2 LensShift =>
        !IsOrthographic && Lens is { } lens ? 2 * new Vector2(lens.Shift.X, lens.Shift.Y / SensorShare) : Vector2.Zero;
    internal View View => new(this);

    /// <summary>The share of the sensor's height that the view shows when their widths are equal.</summary>
    private float SensorShare => Lens is { Sensor: { X: > 0, Y: > 0 } sensor } ? sensor.X / sensor.Y / Aspect : 1;

    /// <summary>Projects a world point to a pixel; z is its depth along the view.</summary>
    public Vector3 WorldToScreen(Vector3 p) => View.ToWindow(p);

    /// <summary>The world point at a pixel, z units away along the view.</summary>
    public Vector3 ScreenToWorld(Vector3 p) => View.ToWorld(p);

    /// <summary>Like <see cref="WorldToScreen"/>, in fractions of the viewport.</summary>
    public Vector3 WorldToViewport(Vector3 p)
    {
        Vector3 point = WorldToScreen(p);
        Rect window = PixelRect;
        return new Vector3((point.X - window.X) / window.Width, (point.Y - window.Y) / window.Height, point.Z);
    }

    /// <summary>Like <see cref="ScreenToWorld"/>, from fractions of the viewport.</summary>
    public Vector3 ViewportToWorld(Vector3 p)
    {
        Rect window = PixelRect;
        return ScreenToWorld(new Vector3(window.X + p.X * window.Width, window.Y + p.Y * window.Height, p.Z));
    }

    /// <summary>The ray through a pixel, starting at the near plane; for picking by raycast.</summary>
    public Ray RayAt(Vector2 screenPoint)
    {
        View view = View;
        Vector3 from = view.ToWorld(new Vector3(screenPoint, Near));
        return new Ray(from, Maths.Direction(view.ToWorld(new Vector3(screenPoint, Near + 1)) - from));
    }

    /// <summary>The transform from an object's local x and y to window pixels.</summary>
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
        {
            projection.M33 = -2 / depth;
            projection.M34 = -(Far + Near) / depth;
            projection.M44 = 1;
        }
        else
        {
            projection.M33 = -(Far + Near) / depth;
            projection.M34 = -2 * Far * Near / depth;
            projection.M43 = -1;
        }
        return projection;
    }

    internal override void EngineEnable() => GameRun.Current.Painter.Cameras.Join(this);

    internal override void EngineDisable() => GameRun.Current.Painter.Cameras.Leave(this);
}

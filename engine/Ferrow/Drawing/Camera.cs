using System.Numerics;

namespace Ferrow;

public class Camera : Component
{
    public static Camera? Main { get => throw null!; }
    public bool IsOrthographic { get => throw null!; set => throw null!; }
    public float OrthographicSize { get => throw null!; set => throw null!; }
    public float FieldOfView { get => throw null!; set => throw null!; }
    public float Near { get => throw null!; set => throw null!; }
    public float Far { get => throw null!; set => throw null!; }
    public Rect Viewport { get => throw null!; set => throw null!; }
    public Rect PixelRect { get => throw null!; set => throw null!; }
    public float Aspect { get => throw null!; }
    public int Order { get => throw null!; set => throw null!; }
    public Color Background { get => throw null!; set => throw null!; }
    public int Layers { get => throw null!; set => throw null!; }
    public ClearMode Clear { get => throw null!; set => throw null!; }
    public SortMode SortMode { get => throw null!; set => throw null!; }
    public Vector3 WorldToScreen(Vector3 p) => throw null!;
    public Vector3 ScreenToWorld(Vector3 p) => throw null!;
    public Vector3 WorldToViewport(Vector3 p) => throw null!;
    public Vector3 ViewportToWorld(Vector3 p) => throw null!;
    public Ray RayAt(Vector2 screenPoint) => throw null!;

    /// <summary>From an object's own x and y to the pixels of the window.</summary>
    internal Matrix3x2 PlaneToWindow(Transform plane) => throw null!;
}

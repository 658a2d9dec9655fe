namespace Ferrow;

/// <summary>A component that shows something at its object's place, sorted among all others that a camera sees.</summary>
public abstract class Renderer : Component, ISortedPicture
{
    public string SortingLayer { get => throw null!; set => throw null!; }
    public int Order { get => throw null!; set => throw null!; }
    public Bounds Bounds { get => throw null!; }
    public bool WasSeen { get => throw null!; }
    int ISortedPicture.LayerIndex => throw null!;

    /// <summary>The box around what it shows, in its object's own space.</summary>
    internal abstract Bounds LocalBounds { get; }

    /// <summary>
    /// Adds its triangles as this camera sees them: <see cref="Camera.PlaneToWindow"/> maps the object's own x and y to
    /// the window's pixels.
    /// </summary>
    internal abstract void Paint(DrawList list, Camera camera);

    void ISortedPicture.Paint(DrawList list, Camera camera) => Paint(list, camera);
}

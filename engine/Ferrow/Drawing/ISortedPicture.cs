namespace Ferrow;

/// <summary>
/// A component that cameras draw among all others, at its place in the order: <see cref="Renderer"/> for most, canvases that
/// stand in the world, sorting groups. While it is on it belongs to <see cref="Painter.Pictures"/>.
/// </summary>
internal interface ISortedPicture
{
    /// <summary>Place of its sorting layer among all..</summary>
    int LayerIndex { get; }
    /// <summary>Within the sorting layer lower is farther back.</summary>
    int Order { get; }
    /// <summary>The box around it in the world: what lies outside a camera's view is left out.</summary>
    Bounds Bounds { get; }

    /// <summary>Adds its triangles as this camera sees them.</summary>
    void Paint(DrawList list, Camera camera);
}

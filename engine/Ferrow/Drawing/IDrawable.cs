namespace Ferrow;

/// <summary>
/// A component that cameras sort and draw: renderers and world-space canvases. While enabled it is in
/// <see cref="Painter.Drawables"/>.
/// </summary>
internal interface IDrawable
{
    /// <summary>The index of its sorting layer; <see cref="SortingLayer.DefaultIndex"/> if it has none.</summary>
    int LayerIndex { get; }

    /// <summary>Within the sorting layer, a lower order is drawn first.</summary>
    int Order { get; }

    /// <summary>Its world bounding box, for view culling.</summary>
    Bounds Bounds { get; }

    /// <summary>True when it is drawn in true perspective, and so can show although its centre is behind the camera.</summary>
    bool IsProjected => false;

    /// <summary>Adds its triangles as this camera sees them.</summary>
    void Paint(DrawList list, Camera camera);
}

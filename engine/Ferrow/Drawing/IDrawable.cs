namespace Ferrow;

/// <summary>
/// A component that cameras draw among all others, at its place in the order: renderers, and canvases that stand in the
/// world. While it is on it is a member of <see cref="Painter.Drawables"/>.
/// </summary>
internal interface IDrawable
{
    /// <summary>The place of its sorting layer; <see cref="SortingLayer.DefaultIndex"/> for what has none.</summary>
    int LayerIndex { get; }

    /// <summary>Within the sorting layer a lower one is drawn first.</summary>
    int Order { get; }

    /// <summary>The box around it in the world: a camera leaves out what lies outside its view.</summary>
    Bounds Bounds { get; }

    /// <summary>True when it is drawn in true perspective, and so can show although its centre is behind the camera.</summary>
    bool IsProjected => false;

    /// <summary>Adds its triangles as this camera sees them.</summary>
    void Paint(DrawList list, Camera camera);
}

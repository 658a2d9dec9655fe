namespace Ferrow;

/// <summary>Where a canvas is drawn: over everything, over one camera's view, or in world space.</summary>
public enum CanvasMode
{
    Overlay,
    Camera,
    World,
}

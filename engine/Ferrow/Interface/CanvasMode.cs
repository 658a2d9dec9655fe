namespace Ferrow;

/// <summary>Where a canvas lies: over everything, over the picture of one camera, or among the things of the world.</summary>
public enum CanvasMode
{
    Overlay,
    Camera,
    World,
}

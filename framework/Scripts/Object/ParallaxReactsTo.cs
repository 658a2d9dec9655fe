namespace TLW;

/// <summary>What a layer of a 2D scene moves with.</summary>
public enum ParallaxReactsTo
{
    Camera,
    Cursor,
    Transform,
}

namespace Ferrow;

/// <summary>Whether a camera clears its viewport to its background colour or draws on top of what is there.</summary>
public enum ClearMode
{
    Color,
    DepthOnly,
}

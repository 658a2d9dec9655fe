namespace Ferrow;

/// <summary>What a camera does with the picture so far: paint it over with its background, or draw on top.</summary>
public enum ClearMode
{
    Color,
    DepthOnly,
}

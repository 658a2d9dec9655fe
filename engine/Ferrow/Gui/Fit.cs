namespace Ferrow;

/// <summary>
/// How a texture is scaled into an area of another aspect ratio: stretched, letterboxed, or cropped to fill it.
/// </summary>
public enum Fit
{
    Stretch,
    Inside,
    Crop,
}

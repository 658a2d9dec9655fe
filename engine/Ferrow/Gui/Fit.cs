namespace Ferrow;

/// <summary>How a picture is brought into an area of another shape: stretched, whole with free edges, or filling it and cut off.</summary>
public enum Fit
{
    Stretch,
    Inside,
    Crop,
}

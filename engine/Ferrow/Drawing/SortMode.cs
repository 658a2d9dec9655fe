namespace Ferrow;

/// <summary>
/// What "farther away" means for a camera: along its line of sight, or as the crow flies. By default the first for
/// orthographic cameras and the second for others.
/// </summary>
public enum SortMode
{
    Default,
    Distance,
    Depth,
}

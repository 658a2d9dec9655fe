namespace Ferrow;

/// <summary>
/// How a camera measures distance for sorting: as depth along the view, or in a straight line. The default is depth for
/// orthographic cameras and the straight line for others.
/// </summary>
public enum SortMode
{
    Default,
    Distance,
    Depth,
}

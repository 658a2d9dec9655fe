namespace TLW;

/// <summary>Where the player is placed on being locked to a path.</summary>
public enum PathSnapping
{
    None,
    SnapToStart,
    SnapToNode,
    SnapToNearest,
}

namespace TLW;

/// <summary>A scene's pathfinding method.</summary>
public enum TLW_NavigationMethod
{
    FerrowNavigation,
    meshCollider,
    PolygonCollider,
    Custom,
}

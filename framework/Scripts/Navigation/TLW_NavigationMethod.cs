namespace TLW;

/// <summary>How the routes of a scene's characters are found.</summary>
public enum TLW_NavigationMethod
{
    FerrowNavigation,
    meshCollider,
    PolygonCollider,
    Custom,
}

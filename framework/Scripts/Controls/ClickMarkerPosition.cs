namespace TLW;

/// <summary>Where the click marker is placed.</summary>
public enum ClickMarkerPosition
{
    ColliderContactPoint,
    PlayerDestination,
}

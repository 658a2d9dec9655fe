namespace Corvel;

/// <summary>On a player: where another character stands to interact with this player.</summary>
public sealed class PlayerMetadata : Component
{
    public Marker? leftHotspotMarker;
    public Marker? rightHotspotMarker;
}

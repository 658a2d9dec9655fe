namespace TLW;

/// <summary>How the player start is chosen when an inactive player is moved to a scene.</summary>
public enum TeleportPlayerStartMethod
{
    SceneDefault,
    BasedOnPrevious,
    EnteredHere,
}

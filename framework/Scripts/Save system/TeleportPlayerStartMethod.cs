namespace TLW;

/// <summary>How a player's start is chosen in a scene he is sent to.</summary>
public enum TeleportPlayerStartMethod
{
    SceneDefault,
    BasedOnPrevious,
    EnteredHere,
}

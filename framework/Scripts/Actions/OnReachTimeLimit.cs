namespace TLW;

/// <summary>What becomes of a walk that takes too long.</summary>
public enum OnReachTimeLimit
{
    TeleportToDestination,
    StopMoving,
}

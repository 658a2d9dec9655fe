namespace TLW;

/// <summary>Whether the player may choose between walking and running.</summary>
public enum PlayerMoveLock
{
    Free,
    AlwaysWalk,
    AlwaysRun,
    NoChange,
}

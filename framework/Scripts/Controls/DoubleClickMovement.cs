namespace TLW;

/// <summary>What a double click on the ground does.</summary>
public enum DoubleClickMovement
{
    MakesPlayerRun,
    RequiredToWalk,
    Disabled,
}

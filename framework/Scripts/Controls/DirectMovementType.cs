namespace TLW;

/// <summary>What direct movement is relative to.</summary>
public enum DirectMovementType
{
    RelativeToCamera,
    TankControls,
}

namespace TLW;

/// <summary>How a directly controlled character turns.</summary>
public enum DirectTurnMode
{
    TurningCircle,
    Independent,
    Snap,
}

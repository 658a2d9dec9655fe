namespace TLW;

/// <summary>In which space characters of 2D scenes move and turn.</summary>
public enum MovingTurning
{
    WorldSpace,
    ScreenSpace,
    TopDown,
    Ferrow2D,
}

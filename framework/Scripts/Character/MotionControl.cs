namespace TLW;

/// <summary>What the framework does for a character on the move: all of it, only his turning, or nothing.</summary>
public enum MotionControl
{
    Automatic,
    JustTurning,
    Manual,
}

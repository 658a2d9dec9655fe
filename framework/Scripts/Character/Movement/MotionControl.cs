namespace TLW;

/// <summary>How much of a character's motion the framework controls: all of it, only turning, or nothing.</summary>
public enum MotionControl
{
    Automatic,
    JustTurning,
    Manual,
}

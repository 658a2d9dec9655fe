namespace TLW;

/// <summary>How a character's body is turned.</summary>
public enum TurningStyle
{
    Linear,
    Script,
    RootMotion,
}

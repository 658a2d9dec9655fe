namespace Ferrow;

/// <summary>Constraints on a body's movement.</summary>
[Flags]
public enum Freeze2D
{
    None = 0,
    X = 1,
    Y = 2,
    Rotation = 4,
}

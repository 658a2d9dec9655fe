namespace Ferrow;

/// <summary>Ways in which a body is kept from moving.</summary>
[Flags]
public enum Freeze2D
{
    None = 0,
    X = 1,
    Y = 2,
    Rotation = 4,
}

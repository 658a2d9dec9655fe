namespace TLW;

/// <summary>The number of points in the polygon by which a character is avoided.</summary>
public enum CharacterEvasionPoints
{
    Four,
    Eight,
    Sixteen,
}

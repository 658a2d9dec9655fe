namespace TLW;

/// <summary>With how many corners a route leads round somebody.</summary>
public enum CharacterEvasionPoints
{
    Four,
    Eight,
    Sixteen,
}

namespace TLW;

/// <summary>Whom a route leads round.</summary>
public enum CharacterEvasion
{
    None,
    OnlyStationaryCharacters,
    AllCharacters,
}

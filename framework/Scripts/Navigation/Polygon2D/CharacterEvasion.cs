namespace TLW;

/// <summary>Which characters pathfinding avoids.</summary>
public enum CharacterEvasion
{
    None,
    OnlyStationaryCharacters,
    AllCharacters,
}

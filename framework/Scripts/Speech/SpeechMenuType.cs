namespace TLW;

/// <summary>Which speakers' lines a menu shows, or an operation ends.</summary>
public enum SpeechMenuType
{
    All,
    CharactersOnly,
    NarrationOnly,
    SpecificCharactersOnly,
    AllExceptSpecificCharacters,
}

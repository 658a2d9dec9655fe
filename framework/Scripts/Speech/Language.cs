namespace TLW;

/// <summary>A language that the game can be played in.</summary>
public class Language
{
}

namespace TLW;

/// <summary>The game's texts in the player's language.</summary>
public class RuntimeLanguages : Component
{
}
